import type { FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { FlowStepContent } from '@/features/flows/FlowStepContent';
import { DepositBankTransfer } from '../bank-transfer/DepositBankTransfer';
import { useDepositAmount, useDepositCurrency } from '../paying/depositFlowStore';

export function DepositFundsFlowBankTransferStepScreenContent({ route }: FlowStepScreenProps) {
  const currency = useDepositCurrency();
  const amount = useDepositAmount();
  return (
    <FlowStepContent route={route} contentContainerStyle={{ paddingHorizontal: 0 }}>
      {currency && <DepositBankTransfer currency={currency} amount={amount} />}
    </FlowStepContent>
  );
}
