import type { Feature } from '@/core/centralStore/feature';
import { notBuilt } from '@/core/util/notBuilt';
import { onReturnToApp } from '@/store/session/sessionSteps';

export const tax: Feature = {
  start() {
    onReturnToApp(() => notBuilt('asking again whether there is a tax overview'));
  },
};
