import type { Feature } from '@/core/centralStore/feature';
import { notBuilt } from '@/core/util/notBuilt';
import { onReturnToApp } from '@/store/session/sessionSteps';

export const accountSetup: Feature = {
  start() {
    onReturnToApp(() => notBuilt('asking again for the pending tests on complex instruments'));
  },
};
