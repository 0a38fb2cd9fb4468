import type { FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { FlowStepContent } from '@/features/flows/FlowStepContent';
import { DepositBankTransfer } from '../bank-transfer/DepositBankTransfer';
import { useDepositAmount, useDepositCurrency } from '../paying/depositFlowStore';
import { useShowDepositWarning } from '../sippDepositWarning';

export function DepositFundsFlowBankTransferStepScreenContent({ route }: FlowStepScreenProps) {
  const currency = useDepositCurrency();
  const amount = useDepositAmount();
  useShowDepositWarning('bank-transfer', { currency, amount });
  return (
    <FlowStepContent route={route} contentContainerStyle={{ paddingHorizontal: 0 }}>
      {currency && <DepositBankTransfer currency={currency} amount={amount} />}
    </FlowStepContent>
  );
}
