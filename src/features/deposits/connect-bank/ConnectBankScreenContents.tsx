import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { SavedDepositMethod } from '@/core/schemas/depositMethods';
import { NewPositiveImage } from '@/core/ui/images/outcomeImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';
import { useBusy } from '@/core/util/hooks';
import { PaymentsTrueLayerProviderSelection } from '@/features/payments/PaymentsTrueLayerProviderSelection';
import { SelectBankAccount } from '@/features/payments/SelectBankAccount';
import { useLogDepositStep } from '../logging/depositLogging';
import { useConnectForDeposit, useDepositTrueLayerAuth } from './useDepositTrueLayerAuth';

type Params = { onBankAccountConnected: (bankAccount: SavedDepositMethod) => unknown };

export function ConnectBankAuthoriseScreenContent({ onBankAccountConnected }: ScreenProps<Params>) {
  const { execute, isLoading } = useDepositTrueLayerAuth();
  useLogDepositStep('connect-bank-account-authorise');
  return <PaymentsTrueLayerProviderSelection isLoading={isLoading} onConnect={(provider) => execute(provider, onBankAccountConnected)} />;
}

export function ConnectBankSelectScreenContent({
  bankAccounts,
  onBankAccountConnected,
}: ScreenProps<Params & { bankAccounts: readonly SavedDepositMethod[] }>) {
  const { execute, isLoading } = useConnectForDeposit();
  return (
    <SelectBankAccount accounts={bankAccounts} isLoading={isLoading} onSelect={(account) => execute(account, onBankAccountConnected)} />
  );
}

export function ConnectBankSuccessScreenContent({
  bankAccount,
  onBankAccountConnected,
}: ScreenProps<Params & { bankAccount: SavedDepositMethod }>) {
  const translate = useTranslate();
  useLogDepositStep('connect-bank-account-success');
  const [isLoading, goOn] = useBusy(() => onBankAccountConnected(bankAccount));
  return (
    <PresentationPage
      ImageComponent={NewPositiveImage}
      title={translate('payments.deposit.account-connected')}
      subtitle={translate('payments.instant-bank-transfers-disclaimer')}
      primaryButton={{ text: translate('UIControls.next'), loading: isLoading, onPress: goOn, testID: 'next-button' }}
    />
  );
}
