/*
 * Shows what lending an instrument brings: demand and interest rate for everyone, and the amounts
 * lent out for whoever has shares out. It all comes from one request by ticker, which leads to one
 * of three displays: rows with placeholders, rows with values, or a retry button. Amounts that the
 * response leaves out appear as a dash, so one missing figure doesn't hide the rest.
 */
import { formatNumberWithCloseToZeroRounding } from '@/core/l10n/formatNumberWithCloseToZeroRounding';
import { useAccountCurrencyFormatter, useNumberFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '@/core/ui/CoreView';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { ProgressBar } from '@/core/ui/ProgressBar';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { HorizontalSeparator } from '@/core/ui/separators';
import { useGetInstrumentShareLendingInfo } from '../shareLendingEndpoints';
import { InstrumentShareLendingDemand } from './InstrumentShareLendingDemand';

/** In percent: any lent share can be seen. */
const MinLentOutSharesProgress = 1;

/** What lending one instrument brings, and for who lends it how much of it is out. */
export function ShareLendingFacts({ ticker }: { ticker: string }) {
  const translate = useTranslate();
  const formatAmount = useAccountCurrencyFormatter('precision-2');
  const formatShares = useNumberFormatter('keep-precision');
  const formatRate = usePercentFormatter('const-precision', 2);
  // Two loading flags are kept apart: loadingValue is for loading with nothing to show yet and
  // drives the placeholders, while isLoading goes to the retry button.
  const { data: info, isLoading, isLoadingWithNoData: loadingValue, refresh } = useGetInstrumentShareLendingInfo({ query: { ticker } });
  // Reached when there is no data and no first load under way. If older info is at hand, it goes
  // on being shown instead of this.
  if (!info && !loadingValue) return <Retry flex="unset" height={140} isLoading={isLoading} onRetry={refresh} />;
  // Only undefined becomes a dash. An amount of 0 is a real figure and goes through the formatter.
  const format = (amount: number | undefined) =>
    amount === undefined ? '–' : formatNumberWithCloseToZeroRounding(amount, formatAmount, false);
  // The rows on lent shares appear only for a lentOutValue other than 0; `!!` is needed there,
  // since a bare 0 before `&&` would be rendered itself. The bar takes at least 1 percent: 0.2 is
  // drawn as 1, 37 stays 37, and a missing percentage counts as 0 and so becomes 1 too.
  return (
    <CoreView paddingHorizontal={DefaultScrollViewPadding} testID="share-lending-facts">
      <InstrumentShareLendingDemand demand={info?.demand} shouldShowSkeleton={loadingValue} paddingBottom={10} />
      <KeyValueItem.HorizontalV2
        keyText={translate('label.interest-rate-apy')}
        valueText={info ? formatRate(info.interestRate) : undefined}
        loadingValue={loadingValue}
        valueTestID="share-lending-rate"
      />
      {!!info?.lentOutValue && (
        <>
          <HorizontalSeparator />
          <KeyValueItem.HorizontalV2
            keyText={translate('label.lent-out-shares')}
            valueText={info.lentOutShares === undefined ? '–' : formatShares(info.lentOutShares)}
          />
          <ProgressBar progress={Math.max(MinLentOutSharesProgress, info.lentOutSharesPercent ?? 0)} marginBottom={10} />
          <KeyValueItem.HorizontalV2
            keyText={translate('label.lent-out-value')}
            valueText={format(info.lentOutValue)}
            valueTestID="share-lending-value"
          />
          <KeyValueItem.HorizontalV2 keyText={translate('Cash.collateral')} valueText={format(info.collateral)} />
          <KeyValueItem.HorizontalV2
            keyText={translate('label.daily-interest')}
            valueText={format(info.dailyInterest)}
            valueColor="positive"
          />
        </>
      )}
    </CoreView>
  );
}
