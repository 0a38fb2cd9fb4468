import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { getReduxState } from '@/core/centralStore/centralStore';
import { spawn } from '@/core/centralStore/effects';
import { translate } from '@/core/l10n/translate';
import type { DepositSourceUI } from '@/core/schemas/depositMethods';
import { showAlert } from '@/core/ui/components/alerts';
import type { FlowBehaviour, FlowStepBehaviour, FlowStepBehaviours } from '@/features/flows/flowBehaviour';
import { assertIsFlow, getAnalyticsFlowMode, selectOpenFlow } from '@/features/flows/flowsSlice';
import type { OpenFlowState } from '@/features/flows/flowState';
import { removeStepsFromGraphPathAfterNextPush, setCannotGoBackFromStepAfterNextPush } from '@/features/flows/trimGraphPath';
import { useGetAvailableDepositMethods, useGetDepositFees, useGetSavedDepositMethods } from '@/features/payments/depositEndpoints';
import { getDepositMethodType } from '@/features/payments/depositMethodChoice';
import { sortCurrencies } from '@/features/payments/useDepositMethodsGrouping';
import { getAccountCurrencyCode } from '@/store/customer/customer';
import { ensureIsRealMoney } from '@/store/customer/ensureIsRealMoney';
import { closeDeposits } from '../depositScreen';
import { heedDepositWarning, useDepositWarningsCheck } from '../depositWarnings';
import { getDepositFlowState, getDepositMethod } from '../paying/depositFlowStore';
import { payRunningDeposit } from '../paying/payDeposit';
import { beginDeposit } from '../paying/runningDeposit';
import { useDepositResultStore } from '../result/depositResultStore';
import { DepositFundsFlowAmountStepScreenContent } from './AmountStepScreenContent';
import { DepositFundsFlowBankTransferStepScreenContent } from './BankTransferStepScreenContent';
import { depositFundsSteps } from './depositFundsFlow';
import {
  DepositFundsFlowInstantBankingAuthoriseErrorStepScreenContent,
  InstantBankingAuthoriseStepScreenContent,
} from './InstantBankingStepScreenContents';
import { DepositFundsFlowMethodsStepScreenContent } from './MethodsStepScreenContent';
import { DepositFundsFlowResultStepScreenContent } from './ResultStepScreenContent';

type StepName = (typeof depositFundsSteps.names)[number];
/** What connecting a bank came to. */
export type BankAuthorisation = { authorised: boolean; refusalReason?: string };

const { toStepId, getNext } = depositFundsSteps;

const getAuthorisation = ({ visitedSteps }: OpenFlowState) =>
  visitedSteps[toStepId('instant-banking-authorise')]?.output as BankAuthorisation | undefined;

function getNextStep(name: StepName, state: OpenFlowState) {
  const method = getDepositMethod();
  const next = getNext(name, {
    type: method && getDepositMethodType(method),
    isSaved: method?.type === 'saved',
    isAuthorised: getAuthorisation(state)?.authorised === true,
  });
  return next && { [toStepId(next)]: true };
}

function createStep(name: StepName, { input, ...behaviour }: Partial<FlowStepBehaviour> & { input?: (state: OpenFlowState) => unknown }) {
  const step = toStepId(name);
  const logAppearance = (state: OpenFlowState) => {
    assertIsFlow(state, 'deposit-funds', step);
    AmplitudeLogger.logEvent(step, {
      sourceUI: state.sourceUI,
      flowMode: getAnalyticsFlowMode(state),
      flowSessionId: state.sessionId,
      flowStepNumber: state.graphPath.length,
      flowStepId: name,
      ...(name === 'instant-banking-authorise-error' && { refusalReason: getAuthorisation(state)?.refusalReason ?? null }),
    });
  };
  return {
    [step]: {
      screenHeaderTitle: 'Deposit.navTitle',
      prepareData: (state) => ({ step, input: input?.(state), state: {} }),
      onWillAppear: logAppearance,
      getOutputFromInputAndState: () => ({ step, output: {} }),
      getNextStep: (state) => getNextStep(name, state),
      ...behaviour,
    } satisfies FlowStepBehaviour,
  } as FlowStepBehaviours;
}

let end: (() => void) | undefined;

/** All that the first step shows. Without it the flow doesn't open. */
async function prepareMethods(state: OpenFlowState) {
  assertIsFlow(state, 'deposit-funds');
  const payload = { path: { category: 'deposit' } } as const;
  // oxlint-disable-next-line house/answers-keep-press -- a flow knows itself whether it is still open
  const answers = await Promise.all([
    useGetAvailableDepositMethods.execute(payload),
    useGetSavedDepositMethods.execute(payload),
    useGetDepositFees.execute({}),
  ]);
  if (getReduxState(selectOpenFlow)?.sessionId !== state.sessionId) return undefined;
  const failed = answers.find(({ ok }) => !ok);
  if (failed && !failed.ok) return failed.error.handle();
  const { suggestedAmount, fixedCurrency } = state.customFlowData;
  const [available] = answers;
  const currencies = available.ok ? available.data.flatMap(({ supportedCurrencies }) => supportedCurrencies) : [];
  const currency = (fixedCurrency ? [fixedCurrency] : sortCurrencies(currencies)).find((code) => currencies.includes(code));
  if (!currency) {
    return showAlert({ title: translate('Deposit.no-method'), message: translate('Deposit.no-method.message') });
  }
  closeDeposits();
  const amount = currency === (fixedCurrency ?? getAccountCurrencyCode()) ? suggestedAmount : undefined;
  const config = { sourceUI: state.sourceUI as DepositSourceUI, currency, amount };
  end = beginDeposit(config, config);
  return { step: toStepId('methods'), state: {} };
}

export const steps: FlowStepBehaviours = {
  ...createStep('methods', {
    screenHeaderTitle: 'Deposit.pay-with',
    screenComponent: DepositFundsFlowMethodsStepScreenContent,
    prepareData: prepareMethods,
  }),
  ...createStep('bank-transfer', { screenComponent: DepositFundsFlowBankTransferStepScreenContent }),
  ...createStep('instant-banking-authorise', {
    screenComponent: InstantBankingAuthoriseStepScreenContent,
    getOutputFromInputAndState: ({ state }: { state: BankAuthorisation }) => ({
      step: toStepId('instant-banking-authorise'),
      output: state,
    }),
    // Who then wants to pay with something else chooses among all methods.
    *onDidComplete(state) {
      if (getAuthorisation(state)?.authorised) yield* spawn(removeStepsFromGraphPathAfterNextPush([toStepId('instant-banking-authorise')]));
    },
  }),
  ...createStep('instant-banking-authorise-error', {
    screenComponent: DepositFundsFlowInstantBankingAuthoriseErrorStepScreenContent,
    input: (state) => ({ refusalReason: getAuthorisation(state)?.refusalReason ?? null }),
  }),
  ...createStep('amount', {
    screenComponent: DepositFundsFlowAmountStepScreenContent,
    // Without an outcome the customer stays where they can pay.
    async getOutputFromInputAndState() {
      if (!(await payRunningDeposit())) return undefined;
      const { amount, currency, recurringInterval } = getDepositFlowState() ?? {};
      return { step: toStepId('amount'), output: { amount, currency, recurringInterval } };
    },
    *onDidComplete() {
      const { resultCode } = useDepositResultStore.getState().response ?? {};
      // Who was refused has paid nothing, and may try again.
      if (resultCode !== 'Refused' && resultCode !== 'Error') yield* spawn(setCannotGoBackFromStepAfterNextPush);
    },
  }),
  ...createStep('result', { screenHeaderTitle: '', screenComponent: DepositFundsFlowResultStepScreenContent }),
};

export const behaviour: FlowBehaviour = {
  // The service may have opened it.
  shouldStart: async ({ sourceUI }) =>
    ensureIsRealMoney() && heedDepositWarning(await useDepositWarningsCheck.execute({}), sourceUI as DepositSourceUI),
  shouldClose: () => 'close',
  onDidClose() {
    end?.();
    end = undefined;
  },
};
