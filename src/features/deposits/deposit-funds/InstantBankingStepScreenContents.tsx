import { useState } from 'react';
import { useReduxAction } from '@/core/centralStore/centralStore';
import type { SavedDepositMethod } from '@/core/schemas/depositMethods';
import { useBusy } from '@/core/util/hooks';
import type { FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { flowsSlice, setStepStateCreator } from '@/features/flows/flowsSlice';
import { completeFlowStep } from '@/features/flows/flowSteps';
import { BankNotConnected } from '@/features/payments/BankNotConnected';
import { connectBank } from '@/features/payments/connectBank';
import { getSupportsRecurring } from '@/features/payments/depositMethodChoice';
import { PaymentsTrueLayerProviderSelection } from '@/features/payments/PaymentsTrueLayerProviderSelection';
import { SelectBankAccount } from '@/features/payments/SelectBankAccount';
import { bankAccountSavedFlyout } from '../connect-bank/bankAccountSavedFlyout';
import { useDepositNewBankAccount } from '../connect-bank/useDepositNewBankAccount';
import { getDepositMethod, setDepositMethod, useDepositCurrency } from '../paying/depositFlowStore';
import type { BankAuthorisation } from './depositFundsBehaviours';

/** Connects the account that the deposit comes from. */
export function InstantBankingAuthoriseStepScreenContent({ route: { name } }: FlowStepScreenProps) {
  const currency = useDepositCurrency();
  const setState = useReduxAction(setStepStateCreator<BankAuthorisation>(name));
  const { connectBankAccount } = useDepositNewBankAccount();
  const [accounts, setAccounts] = useState<readonly SavedDepositMethod[]>();
  const complete = (outcome: BankAuthorisation) => {
    setState(outcome);
    completeFlowStep(name);
  };
  const [isConnecting, connectAccount] = useBusy(async (account: SavedDepositMethod) => {
    if (!(await connectBankAccount(account)).ok) return;
    const method = getDepositMethod();
    setDepositMethod({ type: 'saved', method: account, supportsRecurring: !!method && getSupportsRecurring(method) }, currency);
    complete({ authorised: true });
    void bankAccountSavedFlyout.open({ bankAccount: account });
  });
  const [isVisiting, visitBank] = useBusy(async (providerId: string) => {
    const outcome = await connectBank({ type: 'add-bank-account-for-deposit', providerId });
    if (outcome.state === 'refused') complete({ authorised: false, refusalReason: outcome.reason });
    if (outcome.state !== 'connected') return;
    if (outcome.only) await connectAccount(outcome.only);
    else setAccounts(outcome.bankAccounts);
  });
  if (accounts) return <SelectBankAccount accounts={accounts} isLoading={isConnecting} onSelect={connectAccount} />;
  return <PaymentsTrueLayerProviderSelection isLoading={isVisiting} onConnect={({ id }) => void visitBank(id)} />;
}

export function DepositFundsFlowInstantBankingAuthoriseErrorStepScreenContent({
  route: { params },
}: FlowStepScreenProps<{ refusalReason: string | null }>) {
  const goBack = useReduxAction(flowsSlice.actions.popStep);
  return <BankNotConnected purpose="deposit" reason={params.refusalReason ?? ''} onBack={() => goBack()} />;
}
