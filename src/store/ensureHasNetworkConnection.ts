import { showNoConnectionAlert } from '@/core/ui/components/alerts';
import { getIsOnline } from '@/platform/network';

/** Tells a customer without a network so. Ask it before what can't wait. */
export function ensureHasNetworkConnection(): boolean {
  const isOnline = getIsOnline();
  if (!isOnline) showNoConnectionAlert();
  return isOnline;
}
