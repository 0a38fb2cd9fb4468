import { notBuilt } from '@/core/util/notBuilt';
import { onReturnToApp } from '@/store/session/sessionSteps';

/** Called once at start-up. */
export function registerAccountSetup(): void {
  onReturnToApp(() => notBuilt('asking again for the pending tests on complex instruments'));
}
