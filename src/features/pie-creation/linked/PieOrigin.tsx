/*
 * Shows the origin of a copied pie on its page, with a banner above it when the original has an
 * update that hasn't been dismissed. The banner's hook combines the copy's link, the original's
 * data and the dismissals kept in local storage, and returns either complete banner props or
 * undefined. Dismissing writes back the version or time that was on display, which is what the
 * next render compares with.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { PieId } from '@/core/schemas/pies';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { useLocalStorageValue } from '@/core/storage/localStorageClient';
import { NotificationBanner, type NotificationBannerProps } from '@/core/ui/components/NotificationBanner';
import type { PieOriginProps } from '@/features/pies/pieOrigin';
import { usePieInstitutionalPieId } from '@/features/pies/pieStore';
import { getReadyMadePieTitle } from '../ready-made/readyMadePieTitle';
import { hideUpdateBanner } from './copiedPieUpdates';
import {
  useInstitutionalPieOf,
  useIsPieUpdateAvailable,
  useOriginalPieLastUpdateTimestamp,
  useOriginalPieName,
  useReviewPieUpdate,
} from './linkedPies';
import { PieLinkInfoPreview } from './PieLinkInfoPreview';

function useUpdateAvailableNotification(pieId: PieId): NotificationBannerProps | undefined {
  const translate = useTranslate();
  const institutionalPieId = usePieInstitutionalPieId(pieId);
  const { data: original } = useInstitutionalPieOf(pieId);
  const originalName = useOriginalPieName(pieId);
  const latestUpdate = useOriginalPieLastUpdateTimestamp(pieId);
  const isAvailable = useIsPieUpdateAvailable(pieId, false);
  const review = useReviewPieUpdate(pieId);
  const dismissed = useLocalStorageValue(appLocalStorage, 'pieUpdateAvailableNotificationDismissibleDataByPieId')[pieId];
  const isReadyMade = institutionalPieId !== undefined;
  // A dismissal holds up to the version it was made for: with 1 stored and the original at 2 the
  // banner shows, with 2 stored it doesn't. With nothing stored, -1 against 2 shows it. An
  // original that hasn't loaded counts as -1 too, so the banner stays away until there is
  // something to compare. Social pies follow the same rule with timestamps.
  const isDismissed = isReadyMade
    ? (dismissed?.institutionalPieVersion ?? -1) >= (original?.version ?? -1)
    : (dismissed?.socialPieLastUpdateTimestamp ?? -1) >= (latestUpdate ?? -1);
  if (!isAvailable || isDismissed) return undefined;
  // For a ready-made pie the title is built from the original's data, for a social one the name
  // comes from its own hook. Either can be undefined, and the description then gets an empty name.
  const pieName = isReadyMade ? original && getReadyMadePieTitle(translate, original) : originalName;
  return {
    id: 'pie-update-available',
    title: translate('pies.notification.update-available.title'),
    description: translate('pies.notification.update-available.description', { pieName: pieName ?? '' }),
    buttonText: translate('social.pie.link-info.view-update'),
    onPress: review,
    disableLocalStorage: true,
    // Only the field for this kind of link is stored, matching the one that isDismissed reads.
    onDidDismiss: () =>
      hideUpdateBanner(
        pieId,
        isReadyMade ? { institutionalPieVersion: original?.version } : { socialPieLastUpdateTimestamp: latestUpdate },
      ),
    sourceUI: 'pie-screen',
  };
}

/** On a pie's page: which pie it was copied from, and a banner while that holds a change that the customer hasn't seen. */
export function PieOrigin({ pieId, shouldOpenLinkInfo, isBelowBanners }: PieOriginProps) {
  const update = useUpdateAvailableNotification(pieId);
  return (
    <>
      {update && <NotificationBanner.Neutral marginHorizontal={20} marginTop={isBelowBanners ? 10 : 30} {...update} />}
      <PieLinkInfoPreview pieId={pieId} shouldOpenLinkInfo={shouldOpenLinkInfo} />
    </>
  );
}
