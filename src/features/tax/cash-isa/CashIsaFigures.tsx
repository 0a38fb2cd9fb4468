import { useAccountCurrencyFormatter, useDateFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useDealerSpecificTranslate } from '@/core/l10n/specificTranslate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { infoFlyout } from '@/core/ui/components/infoFlyout';
import { WithRetry } from '@/core/ui/components/WithRetry';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { CurrencyAmount } from '@/core/ui/CurrencyAmount';
import { useHeightWithText } from '@/core/ui/fontScale';
import { Icon } from '@/core/ui/Icon';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { readMoment } from '@/core/util/calendarDate';
import { Dash } from '@/core/util/symbols';
import { useGetCashIsaSummary } from '@/features/wallets/cashIsaEndpoints';
import { useGetInterestConfig, useGetInterestOnCashOverview } from '@/features/wallets/interestEndpoints';
import {
  useInterestOnCashDailyInterestFormatter,
  useInterestOnCashPromoEligibility,
  useOpenInterestOnCashRateInfo,
} from '@/features/wallets/useInterestOnCashInfo';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import { useSelectedChartPeriod, useSelectedChartSnapshot } from './cashIsaHomeStore';

const useCurrency = () => useAccountCurrencyCode() ?? 'GBP';
const useOverview = () => useGetInterestOnCashOverview({ query: { currency: useCurrency() } });

/** What it holds now, or held at the point that a finger is on. */
export function CashIsaTotalValue() {
  const translate = useTranslate();
  const currency = useCurrency();
  const snapshot = useSelectedChartSnapshot();
  const isMonth = useSelectedChartPeriod() === 'LAST_MONTH';
  const { format: formatDay } = useDateFormatter('custom', { weekday: 'short', day: '2-digit', month: 'short' });
  const formatDate = useDateFormatter('1 Jan 1970');
  const { data: summary, isLoadingWithNoData } = useGetCashIsaSummary({});
  const time = readMoment(snapshot?.time);
  const total = snapshot?.totalValue ?? summary?.total;
  return (
    <CoreView paddingHorizontal={DefaultScrollViewPadding} paddingTop={5}>
      <CoreRow gap={8} height={useHeightWithText(24, 20)}>
        <CoreText.DescriptionLight numberOfLines={1} lineHeight="compact" color="text2">
          {translate('label.total-value')}
        </CoreText.DescriptionLight>
        {time && (
          <CoreView height={24} paddingHorizontal={10} justifyContent="center" borderRadius={12} backgroundColor="highlightBrand">
            <CoreText.Master plain fontSize={13} weight={500} lineHeight={16} color="brand" testID="cash-isa-selected-date">
              {isMonth ? formatDay(time) : formatDate(time)}
            </CoreText.Master>
          </CoreView>
        )}
      </CoreRow>
      {total === undefined && !isLoadingWithNoData ? (
        <CoreText.Heading color="text2" height={56.67} lineHeight={56.67}>
          {Dash}
        </CoreText.Heading>
      ) : (
        <CurrencyAmount.ExtraLarge value={total} currency={currency} precision={2} signDisplay="never" testID="cash-isa-total" />
      )}
    </CoreView>
  );
}

type StatsProps = {
  /** Beside the total, where each takes the width it needs. */
  isBeside: boolean;
};
const getRow = ({ isBeside }: StatsProps) =>
  ({ flexDirection: 'row', alignItems: 'flex-end', gap: isBeside ? 28 : 12, paddingHorizontal: DefaultScrollViewPadding }) as const;
const getFigure = ({ isBeside }: StatsProps) => ({ boldValue: true, keyNumberOfLines: 1, ...(!isBeside && { flex: 1 }) }) as const;

/** The rate, as it is written everywhere. Unknown is a dash. */
function useRate(): { text: string; isLoading: boolean } {
  const translate = useDealerSpecificTranslate();
  const formatRate = usePercentFormatter('const-precision', 2, 'never');
  const snapshot = useSelectedChartSnapshot();
  const { data: overview, isLoadingWithNoData } = useOverview();
  const isOff = useGetInterestConfig({}).data?.enabled === false;
  const rate = snapshot ? snapshot.dailyInterest : overview?.rate;
  if (isOff && !snapshot) return { text: translate('UIControls.off') ?? '', isLoading: false };
  return { text: rate == null ? Dash : `${formatRate(rate)} ${translate('label.apy')}`, isLoading: isLoadingWithNoData };
}

/** Where interest is paid every day. */
export function DailyStats(props: StatsProps) {
  const translate = useTranslate();
  const currency = useCurrency();
  const format = useInterestOnCashDailyInterestFormatter(currency);
  const snapshot = useSelectedChartSnapshot();
  const { data: overview, error, isLoading, isLoadingWithNoData, refresh } = useOverview();
  const rate = useRate();
  const earnings = snapshot ? snapshot.dailyEarnings : overview?.dailyInterest;
  const isEmpty = snapshot?.dailyEarnings === null && snapshot.dailyInterest === null;
  return (
    <WithRetry
      horizontal
      flex="unset"
      paddingHorizontal={20}
      shouldDisplayRetry={!overview && error !== null}
      isLoading={isLoading}
      onRetry={refresh}
    >
      <CoreView {...getRow(props)} opacity={isEmpty ? 0 : 1}>
        <KeyValueItem.Vertical
          {...getFigure(props)}
          keyText={translate('label.daily-earnings')}
          valueText={earnings == null ? Dash : format(earnings)}
          valueColor={earnings ? 'positive' : 'text1'}
          loadingValue={isLoadingWithNoData}
          valueTestID="cash-isa-daily-earnings"
        />
        <KeyValueItem.Vertical
          {...getFigure(props)}
          keyText={translate('label.interest-rate')}
          valueText={rate.text}
          loadingValue={rate.isLoading}
          icon="info-small"
          onKeyAreaPress={useOpenInterestOnCashRateInfo(currency)}
        />
      </CoreView>
    </WithRetry>
  );
}

/** Where interest is paid once a month. */
export function MonthlyStats(props: StatsProps) {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2');
  const snapshot = useSelectedChartSnapshot();
  const { data: summary, error, isLoading, isLoadingWithNoData, refresh } = useGetCashIsaSummary({});
  const { isPromoApplicableForTransferIn, isPromoForCurrentTaxYearFundsOnly } = useInterestOnCashPromoEligibility();
  const openInfo = infoFlyout.useOpen(() => ({
    textAlign: 'center',
    text: translate(
      isPromoApplicableForTransferIn && isPromoForCurrentTaxYearFundsOnly
        ? 'interest-on-cash.info.pending-interest.promo-rate.current-tax-year'
        : 'interest-on-cash.info.pending-interest.v2',
    ),
  }));
  const cash = snapshot ? (snapshot.cash ?? snapshot.totalValue) : summary?.cash;
  const pending = (snapshot ?? summary)?.pendingInterest;
  return (
    <WithRetry
      horizontal
      flex="unset"
      paddingHorizontal={20}
      shouldDisplayRetry={!summary && error !== null}
      isLoading={isLoading}
      onRetry={refresh}
    >
      <CoreView {...getRow(props)}>
        <KeyValueItem.Vertical
          {...getFigure(props)}
          keyText={translate('label.cash')}
          valueText={cash == null ? Dash : format(cash)}
          loadingValue={isLoadingWithNoData}
          valueTestID="cash-isa-home-chart-cash"
        />
        <KeyValueItem.Vertical
          {...getFigure(props)}
          keyText={translate('label.pending-interest')}
          valueText={pending == null ? Dash : format(pending)}
          loadingValue={isLoadingWithNoData}
          icon="info-small"
          onKeyAreaPress={openInfo}
          valueTestID="cash-isa-home-chart-pending-interest"
        />
      </CoreView>
    </WithRetry>
  );
}

const KeyIcon = () => <Icon name="info-small" size={16} color="altIcon" />;

/** Beneath the chart, where the figures above it leave no room. */
export function InterestRate() {
  const translate = useTranslate();
  const rate = useRate();
  return (
    <KeyValueItem.HorizontalV2
      marginHorizontal={DefaultScrollViewPadding}
      marginBottom={10}
      keyText={translate('label.interest-rate')}
      valueText={rate.text}
      loadingValue={rate.isLoading}
      KeyRightComponent={KeyIcon}
      onKeyAreaPress={useOpenInterestOnCashRateInfo(useCurrency())}
      valueTestID="cash-isa-interest-rate"
    />
  );
}
