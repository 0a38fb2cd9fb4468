/*
 * Puts the account's value, a deposit button, the margin health bar and the free funds at the top
 * of the CFD portfolio. Each figure is read from the stores by a hook, and amounts pass through
 * the conversion between lev and euro. What is missing is shown in different ways, depending on
 * whether it can still be expected.
 */
import { useAsOf } from '@/core/l10n/useAsOf';
import { useAmountWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useIsDetached } from '@/core/layout/layoutContexts';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { CurrencyAmount } from '@/core/ui/CurrencyAmount';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { Dash } from '@/core/util/symbols';
import { CfdMarginHealth } from '@/features/cfd-trading/CfdMarginHealth';
import { useFiguresAreOldSince } from '@/store/account/accountTradingData';
import { useCashTotal } from '@/store/account/cash';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import { useFreeFundsLabelProps } from '../cashWidgetHooks';
import { DepositCircularPlusButton } from './DepositCircularPlusButton';

/** What the account is worth, whether that carries its positions, and what is free for more. */
export function CfdPortfolioHeader() {
  const translate = useTranslate();
  const isDetached = useIsDetached();
  // When set, this text takes the place of the caption above the value and turns it to the warning
  // colour, so old figures aren't taken for current ones.
  const asOf = useAsOf(useFiguresAreOldSince());
  const freeFunds = useFreeFundsLabelProps();
  // Tells loading from absent: with no free funds and no cash total the row shows as loading, but
  // once the total is known, missing free funds become a dash.
  const isKnown = useCashTotal() !== undefined;
  return (
    <CoreView paddingHorizontal={20} paddingTop={isDetached ? 15 : 0} paddingBottom={8}>
      <CoreRow justifyContent="space-between" gap={10}>
        <CoreView flex={1}>
          <CoreText.Caption lineHeight="compact" color={asOf ? 'warning' : 'text2'}>
            {asOf ?? translate('Account.value')}
          </CoreText.Caption>
          <TotalValue />
        </CoreView>
        <DepositCircularPlusButton sourceUI="cfd-portfolio-header" />
      </CoreRow>
      <CfdMarginHealth.Bar sourceUI="cfd-portfolio-header" marginTop={10} />
      <KeyValueItem.HorizontalV2
        keyText={translate('label.free-funds')}
        valueText={freeFunds?.value ?? Dash}
        valueColor={freeFunds?.color}
        // An account that isn't set up has none to wait for.
        loadingValue={!freeFunds && !isKnown}
        valueNumberOfLines={1}
        valueTestID="cfd-free-funds"
      />
    </CoreView>
  );
}

function TotalValue() {
  // Value and currency must both be taken from the result, since a conversion can change the two
  // together. An unknown total is drawn as 0.
  const { value, currency } = useAmountWithBgnEurConversion({ value: useCashTotal(), currency: useAccountCurrencyCode() });
  return <CurrencyAmount.Large value={value ?? 0} currency={currency} precision={2} testID="portfolio-value" />;
}
