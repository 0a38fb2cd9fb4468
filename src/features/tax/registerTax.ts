import { notBuilt } from '@/core/util/notBuilt';
import { onReturnToApp } from '@/store/session/sessionSteps';

/** Called once at start-up. */
export function registerTax(): void {
  onReturnToApp(() => notBuilt('asking again whether there is a tax overview'));
}
