import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useDealerSpecificTranslate } from '@/core/l10n/specificTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { readMoment } from '@/core/util/calendarDate';
import { ServerTime } from '@/core/util/serverTime';
import { AccountProgressSteps } from '@/features/account-setup/AccountProgressSteps';
import { getAccountProgressPromotionExpiryDate } from '@/store/onboarding/useAccountProgress';
import { getContactByInvite } from './contactsSlice';
import { Countdown } from './Countdown';
import { getContactTitle, getFirstName } from './getContactTitle';
import { isShareAhead } from './inviteAFriendInfo';
import { inviteAFriendSlice } from './inviteAFriendSlice';
import { InviteAFriendDashboardInvitePreviewCircle } from './InvitePreviewCircle';
import type { InviteInfoFlyoutParams } from './inviteScreens';

/** How far a friend has come, and a way to help them. */
export function InviteAFriendInviteInfoFlyoutContent({ invite, progress, isSMSAvailable, isMailAvailable }: InviteInfoFlyoutParams) {
  const translate = useDealerSpecificTranslate();
  const insets = useContainerSafeAreaInsets();
  const formatDate = useDateFormatter('custom', { day: 'numeric', month: 'long' }).format;
  const contact = useReduxState((state) => getContactByInvite(state, invite));
  const remind = useReduxAction(inviteAFriendSlice.actions.sendFreeShareReminderToInvite);
  const end = readMoment(progress && getAccountProgressPromotionExpiryDate({ ...progress, emailVerificationStatus: 'VERIFIED' }));
  // The service may not have closed it yet.
  const hasEnded = end !== undefined && Number(end) <= ServerTime.now();
  const expiry = hasEnded ? undefined : end;
  const canRemind = !hasEnded && contact && ((isSMSAvailable && contact.phoneNumber) || (isMailAvailable && contact.email));

  const getTexts = (): [title: string, description: string] => {
    if (invite.status === 'expired' || hasEnded) {
      return [
        translate('invite-a-friend.info.expired.title'),
        translate('invite-a-friend.info.expired.description', {
          date: formatDate(invite.status === 'expired' ? invite.expiredAt : end!),
        }),
      ];
    }
    if (invite.status === 'ongoing')
      return [
        translate('invite-a-friend.info.ongoing.title'),
        translate(expiry ? 'invite-a-friend.info.ongoing.deadline' : 'invite-a-friend.info.ongoing.description'),
      ];
    const date = formatDate(invite.bonusClaimedAt);
    if (invite.referrerDidReceiveBonus) {
      return [translate('invite-a-friend.info.completed.title'), translate('invite-a-friend.info.completed.description', { date })];
    }
    const shareEnd = invite.referrerBonusExpirationDate;
    const getReason = () => {
      if (!shareEnd) return translate('invite-a-friend.info.without-share.description');
      const key = isShareAhead(invite) ? 'invite-a-friend.info.share-ahead.description' : 'invite-a-friend.info.expired.description';
      return translate(key, { date: formatDate(shareEnd) });
    };
    return [translate('invite-a-friend.info.without-share.title'), getReason()];
  };
  const [title, description] = getTexts();
  // The countdown says when the reward ends.
  const steps = progress?.steps.map((step) =>
    step.name === 'FREE_SHARE' || step.name === 'FREE_CASH' ? { ...step, additionalDetails: undefined } : step,
  );
  return (
    <CoreView alignItems="center" paddingTop={10} paddingBottom={getFooterBottomOffset(insets)}>
      <InviteAFriendDashboardInvitePreviewCircle invite={invite} contact={contact} size={100} />
      <CoreView alignItems="center" gap={8} paddingHorizontal={40} paddingTop={16} paddingBottom={12}>
        {contact && !(expiry && contact.name) && (
          <CoreText.DescriptionLight plain color="text2" lineHeight="compact">
            {getContactTitle(contact)}
          </CoreText.DescriptionLight>
        )}
        {expiry ? (
          <Countdown until={expiry} name={contact?.name && getFirstName(contact)} />
        ) : (
          <CoreText.Heading role="heading" textAlign="center" lineHeight="compact">
            {title}
          </CoreText.Heading>
        )}
        <CoreText.ContentLight textAlign="center">{description}</CoreText.ContentLight>
      </CoreView>
      {steps && <AccountProgressSteps steps={steps} style={{ alignSelf: 'stretch' }} />}
      {canRemind && (
        <FlyoutActions
          primaryButton={{
            text: translate('invite-a-friend.remind', { name: getFirstName(contact) }),
            onPress: () => remind({ invite, progress }),
            testID: 'remind-friend',
          }}
        />
      )}
    </CoreView>
  );
}
