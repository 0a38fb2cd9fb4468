import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { Missing } from '@/core/ui/components/Missing';
import { showToast } from '@/core/ui/components/showToast';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { AddBankAccountForm, useAddBankAccountForm } from '@/features/payments/AddBankAccountForm';
import { useGetAddBankAccountInputConfig } from '@/features/payments/depositEndpoints';
import { useDepositNewBankAccount } from '../connect-bank/useDepositNewBankAccount';

export function DepositBankTransferAddBankAccountScreenContent({ navigation }: ScreenProps) {
  const translate = useTranslate();
  const config = useGetAddBankAccountInputConfig({});
  const { isValid, validate, noteSaved, ...form } = useAddBankAccountForm({
    inputTypes: config.data?.bankAccountInfoDescriptors ?? [],
    sepaCountryCodes: config.data?.sepaCountryCodes ?? [],
  });
  const { addBankAccount, isLoading } = useDepositNewBankAccount();
  const add = async ({ iban, swiftCode }: { iban: string; swiftCode?: string }) => {
    const stamp = getSessionStamp();
    if (!(await addBankAccount(iban, swiftCode))?.ok || !isCurrentSession(stamp)) return;
    showToast(translate('payments.bank-account-saved'));
    noteSaved();
    navigation?.goBack();
  };
  const submit = () => (isLoading ? undefined : validate(add));
  if (!config.data) return <Missing of={[config]} />;
  return (
    <CoreScrollView
      contentContainerStyle={{ paddingTop: 20 }}
      bottomActionsProps={{
        primaryButton: { text: translate('UIControls.save'), faded: !isValid, loading: isLoading, onPress: submit, testID: 'next-button' },
      }}
    >
      <CoreView paddingHorizontal={DefaultScrollViewPadding}>
        <AddBankAccountForm {...form} onSubmit={submit} editable={!isLoading} />
      </CoreView>
    </CoreScrollView>
  );
}
