import type { NotificationRequest, NotificationResponse } from 'expo-notifications';

export type PushListeners = { onReceived: (data: unknown) => void; onTapped: (data: unknown) => void };

const loadLibrary = () => import('expo-notifications');

/** An iPhone keeps what the service sent beside the content. */
const getData = ({ content, trigger }: NotificationRequest): unknown =>
  content.data ?? (trigger && 'payload' in trigger ? trigger.payload : undefined);

/** Of a push the data alone; a tap that has started the app is told of first. */
export async function listenToPushes({ onReceived, onTapped }: PushListeners): Promise<void> {
  const library = await loadLibrary();
  let lastTapped: string | undefined;
  const tap = ({ notification }: NotificationResponse) => {
    const { identifier } = notification.request;
    // Some phones tell of the one that has started the app a second time.
    if (identifier === lastTapped) return;
    lastTapped = identifier;
    onTapped(getData(notification.request));
  };
  const atStart = library.getLastNotificationResponse();
  if (atStart) tap(atStart);
  library.clearLastNotificationResponse();
  library.addNotificationResponseReceivedListener(tap);
  library.addNotificationReceivedListener(({ request }) => onReceived(getData(request)));
}

/** The number on the app's icon. */
export const clearBadge = async (): Promise<void> => void (await (await loadLibrary()).setBadgeCountAsync(0));
