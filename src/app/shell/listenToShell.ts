import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { callOutsideService } from '@/core/analytics/callOutsideService';
import { dispatch } from '@/core/centralStore/centralStore';
import { setIsAutoRotateEnabled } from '@/core/layout/orientation';
import { resizeUnderOverlay } from '@/core/layout/resizeUnderOverlay';
import { PushNotificationSchema } from '@/core/schemas/notifications';
import { openAppLink } from '@/core/util/appLinking';
import { resumePasscode, suspendPasscode } from '@/core/util/passcodeSuspension';
import { spawnSafe } from '@/core/util/spawnSafe';
import { listenToPushes } from '@/platform/pushes';
import { type ShellNotices, listenToShell } from '@/platform/shell';
import { appSlice } from '@/store/customer/appSlice';
import { notificationsSlice } from '@/store/customer/notificationsSlice';
import { loadFeatures } from '../startUp/loadFeatures';

type Reactions = { [Name in keyof ShellNotices]: (notice: ShellNotices[Name]) => unknown };

const reactions: Reactions = {
  logAmplitudeEvent: ({ name, params }) => AmplitudeLogger.logEvent(name, params),
  setUninstallToken: (token) => callOutsideService('attribution', 'setUninstallToken', token),
  sendPushNotificationData: (data) => callOutsideService('engagement', 'takePush', data),
  openPieByPublicId: async (publicId) => (await import('./openPieByPublicId')).openPieByPublicId(publicId),
  pushNotificationReceived: onPushNotificationReceived,
  pushNotificationTapped: onPushNotificationTapped,
  suspendPasscodeVerification: ({ durationMs }) => suspendPasscode(durationMs),
  resumePasscodeVerification: resumePasscode,
  async addSuspendNotificationsReason(reason) {
    await loadFeatures();
    dispatch(notificationsSlice.actions.addSuspendReason(reason));
  },
  async removeSuspendNotificationsReason(reason) {
    await loadFeatures();
    dispatch(notificationsSlice.actions.removeSuspendReason(reason));
  },
  handleUniversalLink: openAppLink,
  handleDeepLink: openAppLink,
  autoRotateStateChanged: setIsAutoRotateEnabled,
  googleWalletStateChanged: async () => (await import('@/features/cards/walletEligibility')).checkWalletEligibilities(),
  resizeOverlayDidShow: resizeUnderOverlay,
};

/** Called once at start-up. */
export function startListeningToShell(): void {
  for (const name of Object.keys(reactions) as (keyof Reactions)[]) {
    listenToShell(name, (notice) => spawnSafe(`Shell: ${name}`, () => reactions[name](notice as never)));
  }
  spawnSafe('Pushes', () =>
    listenToPushes({
      onReceived: (data) => spawnSafe('Push received', () => onPushNotificationReceived({ data })),
      onTapped: (data) => spawnSafe('Push tapped', () => onPushNotificationTapped({ data })),
    }),
  );
}

/** What it announces appears where the customer is reading already. */
async function onPushNotificationReceived({ data }: ShellNotices['pushNotificationReceived']): Promise<void> {
  const push = PushNotificationSchema.safeParse(data).data;
  if (!push?.navigation) return;
  const { getGroupNameAndMessageId } = await import('@/features/social/getGroupNameAndMessageId');
  const address = getGroupNameAndMessageId(push.navigation);
  if (address) await (await import('@/features/social/fetchAndConsumeMessage')).fetchAndConsumeMessage(address);
}

async function onPushNotificationTapped({ data }: ShellNotices['pushNotificationTapped']): Promise<void> {
  const push = PushNotificationSchema.safeParse(data).data;
  if (!push) return;
  dispatch(appSlice.actions.setLaunchPushNotification(push));
  const { getPushNotificationLoggingProps } = await import('@/features/notifications/executePushNotificationNavigation');
  AmplitudeLogger.logEvent('push-notification-tap', getPushNotificationLoggingProps(push));
}
