import { notBuilt } from '@/core/util/notBuilt';

/** Called once at start-up. */
export function registerTrading(): void {
  notBuilt('following the setting for prices outside market hours: instruments, an open ticket and the value chart depend on it');
}
