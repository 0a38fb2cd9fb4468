/*
 * Fills the space under the share switch while a pie is not shared, with a picture, an
 * introduction and, for customers eligible to invite friends, a button that leads to the referral
 * pages.
 */
import { useFeaturesEdgeFlag } from '@/core/flags/featuresEdge';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { PresentImage } from '@/core/ui/images/communityImages';
import { handleReferralNavigation } from '@/features/promotions/handleReferralNavigation';

/** Why somebody might share a pie. Who can invite friends finds the way there too. */
export function PieSocialScreenEmptyContent() {
  const translate = useTranslate();
  const canInvite = useFeaturesEdgeFlag((flags) => flags.bonusPrograms.inviteAFriend.eligible);
  // Growing to the height that is left is what centres the content. It works only inside a
  // container that grows as well, as the scroll content of PieSocialScreenContent does.
  return (
    <CoreView flexGrow={1} alignItems="center" justifyContent="center" gap={20} padding={20} testID="pie-not-shared">
      <PresentImage />
      <CoreText.ContentLight textAlign="center">{translate('social.pie.sharing.intro')}</CoreText.ContentLight>
      {canInvite && (
        <CoreButton.SecondarySmall
          text={translate('UIControls.inviteFriends')}
          onPress={() => handleReferralNavigation('pie-sharing')}
          testID="invite-friends"
        />
      )}
    </CoreView>
  );
}
