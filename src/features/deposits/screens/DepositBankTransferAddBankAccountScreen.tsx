import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { showToast } from '@/core/ui/components/showToast';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { AddBankAccountForm, useAddBankAccountForm } from '@/features/payments/AddBankAccountForm';
import { useGetAddBankAccountInputConfig } from '@/features/payments/depositEndpoints';
import { useDepositNewBankAccount } from '../useDepositNewBankAccount';

export function DepositBankTransferAddBankAccountScreen({ navigation }: ScreenProps) {
  const translate = useTranslate();
  const { data: config } = useGetAddBankAccountInputConfig({});
  const { isValid, validate, ...form } = useAddBankAccountForm({
    inputTypes: config?.bankAccountInfoDescriptors ?? [],
    sepaCountryCodes: config?.sepaCountryCodes ?? [],
  });
  const { addBankAccount, isLoading } = useDepositNewBankAccount();
  const add = async ({ iban, swiftCode }: { iban: string; swiftCode?: string }) => {
    const stamp = getSessionStamp();
    if (!(await addBankAccount(iban, swiftCode)).ok || !isCurrentSession(stamp)) return;
    showToast(translate('payments.bank-account-saved'));
    navigation?.goBack();
  };
  const submit = () => (isLoading ? undefined : validate(add));
  return (
    <CoreScrollView
      keyboardShouldPersistTaps="handled"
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
