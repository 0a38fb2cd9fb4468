import { call } from '@/core/centralStore/effects';
import { getGlobalLoader } from '@/core/centralStore/loaders';
import { DefaultFlowLayerPriority, openFlow } from '@/features/flows/openFlow';
import { getCanDeposit } from '@/features/payments/canDeposit';
import { ensureIsRealMoney } from '@/store/customer/ensureIsRealMoney';
import { openIdentityVerification } from '@/store/onboarding/readyToTrade';
import { depositFundsSteps, type maybeStart } from './depositFundsFlow';

const { toStepId } = depositFundsSteps;

export function* startDepositFundsFlow({ payload }: ReturnType<typeof maybeStart>) {
  const { sourceUI, skipCanDepositCheck, showGlobalLoader, ...customFlowData } = payload;
  if (!ensureIsRealMoney()) return;
  if (!skipCanDepositCheck && !(yield* call(getCanDeposit))) return void (yield* call(openIdentityVerification, 'deposit'));
  openFlow({
    flow: 'deposit-funds',
    sessionId: String(Date.now()),
    sourceUI,
    firstStep: toStepId('methods'),
    lastStep: toStepId('result'),
    displaysProgress: false,
    isUserInitiated: true,
    loader: showGlobalLoader ? getGlobalLoader('with-mask') : undefined,
    customFlowData,
    customFlowSaveableData: {},
    layerDescriptor: { priority: { ...DefaultFlowLayerPriority, id: 'deposit-funds' } },
  });
}
