import type { Feature } from '@/core/centralStore/feature';
import { setSecondFactorQuestion } from '@/features/payments/secondFactor';
import { onAfterLogIn } from '@/store/session/sessionSteps';
import './connectBankScreens';
import './depositFeeFlyouts';
import './depositMoveFundsScreens';
import './depositScreen';
import './manageFundsScreens';
import './moveFundsScreens';
import './sippDepositWarning';
import { startDepositFlow } from './startDepositFlow';

export const deposits: Feature = {
  start() {
    setSecondFactorQuestion(async (execute) =>
      (await import('@/features/authentication/twoFactorProcedure')).withTwoFactorAuthenticationHandling(execute),
    );
    onAfterLogIn(async () => (await import('./depositLogging')).startLoggingDepositChanges());
    onAfterLogIn(async () => {
      const { setAccountProgressStepStarter } = await import('@/store/onboarding/accountProgressSteps');
      setAccountProgressStepStarter('DEPOSIT', () => startDepositFlow({ sourceUI: 'onboarding' }));
    });
  },
};
