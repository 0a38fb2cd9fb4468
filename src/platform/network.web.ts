/**
 * Asks the browser at each call, so the answers are current without a listener. Listeners hear
 * only of going online or offline, not of a new connection type.
 */
export const getIsOnline = (): boolean => navigator.onLine;
/** Few browsers tell. */
export const getConnectionType = (): string => (navigator as { connection?: { type?: string } }).connection?.type ?? 'unknown';

export function listenToNetwork(listener: () => void): () => void {
  window.addEventListener('online', listener);
  window.addEventListener('offline', listener);
  return () => {
    window.removeEventListener('online', listener);
    window.removeEventListener('offline', listener);
  };
}
