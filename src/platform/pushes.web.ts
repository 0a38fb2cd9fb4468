import type { PushListeners, clearBadge as clearOnPhone } from './pushes';

/**
 * A page gets none. To see what a tap on one does, in development:
 * `dispatchEvent(new CustomEvent('push-tapped', { detail: { i: '1', name: 'test', navigation: { screen: 'messages' } } }))`
 */
export async function listenToPushes({ onTapped }: PushListeners): Promise<void> {
  if (__DEV__ || navigator.webdriver) window.addEventListener('push-tapped', (event) => onTapped((event as CustomEvent).detail));
}

export const clearBadge: typeof clearOnPhone = async () => {};
