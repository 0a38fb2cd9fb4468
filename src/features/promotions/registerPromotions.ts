import { z } from 'zod';
import type { Feature } from '@/core/centralStore/feature';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { err, ok } from '@/core/util/result';
import { onAfterLogIn, onReturnToApp } from '@/store/session/sessionSteps';
import './plugScreens';
import { plugsWsClient } from './plugsWsClient';
import { claimRewardFlyout, enterPromoCodesScreen } from './promoCodeScreens';

export const promotions: Feature = {
  start() {
    plugsWsClient.subscribe('*', async (event) => (await import('./followPlugs')).receivePlugEvent(event));
    onReturnToApp(async () => (await import('./presentPlugs')).maybeBeginVisit());
    onAfterLogIn(async () => {
      const { setAccountProgressStepStarter } = await import('@/store/onboarding/accountProgressSteps');
      for (const step of ['FREE_SHARE', 'FREE_CASH', 'PROMO_INTEREST'] as const) {
        setAccountProgressStepStarter(step, () => claimRewardFlyout.open());
      }
    });
    const params = z.object({});
    registerServiceTarget({
      name: claimRewardFlyout.id,
      params,
      open: async () => ((await claimRewardFlyout.open()) ? ok() : err('refused')),
    });
    registerServiceTarget({ name: enterPromoCodesScreen.id, params, open: () => enterPromoCodesScreen.open() });
  },
};
