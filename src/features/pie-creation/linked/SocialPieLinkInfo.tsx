/*
 * Shows the state of a copy's link to another customer's pie. A healthy link gets the full
 * comparison of the copy with its original. Otherwise the content is a message about what happened
 * to the link, a placeholder while loading, or a note that there is no link.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { usePieName, usePieSlicesWithPercentsOnly } from '@/features/pies/pieStore';
import { ProfileAvatar } from '@/features/social/ProfileAvatar';
import { HealthyPieLinkInfo } from './HealthyPieLinkInfo';
import { LinkedPiePreviewSkeletons } from './LinkedPiePreview';
import { useFetchSocialPieLinkedData, useOriginalPie, useOriginalPieSlices, useSocialPieLinkInfo } from './linkedPies';

/** The customer's pie that a copy follows, or what became of it. */
export function SocialPieLinkInfo({ pieId, close }: { pieId: string; close: () => void }) {
  const translate = useTranslate();
  const id = Number(pieId);
  // This call starts the loading and reports on it; the results are read through the hooks that
  // follow.
  const { loading } = useFetchSocialPieLinkedData(id);
  const linkInfo = useSocialPieLinkInfo(id);
  const original = useOriginalPie(id);
  const originalSlices = useOriginalPieSlices(id);
  const pieName = usePieName(id) ?? '';
  const ownSlices = usePieSlicesWithPercentsOnly(id);
  // Any status but 'healthy' becomes part of a translation key below, so a new status needs a text
  // under social.pie.link-info.
  if (linkInfo?.status === 'healthy') {
    return (
      <HealthyPieLinkInfo
        pieId={pieId}
        pieType="social"
        originalPieId={original?.id}
        ownPieName={pieName}
        ownPieSlices={ownSlices}
        originalPieSlices={originalSlices}
        originalPieName={original?.name}
        close={close}
      />
    );
  }
  // What is known about the link comes before loading, so fetching again doesn't replace a message
  // on display with the placeholder.
  return (
    <CoreView paddingHorizontal={20}>
      {linkInfo ? (
        <CoreRow gap={15} testID="pie-link-info-broken">
          <ProfileAvatar size={50} avatarUrl={linkInfo.ownerAvatarUrl} />
          <CoreText.ContentLight flex={1}>
            {translate(`social.pie.link-info.${linkInfo.status}`, { username: linkInfo.ownerUsername, pieName })}
          </CoreText.ContentLight>
        </CoreRow>
      ) : loading ? (
        <LinkedPiePreviewSkeletons isInstitutionalPie={false} />
      ) : (
        <CoreText.ContentLight color="text2">{translate('social.pie.link-info.none', { pieName })}</CoreText.ContentLight>
      )}
    </CoreView>
  );
}
