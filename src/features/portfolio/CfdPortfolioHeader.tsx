import { useAmountWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { CurrencyAmount } from '@/core/ui/CurrencyAmount';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { useColors } from '@/core/ui/theme';
import { useCashTotal } from '@/store/account/cash';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import { useFreeFundsLabelProps } from './cashWidget';
import { CfdMarginHealth } from './CfdMarginHealth';
import { DepositCircularPlusButton } from './DepositCircularPlusButton';

/** What the account is worth, whether that carries its positions, and what is free for more. */
export function CfdPortfolioHeader() {
  const colors = useColors();
  const translate = useTranslate();
  const freeFunds = useFreeFundsLabelProps();
  return (
    <CoreView paddingHorizontal={20} paddingBottom={8}>
      <CoreView flexDirection="row" alignItems="center" justifyContent="space-between" gap={10}>
        <CoreView flex={1}>
          <CoreText.Caption lineHeight="compact" color={colors.text2}>
            {translate('Account.value')}
          </CoreText.Caption>
          <TotalValue />
        </CoreView>
        <DepositCircularPlusButton sourceUI="cfd-portfolio-header" />
      </CoreView>
      <CfdMarginHealth.Bar sourceUI="cfd-portfolio-header" marginTop={10} />
      <KeyValueItem.HorizontalV2
        keyText={translate('label.free-funds')}
        valueText={freeFunds?.value}
        valueColor={freeFunds?.color && colors[freeFunds.color]}
        loadingValue={!freeFunds}
        valueNumberOfLines={1}
        valueTestID="cfd-free-funds"
      />
    </CoreView>
  );
}

function TotalValue() {
  const { value, currency } = useAmountWithBgnEurConversion({ value: useCashTotal(), currency: useAccountCurrencyCode() });
  return <CurrencyAmount.Large value={value ?? 0} currency={currency} precision={2} testID="portfolio-value" />;
}
