import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { all, call, put, select, underLoader } from '@/core/centralStore/effects';
import { getFetchInviteAFriendInviteProgressLoader } from '@/core/centralStore/loaders';
import { fetchFeaturesEdge, getFeaturesEdgeFlag } from '@/core/flags/featuresEdge';
import { localisationStore } from '@/core/l10n/localisationStore';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import { translate } from '@/core/l10n/translate';
import type { InviteAFriendInvite } from '@/core/schemas/promotions';
import { showAlert } from '@/core/ui/components/alerts';
import { remainingDaysToDate } from '@/core/util/calendarDate';
import { ServerTime } from '@/core/util/serverTime';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { canWriteMail } from '@/platform/mail';
import { canSendTextMessages } from '@/platform/textMessages';
import { getAccountProgressPromotionStepRemainingDays } from '@/store/onboarding/useAccountProgress';
import {
  getInviteAFriendCampaignInfo,
  getInviteAFriendInviteProgress,
  getInviteAFriendInvites,
  getInviteAFriendStats,
} from '../inviteEndpoints';
import { openInviteAFriendDocument } from '../openInviteAFriendDocument';
import { contactsSlice, getContactByInvite } from './contactsSlice';
import { getHasActiveCampaign, translateForDealer } from './inviteAFriendInfo';
import { type InviteProgress, getInvitations, inviteAFriendSlice } from './inviteAFriendSlice';
import { inviteAFriendDashboardScreen, inviteAFriendInviteInfoFlyout } from './inviteScreens';
import { sendMessageToContact } from './sendMessageToContact';
import { shareReferralLink } from './shareReferralLink';

const { openedDashboard, closedDashboard, setInvites } = inviteAFriendSlice.actions;
type Trigger<Name extends keyof typeof inviteAFriendSlice.actions> = ReturnType<(typeof inviteAFriendSlice.actions)[Name]>;

/** What every event of the invitations carries; null while they are closed. Nothing in it tells who was invited. */
function getCommonLoggingProps() {
  const dashboard = getReduxState(getInvitations);
  if (!dashboard.open) return null;
  const { campaignInfo, stats, sourceUI } = dashboard;
  const isPromotionRunning = getHasActiveCampaign(campaignInfo, ServerTime.now());
  const { to, bonuses, maxBonuses } = isPromotionRunning ? campaignInfo : {};
  return {
    isPromotionRunning,
    sourceUI,
    lifetimeInvitesNumber: stats.totalBonuses,
    currentInvitesLimit: maxBonuses,
    currentInvitesNumber: bonuses,
    daysLeft: to ? remainingDaysToDate(to, { rounding: 'ceil' }) : undefined,
  };
}

function log(event: string, props?: Record<string, unknown>): void {
  const common = getCommonLoggingProps();
  if (common) AmplitudeLogger.logEvent(event, { ...common, ...props });
}

const getRemainingDays = (progress: InviteProgress | undefined) =>
  getAccountProgressPromotionStepRemainingDays(progress && { ...progress, emailVerificationStatus: 'VERIFIED' });

export function* onOpenDashboard({ payload: { loaderName, sourceUI, inviteId, onClose } }: Trigger<'openDashboard'>) {
  if ((yield* select(getInvitations)).open) return;
  yield* underLoader(loaderName, function* () {
    // Whoever comes by a link may be here before the flags are.
    const flags = yield* call(fetchFeaturesEdge);
    if (!getFeaturesEdgeFlag('bonusPrograms').inviteAFriend.eligible)
      return flags.ok ? showAlert(translate('invite-a-friend.not-offered')) : flags.error.handle?.();
    const [campaignInfo, stats, list] = yield* all([
      call(getInviteAFriendCampaignInfo.execute, {}),
      call(getInviteAFriendStats.execute, {}),
      call(getInviteAFriendInvites.execute, {}),
    ]);
    if (!campaignInfo.ok) return campaignInfo.error.handle();
    if (!stats.ok) return stats.error.handle();
    if (!list.ok) return list.error.handle();
    yield* put(openedDashboard({ campaignInfo: campaignInfo.data, stats: stats.data, invites: list.data.invites, sourceUI }));
    // Their names come when they come.
    yield* put(contactsSlice.actions.fetch({ withRecommended: false }));
    const stamp = getSessionStamp();
    const onModalDidClose = () => {
      // Another account may have opened its own meanwhile.
      if (isCurrentSession(stamp)) dispatch(closedDashboard());
      onClose?.();
    };
    yield* call(async () => {
      const result = await inviteAFriendDashboardScreen.open({ inviteId }, { strategy: 'modal', onModalDidClose });
      if (result.ok) log('invite-a-friend-dashboard-opened');
      // Also once a newer press has ended this workflow.
      else if (isCurrentSession(stamp)) dispatch(closedDashboard());
    });
  });
}

function* fetchInviteProgress(id: number) {
  return yield* underLoader(getFetchInviteAFriendInviteProgressLoader(id), function* () {
    const [progress, isSMSAvailable, isMailAvailable] = yield* all([
      call(getInviteAFriendInviteProgress.execute, { path: { id } }),
      call(canSendTextMessages),
      call(canWriteMail),
    ]);
    if (progress.ok) return { progress: progress.data, isSMSAvailable, isMailAvailable };
    if (progress.error.statusCode !== 404) return void progress.error.handle();
    // The friend has arrived, or has run out of time, since the list was fetched.
    const list = yield* call(getInviteAFriendInvites.execute, {});
    if (list.ok) yield* put(setInvites(list.data.invites));
    else list.error.handle();
    return undefined;
  });
}

export function* onOpenInviteInfoFlyout({ payload: invite }: Trigger<'openInviteInfoFlyout'>) {
  const info = invite.status === 'ongoing' ? yield* fetchInviteProgress(invite.id) : undefined;
  // Of a friend whom a link had named, no press tells that the customer has left.
  if (!(yield* select(getInvitations)).open) return;
  if (info || invite.status !== 'ongoing') void inviteAFriendInviteInfoFlyout.open({ invite, ...info });
  log('invite-a-friend-dashboard-invite-opened', {
    type: invite.status === 'ongoing' ? 'pending' : 'past',
    gotShare: invite.status === 'completed' && invite.referrerDidReceiveBonus,
    stepReached: info?.progress.steps.find(({ completed }) => !completed)?.name,
    isContact: findContact(invite) !== undefined,
    daysLeftContact: getRemainingDays(info?.progress),
  });
}

const findContact = (invite: InviteAFriendInvite) => getReduxState((state) => getContactByInvite(state, invite));

export function* onOpenDocumentFlyout({ payload: { document } }: Trigger<'openDocumentFlyout'>) {
  yield* call(openInviteAFriendDocument, document);
  log(`invite-a-friend-dashboard-${document}-opened`);
}

export function* onShareLink({ payload: { withContact: contactId } }: Trigger<'shareLink'>) {
  const common = getCommonLoggingProps();
  const info = getFeaturesEdgeFlag('bonusPrograms').inviteAFriend;
  if (!common || !info.eligible || !info.referrerUrl || !info.maxBonusAmount || !info.currencyCode) return;
  const { referrerUrl: link, maxBonusAmount, currencyCode } = info;
  const { currentTranslationLanguageCode: language } = localisationStore.getState();
  const currencyAmount = NumberFormatters.localised.currency.integer(language, currencyCode)(maxBonusAmount);
  const text = translateForDealer('Referral.shareCode.message', { link, currencyAmount });
  if (contactId === undefined) return void (yield* call(shareReferralLink, link, text, common));
  const [subject = '', ...lines] = text.split('\n');
  const message = { contactId, subject: subject.trim(), body: lines.join('\n').trim() };
  if (!(yield* call(sendMessageToContact, message))) return;
  yield* put(contactsSlice.actions.setInvited(contactId));
  log('referral-link-shared', { link, option: 'share' });
}

export function* onSendFreeShareReminderToInvite({ payload: { invite, progress } }: Trigger<'sendFreeShareReminderToInvite'>) {
  const contact = findContact(invite);
  if (!contact) return;
  log('invite-a-friend-invite-info-send-reminder-tap', { daysLeftContact: getRemainingDays(progress) });
  const body = translateForDealer('invite-a-friend.dashboard.invites-list.invite-info.reminder');
  yield* call(sendMessageToContact, { contactId: contact.id, subject: '', body });
}
