import { z } from 'zod';
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { Feature } from '@/core/centralStore/feature';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { err, ok } from '@/core/util/result';
import { registerFlow } from '@/features/flows/flowDefinitions';
import { getAwaitedBankPayment, getBankVisit } from '@/features/payments/bankVisit';
import { recurringPaymentsArch } from '@/features/payments/recurringPaymentsArch';
import { setSecondFactorQuestion } from '@/features/payments/secondFactor';
import { registerIntent } from '@/store/intents/intentKinds';
import { onAfterLogIn, onReturnToApp } from '@/store/session/sessionSteps';
import './connect-bank/bankAccountSavedFlyout';
import './connectBankScreens';
import './fees/depositFeeFlyouts';
import { depositFundsSteps, maybeStart } from './deposit-funds/depositFundsFlow';
import './move-funds/depositMoveFundsScreens';
import './depositScreen';
import './manageFundsScreens';
import './bank-transfer/moreDepositScreens';
import './moveFundsScreens';
import './recurring-payments/recurringPaymentsScreen';
import './sippDepositWarning';
import { startDepositFlow } from './startDepositFlow';

export const deposits: Feature = {
  workflows: [
    createWorkflow({
      on: maybeStart,
      policy: 'latest',
      load: async () => (await import('./deposit-funds/startDepositFundsFlow')).startDepositFundsFlow,
    }),
  ],
  start() {
    registerFlow({ ...depositFundsSteps.definition, load: () => import('./deposit-funds/depositFundsBehaviours') });
    setSecondFactorQuestion(async (execute) =>
      (await import('@/features/authentication/twoFactorProcedure')).withTwoFactorAuthenticationHandling(execute),
    );
    registerServiceTarget({
      name: 'deposit',
      params: z.object({ currency: z.string().optional(), amount: z.number().positive().optional() }),
      open: async (start) => ((await startDepositFlow({ ...start, sourceUI: 'notification' })) ? ok() : err('refused')),
    });
    onAfterLogIn(async () => (await import('./logging/depositLogging')).startLoggingDepositChanges());
    onAfterLogIn(async () => void (getBankVisit() && (await import('./resumeBankVisit')).findOpenBankPayment()));
    // Whoever waits for their bank may long have left the page that says so.
    const findAnswer = async () => void (getAwaitedBankPayment() && (await import('./resumeBankVisit')).findBankAnswer());
    onAfterLogIn(findAnswer);
    onReturnToApp(findAnswer);
    recurringPaymentsArch.on('mandateChanged', findAnswer);
    registerIntent('deposit', () => import('./paying/depositPayments'));
    registerIntent('move-funds', () => import('./move-funds/moveFunds'));
    onAfterLogIn(async () => {
      const { setAccountProgressStepStarter } = await import('@/store/onboarding/accountProgressSteps');
      setAccountProgressStepStarter('DEPOSIT', () => startDepositFlow({ sourceUI: 'onboarding' }));
    });
  },
};
