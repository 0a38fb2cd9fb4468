/*
 * Lists the currencies to filter payments by, under an entry for all of them. A choice is reported
 * through the callback and closes the flyout; no currency stands for all, both in the selection
 * received and in the one reported.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreView } from '@/core/ui/CoreView';
import { ListItem } from '@/core/ui/ListItem';
import { CurrencyWalletListItem } from '@/features/wallets/CurrencyWalletListItem';
import type { ChangeCurrencyFilterProps } from './changeCurrencyFilterFlyout';

export function ChangeCurrencyFilterFlyoutContent({
  currencyCodes,
  selectedCurrencyCode,
  onCurrencySelect,
  close,
}: FlyoutContentProps<ChangeCurrencyFilterProps>) {
  const t = useTranslate();
  // Without an argument it clears the filter. The entry for all currencies therefore wraps the
  // call, so that the press event isn't taken for a currency code.
  const select = (currencyCode?: string) => {
    onCurrencySelect(currencyCode);
    close();
  };
  return (
    <CoreView>
      <ListItem.Master
        title={t('cards.transactions.all-currencies')}
        backgroundColor={selectedCurrencyCode ? undefined : 'highlightBrand'}
        selected={!selectedCurrencyCode}
        onPress={() => select()}
        testID="all-currencies"
      />
      {currencyCodes.map((currencyCode) => (
        <CurrencyWalletListItem
          key={currencyCode}
          currencyCode={currencyCode}
          selected={currencyCode === selectedCurrencyCode}
          isValueFaded={false}
          potType="spending"
          onPress={select}
        />
      ))}
    </CoreView>
  );
}
