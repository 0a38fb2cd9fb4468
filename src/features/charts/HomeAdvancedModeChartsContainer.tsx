import { replaceEqualDeep } from '@tanstack/query-core';
import { useEffect, useMemo, useRef, useState } from 'react';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { useGroup } from '@/core/centralStore/useGroup';
import { useAccountCurrencyFormatterWithBgnEurConversion, useDisplayConversionCurrency } from '@/core/l10n/useBgnEurConversion';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useFocusEffect } from '@/core/layout/screenFocus';
import { useJoinPositionsRoom } from '@/core/socket/portfolioRooms';
import { getUsesExtendedQuotesRoom, usePricesAreOldSince } from '@/core/socket/quotes';
import { CoreView, fillParent } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { Skeleton } from '@/core/ui/Skeleton';
import { last } from '@/core/util/collections';
import { useCustomerFact } from '@/core/util/customerFacts';
import { useEventCallback, useValueDidUpdate } from '@/core/util/hooks';
import { ServerTime } from '@/core/util/serverTime';
import { ChartPeriodNumerical } from '@/features/instruments/candles';
import type { Instrument } from '@/features/instruments/instrument';
import { useInstrumentCategoryBasedQuantityFormatter, useInstrumentQuantityFormatter } from '@/features/instruments/instrumentFormatters';
import { getInstrumentsGroupInitialState, instrumentsSlice } from '@/features/instruments/instrumentsSlice';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useIsInstrumentEligibleForExtendedHoursPrices } from '@/features/instruments/marketStatus';
import { usePositionsForInstrument } from '@/store/account/positions';
import {
  PeriodByTradingViewResolution,
  getAdvancedChartInstrumentInfoFromTicker,
  getAdvancedChartQuote,
  mapCandleToTradingViewBar,
  onCandlesRequested,
  selectOhlcCandlesByPeriod,
} from './advanced/advancedChartFeed';
import { AdvancedChartTabs } from './advanced/AdvancedChartTabBar';
import { AdvancedModeChart } from './advanced/AdvancedModeChart';
import { ChartTradeBox } from './advanced/ChartTradeBox';
import { saveAdvancedChartLayout, useGetAdvancedChartLayout, useGetAdvancedChartTabs, writeAdvancedChartTabs } from './advancedChartTabs';
import { onDeleteTemplate, onGetTemplates, onSaveTemplate } from './advancedChartTemplates';
import { onCancelOrder, onClosePosition, onShowTradeDialog, onUpdateAssociatedOrders, openTicketFromChart } from './advancedChartTrading';
import { getChartPriceAlerts } from './chartPriceAlerts';
import type {
  AdvancedChartCalls,
  AdvancedChartEvent,
  AdvancedChartHandle,
  AdvancedChartPosition,
  AdvancedChartPriceAlerts,
  AdvancedChartRef,
} from './chartProtocol';
import { CandleUpdater } from './instrument-chart/CandleUpdater';
import { getInstrumentChartPositionLineInfos } from './instrument-chart/instrumentChartPositions';
import { useShouldHideTradingButtonsForInstrument } from './shouldHideTradingButtons';

type Series = Pick<AdvancedChartCalls['updateBar'], 'ticker' | 'resolution' | 'direction'>;
type Root = Parameters<typeof selectOhlcCandlesByPeriod>[0];

/** The customer's charts, one tab each, and the chart of the tab on display. */
export function HomeAdvancedModeChartsContainer() {
  const chart = useRef<AdvancedChartHandle>(null);
  const [loads, setLoads] = useState(0);
  const [hasFailed, setHasFailed] = useState(false);
  const [series, setSeries] = useState<Series>();
  const { data, error, isLoading, refresh } = useGetAdvancedChartTabs({});
  const tab = data?.tabs.find(({ id }) => id === data.selectedTabId) ?? data?.tabs[0];
  const layoutAnswer = useGetAdvancedChartLayout(tab ? { path: { tabId: tab.id } } : null);
  const isLayoutKnown = layoutAnswer.data !== null;

  const layout = layoutAnswer.data?.layout;
  /** As the page has it: what it changes itself doesn't come back to it. */
  const shownLayout = useRef<unknown>(undefined);
  const showTab = useEventCallback(() => {
    const [instrument] = tab?.instruments ?? [];
    if (!tab || !instrument || !isLayoutKnown || loads === 0) return;
    shownLayout.current = layout;
    if (layout) chart.current?.loadLayoutConfig(layout, tab.id, instrument);
    else chart.current?.createNewLayout(instrument.ticker, instrument.direction, tab.id);
  });
  useEffect(showTab, [showTab, tab?.id, isLayoutKnown, loads]);
  // Changed in another tab of the browser, or on another device: the page would save its old one over it.
  useEffect(() => {
    if (replaceEqualDeep(shownLayout.current, layout) !== shownLayout.current) showTab();
  }, [showTab, layout]);
  useEffect(() => () => void writeAdvancedChartTabs(), []);

  const instrument = useInstrument(tab?.instruments[0]?.ticker);
  const isTradable = !useShouldHideTradingButtonsForInstrument(instrument);
  // Its record may come late, and what is held decides whether it can be traded.
  useEffect(() => {
    if (loads === 0 || !instrument) return;
    const { ticker } = instrument;
    void getAdvancedChartInstrumentInfoFromTicker(ticker).then((info) => chart.current?.setInstrument(ticker, info));
  }, [loads, instrument, isTradable]);

  useJoinPositionsRoom(instrument ? [instrument.ticker] : null);
  const positions = useAdvancedChartPositions(instrument);
  useEffect(() => {
    if (loads > 0) chart.current?.setPositions(positions);
  }, [loads, positions]);

  // What happened during an outage is missing between the last bar and the next quote.
  useValueDidUpdate(usePricesAreOldSince() !== undefined, (isOld) => isOld || chart.current?.reloadBars());

  const showInstrument = useEventCallback(async (ticker: string) =>
    chart.current?.setInstrument(ticker, await getAdvancedChartInstrumentInfoFromTicker(ticker)),
  );
  // The catalogue may get it late: until then nothing can be ordered in the chart.
  useValueDidUpdate(useInstrument(series?.ticker), (instrument) => void (instrument && showInstrument(instrument.ticker)));

  const showPriceAlerts = useEventCallback((alerts: AdvancedChartPriceAlerts) => chart.current?.setPriceAlerts(alerts));

  const priceAlerts = getChartPriceAlerts();

  const handleMessage = (message: AdvancedChartEvent) => {
    switch (message.type) {
      case 'loaded':
        return setLoads((count) => count + 1);
      case 'error':
        return setHasFailed(true);
      case 'layoutChanged':
        if (message.data.tabId === tab?.id) shownLayout.current = message.data.layout;
        return saveAdvancedChartLayout(message.data.tabId, message.data.layout);
      case 'candlesRequested':
        setSeries(message.data);
        return onCandlesRequested(message, chart);
      case 'instrumentRequested':
        return void showInstrument(message.data.ticker);
      case 'getTemplates':
        return void onGetTemplates(message, chart);
      case 'saveTemplate':
        return void onSaveTemplate(message, chart);
      case 'deleteTemplate':
        return void onDeleteTemplate(message, chart);
      case 'cancelOrder':
        return void onCancelOrder(message, chart);
      case 'closePosition':
        return void onClosePosition(message, chart);
      case 'showTradeDialog':
        return void onShowTradeDialog(message, chart);
      case 'updateAssociatedOrders':
        return void onUpdateAssociatedOrders(message, chart);
      case 'createPriceAlert':
      case 'editPriceAlert':
      case 'cancelPriceAlert':
      case 'changePriceAlertTargetPrice':
        return void priceAlerts?.onMessage(message);
      default:
        openTicketFromChart(message, chart);
    }
  };

  const hasNoTabs = !data && !!error;
  if (hasFailed || hasNoTabs) {
    return (
      <CoreView flex={1}>
        {/* Its button is the only way out of a modal. */}
        <AdvancedChartTabs />
        <Retry isLoading={isLoading} onRetry={() => (hasNoTabs ? refresh() : setHasFailed(false))} />
      </CoreView>
    );
  }
  return (
    <CoreView flex={1}>
      <AdvancedChartTabs />
      <CoreView flex={1}>
        <AdvancedModeChart ref={chart} onMessage={handleMessage} onError={() => setHasFailed(true)} />
        {/* Until its layout is here, the page still shows the tab before. */}
        {(loads === 0 || (tab && !isLayoutKnown)) && (
          <CoreView {...fillParent} backgroundColor="mainBackground">
            {layoutAnswer.error && !isLayoutKnown ? (
              <Retry isLoading={layoutAnswer.isLoading} onRetry={() => void layoutAnswer.refresh()} />
            ) : (
              <AdvancedChartContainerSkeleton />
            )}
          </CoreView>
        )}
      </CoreView>
      <ChartTradeBox ticker={tab?.instruments[0]?.ticker} />
      {/* A page that has loaded anew knows none. */}
      {loads > 0 && priceAlerts && <priceAlerts.Listener key={loads} onPriceAlertsUpdated={showPriceAlerts} />}
      {series && <LiveBar key={series.ticker} series={series} chart={chart} />}
    </CoreView>
  );
}

export const AdvancedChartContainerSkeleton = () => (
  <Skeleton.Container {...fillParent} padding={10}>
    <Skeleton.Bone flex={1} />
  </Skeleton.Container>
);

function useAdvancedChartPositions(instrument: Instrument | undefined): readonly AdvancedChartPosition[] {
  const translate = useTranslate();
  const positions = usePositionsForInstrument(instrument?.ticker, { sorted: false });
  const tradingType = useCustomerFact('tradingType');
  const conversionCurrency = useDisplayConversionCurrency();
  const formatQuantity = useInstrumentQuantityFormatter(instrument);
  const formatHolding = useInstrumentCategoryBasedQuantityFormatter(instrument);
  const formatResult = useAccountCurrencyFormatterWithBgnEurConversion('precision-2', 'always');
  return useMemo(() => {
    const lines = tradingType ? getInstrumentChartPositionLineInfos(positions, tradingType, conversionCurrency) : [];
    return lines.map((line, index) => ({
      ...line,
      name:
        tradingType === 'CFD'
          ? `${translate(line.side > 0 ? 'BuySellView.buy' : 'BuySellView.sell')} ${formatQuantity(Math.abs(line.qty))}`
          : formatHolding(line.qty),
      result: formatResult(positions[index]!.ppl),
    }));
  }, [positions, tradingType, conversionCurrency, translate, formatQuantity, formatHolding, formatResult]);
}

/** Sends the running bar with each quote. */
function LiveBar({ series, chart }: { series: Series; chart: AdvancedChartRef }) {
  const { ticker, resolution, direction } = series;
  const period = PeriodByTradingViewResolution[resolution];
  useGroup(instrumentsSlice, ticker, getInstrumentsGroupInitialState());
  const wanted = useMemo(() => (period ? { [period]: [direction] } : {}), [period, direction]);
  const candle = useReduxState((state: Root) => {
    const held = period && selectOhlcCandlesByPeriod(state, ticker, wanted)?.[direction][period];
    return held && last(held.candles);
  });
  useEffect(() => {
    if (!candle) return;
    chart.current?.updateBar({
      ticker,
      resolution,
      direction,
      bar: mapCandleToTradingViewBar(candle),
      quote: getAdvancedChartQuote(ticker),
    });
  }, [candle, chart, ticker, resolution, direction]);

  // Whether there are bars outside the regular hours may be known late, and is the customer's to change.
  useValueDidUpdate(useIsInstrumentEligibleForExtendedHoursPrices(useInstrument(ticker)), () => chart.current?.reloadBars());
  // Quotes are followed only while the chart is in view.
  const leftAt = useRef<number>(undefined);
  useFocusEffect(() => {
    if (leftAt.current !== undefined && period) {
      const isBarMissing = ServerTime.nowInSeconds() - leftAt.current >= ChartPeriodNumerical[period];
      const options = { period, direction, chartType: 'CandleStick', count: 1, extendedHours: getUsesExtendedQuotesRoom() } as const;
      if (isBarMissing) chart.current?.reloadBars();
      // How high and low the running one has been.
      else dispatch(instrumentsSlice.actions.group.fetchCandles(ticker, options));
    }
    return () => void (leftAt.current = ServerTime.nowInSeconds());
  });
  return period ? <CandleUpdater ticker={ticker} period={period} direction={direction} /> : null;
}
