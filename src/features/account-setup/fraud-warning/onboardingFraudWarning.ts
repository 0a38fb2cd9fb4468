import { getReduxState } from '@/core/centralStore/centralStore';
import { type FlyoutContentProps, ask, registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import { getFlow, selectOpenFlow } from '@/features/flows/flowsSlice';
import { getCustomerDealer } from '@/store/customer/customer';

export type FraudWarningProps = FlyoutContentProps<{}, boolean>;

const onboardingFraudWarningFlyout = registerFlyout<{}, boolean>({
  id: 'onboardingFraudWarning',
  getLabel: (translate) => translate('account-setup.fraud-warning.title'),
  content: lazy(() => import('./OnboardingFraudWarningFlyoutContent').then((module) => module.OnboardingFraudWarningFlyoutContent)),
});

/** Whether the customer may go on: who closes the warning hasn't read it. */
export async function showOnboardingFraudWarningFlyout(): Promise<boolean> {
  const state = getReduxState(getFlow);
  const isSetup = state.flow === 'account-setup' && state.customFlowSaveableData.mode === 'setup';
  if (getCustomerDealer() !== 'KORAUK' || !isSetup) return true;
  return (await ask(onboardingFraudWarningFlyout)) === true;
}

/** Who is talked into opening an account hears of it at the first question, before they tell anything else of themselves. */
export const warnAtFirstQuestion = async (): Promise<boolean> =>
  getReduxState(selectOpenFlow)?.graphPath.length !== 1 || showOnboardingFraudWarningFlyout();
