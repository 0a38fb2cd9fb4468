import { useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { EmptyArray } from '@/core/util/empty';
import type { FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { selectOpenFlow } from '@/features/flows/flowsSlice';
import { FlowContentTitle, FlowStepContent } from '@/features/flows/FlowStepContent';
import { completeFlowStep } from '@/features/flows/flowSteps';
import { useGetAvailableDepositMethods, useGetDepositFees, useGetSavedDepositMethods } from '@/features/payments/depositEndpoints';
import type { DepositMethodChoice } from '@/features/payments/depositMethodChoice';
import { DepositMethodSelection } from '../methods/DepositMethodSelection';
import { setDepositMethod, useDepositCurrency } from '../paying/depositFlowStore';

const payload = { path: { category: 'deposit' } } as const;
const none = {};

export function DepositFundsFlowMethodsStepScreenContent({ route }: FlowStepScreenProps) {
  const t = useTranslate();
  const { data: methods } = useGetAvailableDepositMethods(payload);
  const { data: savedMethods } = useGetSavedDepositMethods(payload);
  const { data: fees } = useGetDepositFees({});
  const currency = useDepositCurrency();
  const flow = useReduxState(selectOpenFlow);
  if (flow?.flow !== 'deposit-funds' || !currency) return null;
  const { customDepositFundsMethodsScreenTitle: title, shouldHideDepositFundsMethodsHeaderTitle: isTitleHidden } = flow.customFlowData;
  const choose = (choice: DepositMethodChoice) => {
    setDepositMethod(choice, currency);
    completeFlowStep(route.name);
  };
  return (
    <FlowStepContent route={route} headerContent={isTitleHidden ? undefined : <FlowContentTitle title={title ?? t('Deposit.how')} />}>
      <DepositMethodSelection
        methods={methods ?? EmptyArray}
        savedMethods={savedMethods ?? EmptyArray}
        depositFees={fees ?? none}
        currency={currency}
        onSelect={choose}
      />
    </FlowStepContent>
  );
}
