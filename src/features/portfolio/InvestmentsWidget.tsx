import { useTradingTypeOrDealerSpecificTranslate } from '@/core/l10n/specificTranslate';
import { useAccountCurrencyFormatterWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { openPortfolioTab } from '@/core/layout/openPortfolioTab';
import { useIsFocusedWithDeferredUnfocus, withShouldUpdateOnlyWhileFocused } from '@/core/layout/updateWhileFocused';
import { showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { useColors } from '@/core/ui/theme';
import { Widget } from '@/core/ui/Widget';
import { followPress } from '@/core/util/unansweredPresses';
import { getPerformanceChartResult, getPerformanceChartResultColor } from '@/features/charts/performanceChartFigures';
import { getHasInstruments, getInstrumentsByTicker } from '@/features/instruments/instrumentsStore';
import { useOpenAssetTradeWithSearch } from '@/features/trading/openTradeWithSearch';
import {
  fetchAccountTradingData,
  getHasAccountTradingData,
  useAccountTradingDataFailedWithNoData,
  useAccountTradingDataIsLoading,
  useFiguresAreOldSince,
} from '@/store/account/accountTradingData';
import { useCashTotal, useEquityCurrentResult, useEquityPortfolioValue } from '@/store/account/cash';
import { getPortfolioAllocationsCount, getPositionsTickers } from '@/store/account/positions';
import { equityPortfolioAllocationScreen } from './allocation/equityPortfolioAllocationScreen';
import { InvestmentsValueLine } from './InvestmentsValueLine';
import { useEquityPortfolioChartEndpointResult } from './portfolioChartSnapshots';

const sourceUI = 'home-screen-investments-widget';

/** Of what the account is worth: a few pennies aren't a leap. */
const LEAST_RANGE = 0.001;

/** The day that the result above is of: what was paid in or out meanwhile doesn't move it. */
function InvestmentsWidgetChart({ showSkeletons }: { showSkeletons: boolean }) {
  const colors = useColors();
  const { data } = useEquityPortfolioChartEndpointResult('LAST_DAY');
  const current = useEquityCurrentResult();
  const accountValue = useCashTotal() ?? 0;
  const isOld = useFiguresAreOldSince() !== undefined;
  const past = data?.snapshots.map(({ result }) => result) ?? [];
  const values = current === undefined ? past : [...past, current];
  const result = getPerformanceChartResult(current === undefined ? undefined : { result: current }, undefined, past[0]);
  const color = isOld ? colors.altIcon : colors[getPerformanceChartResultColor(result)];
  return (
    <CoreView flex={1} alignSelf="stretch" minHeight={30}>
      {!showSkeletons && past.length > 0 && <InvestmentsValueLine values={values} leastRange={accountValue * LEAST_RANGE} color={color} />}
    </CoreView>
  );
}

type Props = Omit<CoreViewProps, 'onPress' | 'children'> & { forceLoading?: boolean };

/** What the account's holdings are worth, and the way to what they are. */
export const InvestmentsWidget = (props: Props) => (
  <Content {...props} value={useEquityPortfolioValue()} focused={useIsFocusedWithDeferredUnfocus(true)} />
);

type ContentProps = Props & { value: number | undefined; focused: boolean };

const Content = withShouldUpdateOnlyWhileFocused(function InvestmentsWidgetContent({
  forceLoading = false,
  value,
  focused: _focused,
  ...props
}: ContentProps) {
  const translate = useTradingTypeOrDealerSpecificTranslate();
  const format = useAccountCurrencyFormatterWithBgnEurConversion('precision-2');
  const openTrade = useOpenAssetTradeWithSearch();
  const hasFailed = useAccountTradingDataFailedWithNoData() && value === undefined;
  const isLoading = useAccountTradingDataIsLoading();
  const open = async () => {
    // The investments' value may be there before the list of them is.
    const hasList = getHasAccountTradingData() || (await followPress(() => fetchAccountTradingData().then(getHasAccountTradingData)));
    if (hasList === undefined) return;
    if (!hasList) return showSomethingWentWrongAlert();
    // Without the catalogue nobody knows yet what they are of.
    const count = getHasInstruments() ? getPortfolioAllocationsCount(getInstrumentsByTicker()) : getPositionsTickers().length;
    if (count > 0) {
      return void equityPortfolioAllocationScreen.open({ sourceUI }, { strategy: 'modal' });
    }
    // Cash that waits in a pie is of no instrument yet.
    if (value) return openPortfolioTab();
    openTrade?.({ sourceUI });
  };
  return (
    <Widget.KeyValueTile
      {...props}
      title={translate('UIControls.investments') ?? ''}
      description={value === undefined ? '' : format(value)}
      loading={forceLoading || (value === undefined && (!hasFailed || isLoading))}
      failed={hasFailed && !isLoading}
      onRetry={() => fetchAccountTradingData()}
      AdditionalContent={InvestmentsWidgetChart}
      alignAdditionalContent="bottom"
      onPress={open}
      testID="investments-tile-widget"
    />
  );
});
