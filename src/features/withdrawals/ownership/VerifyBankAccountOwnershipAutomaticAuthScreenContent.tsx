/*
 * Lets the customer choose the bank that is to confirm an account as theirs, and passes the chosen
 * provider with the account's id to the hook that runs the check.
 */
import type { ScreenProps } from '@/core/layout/screenProps';
import { PaymentsTrueLayerProviderSelection } from '@/features/payments/PaymentsTrueLayerProviderSelection';
import { useVerifyBankAccountOwnershipWithTrueLayer } from '../verifyBankAccountWithTrueLayer';

export function VerifyBankAccountOwnershipAutomaticAuthScreenContent({ bankAccountId }: ScreenProps<{ bankAccountId: string }>) {
  const { execute, isLoading } = useVerifyBankAccountOwnershipWithTrueLayer();
  return (
    <PaymentsTrueLayerProviderSelection isLoading={isLoading} onConnect={({ id: providerId }) => execute({ bankAccountId, providerId })} />
  );
}
