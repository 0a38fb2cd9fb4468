import type { PushListeners, clearBadge as clearOnPhone } from './pushes';

/**
 * A page gets none. To see what one does, or a tap on it:
 * `dispatchEvent(new CustomEvent('push-tapped', { detail: { i: '1', name: 'test', navigation: { screen: 'messages' } } }))`
 */
export async function listenToPushes({ onReceived, onTapped }: PushListeners): Promise<void> {
  window.addEventListener('push-received', (event) => onReceived((event as CustomEvent).detail));
  window.addEventListener('push-tapped', (event) => onTapped((event as CustomEvent).detail));
}

export const clearBadge: typeof clearOnPhone = async () => {};
