/*
 * Wraps the advanced chart page and turns its message channel into a handle with typed methods.
 * The owner calls the handle, which sends a named command with one argument to the page; events
 * come back through `onMessage`. The component itself looks after the configuration: appearance,
 * trading details and texts are gathered into one object, sent when the page has loaded and again
 * when one of them changes. It has to go out before the owner hears of 'loaded', because the owner
 * may answer at once with commands of its own.
 */
import { type Ref, useEffect, useImperativeHandle, useMemo, useRef, useState } from 'react';
import { useIsAccountEligibleToTrade } from '@/core/api/interceptors';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import type { Translate } from '@/core/l10n/translate';
import { useDisplayConversionCurrency } from '@/core/l10n/useBgnEurConversion';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { useCustomerFact } from '@/core/util/customerFacts';
import {
  type AdvancedChartEvent,
  AdvancedChartEventSchema,
  type AdvancedChartHandle,
  type ChartCustomerTradingInfo,
  type ChartTradeTexts,
} from '../chartProtocol';
import { ChartPage, type ChartPageHandle } from '../instrument-chart/ChartPage';
import { useChartAppearance } from '../webChartAppearance';

/** Nothing in an account that trades nothing. */
export function useChartCustomerTradingInfo(): ChartCustomerTradingInfo | undefined {
  const isEligible = useIsAccountEligibleToTrade();
  const accountId = useCustomerFact('accountId') ?? 0;
  const accountCurrency = useCustomerFact('currencyCode') ?? '';
  // A conversion currency, where there is one, takes the place of the account's; the code and the
  // sign given to the page both follow it.
  const currency = useDisplayConversionCurrency() ?? accountCurrency;
  const languageCode = useTranslationLanguageCode();
  // The same object is kept while its parts are the same. It belongs to the configuration below,
  // and a new one would make that be sent to the page again.
  return useMemo(() => {
    // The sign is found by formatting zero without decimals and taking the digit out: '€0' leaves
    // '€', while '0 €' leaves the space before the sign too. Decimals would spoil it, as only the
    // first zero is replaced: '€0.00' would leave '€.00'.
    const format = NumberFormatters.localised.currency['const-precision'](languageCode, currency, 0);
    return isEligible
      ? { accountId, currency, currencySign: format(0).replace('0', ''), supportsPositionModificationFromChart: false }
      : undefined;
  }, [isEligible, accountId, currency, languageCode]);
}

/** The page fills them in. */
const placeholders = { price: '{price}', name: '{name}', position: '{position}' };

/**
 * Each placeholder is filled with its own name in braces, so a translated sentence still holds
 * '{price}' where its language wants it, and the page can put in a new price without asking for
 * the text again.
 */
export const getLocalisedTexts = (translate: Translate): ChartTradeTexts => ({
  buy: translate('BuySellView.buy'),
  sell: translate('BuySellView.sell'),
  createPriceAlert: translate('advanced-chart.trade.create-price-alert.with-placeholders', placeholders),
  marketBuyText: translate('advanced-chart.trade.market-buy.with-placeholders', placeholders),
  marketSellText: translate('advanced-chart.trade.market-sell.with-placeholders', placeholders),
  limitBuyText: translate('advanced-chart.trade.limit-buy.with-placeholders', placeholders),
  limitSellText: translate('advanced-chart.trade.limit-sell.with-placeholders', placeholders),
  stopBuyText: translate('advanced-chart.trade.stop-buy.with-placeholders', placeholders),
  stopSellText: translate('advanced-chart.trade.stop-sell.with-placeholders', placeholders),
  edit: translate('UIControls.edit'),
  cancel: translate('UIControls.cancel'),
});

/** What the page's own tools are called. */
const getToolTexts = (translate: Translate): Record<string, string> => ({
  interval: translate('instrument.chart.periods.title'),
  '1D': translate('chart.interval.day'),
  '1W': translate('chart.interval.week'),
  '1M': translate('chart.interval.month'),
  indicators: translate('advanced-chart.tool.indicators'),
  candles: translate('chart.CandleStick.title'),
  line: translate('chart.AreaChart.title'),
  segment: translate('advanced-chart.tool.segment'),
  horizontalStraightLine: translate('advanced-chart.tool.horizontal-line'),
  fibonacciLine: translate('advanced-chart.tool.fibonacci'),
  priceChannelLine: translate('advanced-chart.tool.channel'),
  brush: translate('advanced-chart.tool.brush'),
  removeDrawings: translate('advanced-chart.tool.remove-drawings'),
  removeDrawing: translate('advanced-chart.tool.remove-drawing'),
  removeAllDrawings: translate('advanced-chart.tool.remove-all-drawings'),
  stopLossAt: translate('advanced-chart.trade.stop-loss.with-placeholders', placeholders),
  takeProfitAt: translate('advanced-chart.trade.take-profit.with-placeholders', placeholders),
  templates: translate('advanced-chart.tool.templates'),
  saveTemplate: translate('advanced-chart.tool.save-template'),
  priceAlert: translate('price-alert.chart.line'),
  takeProfit: translate('cfd-trade.take-profit'),
  stopLoss: translate('cfd-trade.stop-loss'),
  closePosition: translate('home.table.close-position'),
  cancelOrder: translate('home.table.cancel-order'),
  editPriceAlert: translate('price-alert.edit'),
  removePriceAlert: translate('price-alert.remove'),
  saveIndicators: translate('advanced-chart.tool.save-indicators'),
  deleteTemplate: translate('advanced-chart.tool.delete-template'),
  drawings: translate('advanced-chart.tool.drawings'),
  missing: translate('UIControls.missingData'),
  noPrices: translate('advanced-chart.no-prices'),
  templateFailed: translate('social.error.unknown'),
});

type Props = {
  ref?: Ref<AdvancedChartHandle>;
  onMessage: (event: AdvancedChartEvent) => void;
  onError: () => void;
};

/** Also "loaded" comes to `onMessage`: then the page knows nothing yet of what it shows. */
export function AdvancedModeChart({ ref, onMessage, onError }: Props) {
  const page = useRef<ChartPageHandle>(null);
  // A count and not a flag: when the page loads anew, a flag would already be true and the effect
  // below wouldn't run again.
  const [loads, setLoads] = useState(0);
  const appearance = useChartAppearance();
  const translate = useTranslate();
  const tradingInfo = useChartCustomerTradingInfo();
  // The tool texts are spread last, so a key in both lists would take theirs; as they stand, the
  // two share none. With `translate` as a dependency, a new translate function makes new texts.
  const configuration = useMemo(
    () => ({ ...appearance, tradingInfo, texts: { ...getLocalisedTexts(translate), ...getToolTexts(translate) } }),
    [appearance, tradingInfo, translate],
  );
  // Covers later changes of appearance, texts or trading details. It holds back while `loads` is
  // 0, as no page has yet said that it is there to take them.
  useEffect(() => {
    if (loads > 0) page.current?.send('configureAdvanced', configuration);
  }, [loads, configuration]);

  // `send` looks up `page.current` at each call, so the handle needs no dependencies and stays the
  // same when the page is replaced. While no page is mounted a command is dropped without a word;
  // nothing is queued here.
  useImperativeHandle(ref, (): AdvancedChartHandle => {
    const send: ChartPageHandle['send'] = (name, argument) => page.current?.send(name, argument);
    return {
      setBars: (ticker, resolution, direction, bars, quote, hasReachedEnd) =>
        send('setBars', { ticker, resolution, direction, bars, quote, hasReachedEnd }),
      // Each command carries one argument, so one that has nothing to say sends null.
      reloadBars: () => send('reloadBars', null),
      updateBar: (bar) => send('updateBar', bar),
      setInstrument: (ticker, info) => send('setInstrument', { ticker, info }),
      setPositions: (positions) => send('setPositions', positions),
      setPriceAlerts: (alerts) => send('setPriceAlerts', alerts),
      setTemplates: (type, result) => send('setTemplates', { type, result }),
      setTemplateSaveResult: (type, result) => send('setTemplateSaveResult', { type, result }),
      setTemplateDeleteResult: (type, result) => send('setTemplateDeleteResult', { type, result }),
      onOrderDialogClosed: (success) => send('onOrderDialogClosed', { success }),
      // Ticker and direction are picked out of the third argument; whatever else it holds isn't
      // sent.
      loadLayoutConfig: (layout, tabId, { ticker, direction }) => send('loadLayoutConfig', { layout, tabId, ticker, direction }),
      createNewLayout: (ticker, direction, tabId) => send('createNewLayout', { ticker, direction, tabId }),
    };
  }, []);

  const handleMessage = (event: AdvancedChartEvent) => {
    if (event.type === 'loaded') {
      // Sent right here and not left to the effect, which runs only after the next render, when
      // `onMessage` below has already told the owner. The new count then sets off the effect, and
      // the page gets the configuration once more.
      page.current?.send('configureAdvanced', configuration);
      setLoads((count) => count + 1);
    }
    onMessage(event);
  };
  return <ChartPage ref={page} messages={AdvancedChartEventSchema} onMessage={handleMessage} onError={onError} />;
}
