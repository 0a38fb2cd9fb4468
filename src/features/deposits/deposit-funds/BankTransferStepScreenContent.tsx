import type { FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { FlowStepContent } from '@/features/flows/FlowStepContent';
import { BankTransfer } from '@/features/payments/BankTransfer';
import { useDepositAmount, useDepositCurrency } from '../paying/depositFlowStore';
import { useShowDepositWarning } from '../sippDepositWarning';

export function DepositFundsFlowBankTransferStepScreenContent({ route }: FlowStepScreenProps) {
  const currency = useDepositCurrency();
  const amount = useDepositAmount();
  useShowDepositWarning('bank-transfer');
  return (
    <FlowStepContent route={route} contentContainerStyle={{ paddingHorizontal: 0 }}>
      {currency && <BankTransfer currency={currency} transferAmount={amount} />}
    </FlowStepContent>
  );
}
