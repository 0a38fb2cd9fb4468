import { getIsOnline } from '@/platform/network';
import { showNoConnectionAlert } from './alerts';

/** Tells a customer without a network so. Ask it before what can't wait. */
export function ensureHasNetworkConnection(): boolean {
  const isOnline = getIsOnline();
  if (!isOnline) showNoConnectionAlert();
  return isOnline;
}
