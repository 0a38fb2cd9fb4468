/*
 * Lets the customer type in bank details for a payout account in the given currency. The account
 * details for that currency decide which inputs the form has; the form validates them and passes
 * IBAN and SWIFT code to `useWithdrawalNewBankAccount`, which sends them and leaves the screen.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { Missing } from '@/core/ui/components/Missing';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { AddBankAccountForm, useAddBankAccountForm } from '@/features/payments/AddBankAccountForm';
import { useGetWithdrawalAccountDetails } from '../withdrawalEndpoints';
import { useWithdrawalNewBankAccount } from './useWithdrawalNewBankAccount';

export function AddBankAccountManualScreenContent({ currency }: ScreenProps<{ currency: string }>) {
  const t = useTranslate();
  const details = useGetWithdrawalAccountDetails({ query: { currency } });
  // Hooks run before the details are there, hence the empty arrays. `isValid`, `validate` and
  // `noteSaved` are taken out, so the rest can be spread onto the form.
  const { isValid, validate, noteSaved, ...form } = useAddBankAccountForm({
    inputTypes: details.data?.bankAccountInfoDescriptors ?? [],
    sepaCountryCodes: details.data?.sepaCountryCodes ?? [],
  });
  const { addBankAccount, isLoading } = useWithdrawalNewBankAccount(currency);
  // Shared by the button and the form's own submit, so the check of `isLoading` stops a second
  // request from either. `noteSaved` goes along as a callback and runs only once the account has
  // been added.
  const submit = () => (isLoading ? undefined : validate(({ iban, swiftCode }) => addBankAccount(iban, swiftCode, noteSaved)));
  if (!details.data) return <Missing of={[details]} />;
  return (
    <CoreScrollView
      bottomActionsProps={{
        primaryButton: { text: t('UIControls.next'), faded: !isValid, loading: isLoading, onPress: submit, testID: 'next-button' },
      }}
    >
      <PresentationView title={t('NewBankAccount.subtitle')} subtitle={t('payments.withdraw.add-bank-account-disclaimer')} />
      <CoreView paddingHorizontal={DefaultScrollViewPadding}>
        <AddBankAccountForm {...form} onSubmit={submit} editable={!isLoading} />
      </CoreView>
    </CoreScrollView>
  );
}
