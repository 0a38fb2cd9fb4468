/*
 * Lists the ways to add a bank account, each row opening its own screen with the same currency.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { ListItem } from '@/core/ui/ListItem';
import { useGetAddWithdrawalBankAccountOptions } from '../addBankAccountOptions';
import { addBankAccountScreens } from '../addBankAccountScreen';

export function AddBankAccountScreenContent({ currency }: ScreenProps<{ currency: string }>) {
  const t = useTranslate();
  // Undefined until loaded, which differs from an empty list: only a length of 0 shows the text
  // for no options. An option's value is also part of its translation keys and the key into
  // `addBankAccountScreens`, so a new option needs entries in both.
  const { data: options } = useGetAddWithdrawalBankAccountOptions({});
  return (
    <CoreScrollView>
      <PresentationView
        title={t('NewBankAccount.subtitle')}
        subtitle={t(options?.length === 0 ? 'NewBankAccount.no-options' : 'payments.withdraw.add-bank-account-disclaimer')}
      />
      {options?.map((option) => (
        <ListItem.RightArrow
          key={option}
          title={t(`NewBankAccount.${option}`) ?? ''}
          description={t(`NewBankAccount.${option}.description`)}
          leftIcon="bank-account-icon-type-bank-account"
          onPress={() => addBankAccountScreens[option].open({ currency })}
          testID={`add-bank-account-${option}`}
        />
      ))}
    </CoreScrollView>
  );
}
