import { z } from 'zod';
import type { ChartType } from '@/features/instruments/candles';

// What the app and its chart page say to each other. The page imports the types alone, so that it stays small.

/** The page draws in the app's own colours; the name tells light from dark. */
export type WebChartTheme = 'aurora' | 'eclipse' | 'navy';
export type ChartColors = Record<
  | 'background'
  | 'surface'
  | 'text'
  | 'weakText'
  | 'stroke'
  | 'strongStroke'
  | 'icon'
  | 'brand'
  | 'onBrand'
  | 'highlight'
  | 'positive'
  | 'negative'
  | 'inverted'
  | 'onInverted'
  | 'skeleton',
  string
>;
export type ChartAppearance = { theme: WebChartTheme; colors: ChartColors; languageCode: string; fontScale: number };

/** In seconds, and shifted to the clock that the chart shows: the page draws UTC. */
export type PageCandle = { time: number; open?: number; high?: number; low?: number; close: number; volume?: number; second?: number };

export type InstrumentChartPosition = {
  id: string;
  options: { price: number; color: string; textColor: string; text: string; /** 0 is solid, 3 dashed. */ lineStyle: number };
};

// The candle chart and the value chart

export type ChartConfig = ChartAppearance & {
  chartType: ChartType;
  /** The band above the plot in which the date stands while a finger is on the chart. */
  headerHeight: number;
  /** Without a connection: the values are no longer the present ones. */
  isOld: boolean;
};

export type ChartUpdate = { candle: PageCandle } & Pick<ChartData, 'positions' | 'precision' | 'reference'>;

export type ChartData = {
  /** Oldest first. */
  candles: readonly PageCandle[];
  visibleRange: { from: number; to: number } | null;
  dateTimeFormatOptions: Intl.DateTimeFormatOptions;
  positions: readonly InstrumentChartPosition[];
  precision: number;
  /** "volume" shortens thousands and millions. */
  newPriceFormatType: 'custom' | 'volume';
  customPriceFormatterProps: { languageCode: string; options: { minimumFractionDigits: number; maximumFractionDigits: number } };
  resetScroll: boolean;
  /** There are no older ones to ask for. */
  hasReachedEnd: boolean;
  /** The price from which the change is counted; the first one in view without it. */
  reference?: number;
  /** Money came or went within the time that is shown: the line says nothing of gain or loss. */
  hasMoneyMoved?: boolean;
};

/** A point of the interval chart. */
export type IntervalPoint = { time: string; investment: number; ppl: number };

export type LightweightChartCalls = {
  configure: ChartConfig;
  setData: ChartData;
  update: ChartUpdate;
};
export type IntervalChartCalls = {
  configureInterval: ChartAppearance;
  setPoints: { points: readonly IntervalPoint[]; dateTimeFormatOptions: Intl.DateTimeFormatOptions };
};

const error = z.object({ type: z.literal('error'), data: z.looseObject({}) });
const loaded = z.object({ type: z.literal('loaded') });

export const LightweightChartEventSchema = z.discriminatedUnion('type', [
  error,
  loaded,
  /** What `setData` has brought can be seen. */
  z.object({ type: z.literal('drawn') }),
  /** Where the view lies, seen from the latest candles. */
  z.object({ type: z.literal('scrollStateChanged'), data: z.enum(['left', 'right', 'not-scrolled']) }),
  z.object({ type: z.literal('priceScaleWidthChanged'), data: z.number() }),
  z.object({ type: z.literal('crosshairVisibleChanged'), data: z.boolean() }),
  /** The index of the candle under the finger. */
  z.object({ type: z.literal('candleSelected'), data: z.union([z.number().int(), z.literal('none'), z.null()]) }),
  /** How many candles the page has. */
  z.object({ type: z.literal('loadMoreChartData'), data: z.number() }),
]);
export type LightweightChartEvent = z.infer<typeof LightweightChartEventSchema>;
export type ChartScrollState = Extract<LightweightChartEvent, { type: 'scrollStateChanged' }>['data'];

export const EquityPortfolioChartEventSchema = z.discriminatedUnion('type', [
  error,
  loaded,
  z.object({
    type: z.literal('selectionChange'),
    data: z
      .union([z.object({ investment: z.number(), ppl: z.number(), time: z.string() }), z.object({ time: z.null() })])
      .transform((selection) => (selection.time === null ? undefined : selection)),
  }),
  /** A point is held: the screen around the chart leaves the finger to it. */
  z.object({ type: z.literal('shouldHandleSelectionEvents'), data: z.boolean() }),
]);
export type EquityPortfolioChartEvent = z.infer<typeof EquityPortfolioChartEventSchema>;

// The advanced chart

export const AdvancedChartPriceDirectionSchema = z.enum(['buy', 'sell']);
export type AdvancedChartPriceDirection = z.infer<typeof AdvancedChartPriceDirectionSchema>;

/** A document of the page's own: the app stores and returns it unread. */
export const AdvancedChartLayoutSchema = z.unknown();

export const AdvancedChartTemplateTypeSchema = z.enum(['DRAWING', 'INDICATORS']);
export type AdvancedChartTemplateType = z.infer<typeof AdvancedChartTemplateTypeSchema>;
export type AdvancedChartTemplate = { name: string; content: string };

/** `time` is in milliseconds. */
export type TradingViewBar = { time: number; open: number; high: number; low: number; close: number; volume?: number };
export type AdvancedChartQuote = { ask?: number; bid?: number; spread?: number };

export type AdvancedChartInstrumentInfo = {
  full_name: string;
  name: string;
  ticker: string;
  description: string;
  quantityPrecision: number | undefined;
  exchange: string;
  listed_exchange: '-';
  session: '24x7';
  has_intraday: true;
  has_weekly_and_monthly: true;
  format: 'price';
  minmov: 1;
  pricescale: number;
  tradable: boolean;
  tradingType: 'CFD' | 'CRYPTO' | 'EQ';
};

export type InstrumentChartPositionLineInfo = {
  id: string;
  pl: number;
  qty: number;
  avgPrice: number;
  side: 1 | -1;
  symbol: string;
  fullName: string;
  hasSellableQuantity: boolean;
  takeProfit?: number;
  stopLoss?: number;
  tpSlAdjustmentFactors?: { profit: number; loss: number };
};

export type AdvancedChartPosition = InstrumentChartPositionLineInfo & {
  /** "12.5 shares", or "Buy 0.5" for one of several. */
  name: string;
  result: string;
};

export type AdvancedChartPriceAlerts = Record<
  string,
  { id: string; targetPrice: number; direction: AdvancedChartPriceDirection | null; note: string | null }[]
>;

export type ChartCustomerTradingInfo = {
  accountId: number;
  currency: string;
  currencySign: string;
  supportsPositionModificationFromChart: boolean;
};

type TradeText =
  | 'buy'
  | 'sell'
  | 'createPriceAlert'
  | 'marketBuyText'
  | 'marketSellText'
  | 'limitBuyText'
  | 'limitSellText'
  | 'stopBuyText'
  | 'stopSellText'
  | 'edit'
  | 'cancel';
export type ChartTradeTexts = Record<TradeText, string>;

export type ChartResult<Data> = { ok: true; data: Data } | { ok: false; error: { name: string; message: '' } };
export type ChartInstrument = { ticker: string; direction: AdvancedChartPriceDirection };

export type AdvancedChartCalls = {
  configureAdvanced: ChartAppearance & {
    texts: ChartTradeTexts & Record<string, string>;
    tradingInfo: ChartCustomerTradingInfo | undefined;
  };
  /** `tabId` comes back with each change of the layout. */
  loadLayoutConfig: { tabId: string; layout: unknown } & ChartInstrument;
  createNewLayout: { tabId: string } & ChartInstrument;
  setInstrument: { ticker: string; info: AdvancedChartInstrumentInfo | null };
  setBars: {
    ticker: string;
    resolution: string;
    direction: AdvancedChartPriceDirection;
    bars: readonly TradingViewBar[];
    quote: AdvancedChartQuote;
    hasReachedEnd: boolean;
  };
  /** Some are missing. */
  reloadBars: null;
  /** The running bar. */
  updateBar: { ticker: string; resolution: string; direction: AdvancedChartPriceDirection; bar: TradingViewBar; quote: AdvancedChartQuote };
  setPositions: readonly AdvancedChartPosition[];
  setPriceAlerts: AdvancedChartPriceAlerts;
  setTemplates: { type: AdvancedChartTemplateType; result: ChartResult<readonly AdvancedChartTemplate[]> };
  setTemplateSaveResult: { type: AdvancedChartTemplateType; result: ChartResult<{ name: string }> };
  setTemplateDeleteResult: { type: AdvancedChartTemplateType; result: ChartResult<{ name: string }> };
  onOrderDialogClosed: { success: boolean };
};

/** What handlers answer with. */
export type AdvancedChartHandle = {
  setBars: (
    ticker: string,
    resolution: string,
    direction: AdvancedChartPriceDirection,
    bars: readonly TradingViewBar[],
    quote: AdvancedChartQuote,
    hasReachedEnd: boolean,
  ) => void;
  reloadBars: () => void;
  updateBar: (bar: AdvancedChartCalls['updateBar']) => void;
  setInstrument: (ticker: string, info: AdvancedChartInstrumentInfo | null) => void;
  setPositions: (positions: readonly AdvancedChartPosition[]) => void;
  setPriceAlerts: (alerts: AdvancedChartPriceAlerts) => void;
  setTemplates: (type: AdvancedChartTemplateType, result: ChartResult<readonly AdvancedChartTemplate[]>) => void;
  setTemplateSaveResult: (type: AdvancedChartTemplateType, result: ChartResult<{ name: string }>) => void;
  setTemplateDeleteResult: (type: AdvancedChartTemplateType, result: ChartResult<{ name: string }>) => void;
  onOrderDialogClosed: (success: boolean) => void;
  loadLayoutConfig: (layout: unknown, tabId: string, instrument: ChartInstrument) => void;
  createNewLayout: (ticker: string, direction: AdvancedChartPriceDirection, tabId: string) => void;
};
/** Read when an answer is ready: a chart that is gone gets none. */
export type AdvancedChartRef = { readonly current: AdvancedChartHandle | null };

const event = <Type extends string, Shape extends z.ZodRawShape>(type: Type, shape: Shape) =>
  z.object({ type: z.literal(type), data: z.object(shape) });

const ticker = z.string();
const price = z.number().positive();
const maybePrice = price.nullish();
const atPrice = { ticker, initialPrice: price };
const cfdOrder = { ...atPrice, preselectedQuantity: z.number().nullish(), takeProfitPrice: maybePrice, stopLossPrice: maybePrice };
const market = { ticker, direction: AdvancedChartPriceDirectionSchema };
const template = { name: z.string().min(1), type: AdvancedChartTemplateTypeSchema };

export const AdvancedChartEventSchema = z.discriminatedUnion('type', [
  error,
  loaded,
  /** Also for drawings and indicators: all that the tab shows when it is opened again. */
  event('layoutChanged', { tabId: z.string(), layout: AdvancedChartLayoutSchema }),
  event('candlesRequested', {
    ticker,
    resolution: z.coerce.string(),
    direction: AdvancedChartPriceDirectionSchema,
    /** In seconds. */
    to: z.number(),
    count: z.number(),
    firstDataRequest: z.boolean(),
  }),
  event('instrumentRequested', { ticker }),
  event('getTemplates', { type: AdvancedChartTemplateTypeSchema }),
  event('saveTemplate', { ...template, content: z.string() }),
  event('deleteTemplate', template),
  event('cancelOrder', { positionId: z.string(), type: z.enum(['take-profit', 'stop-loss']) }),
  // Without the word on whether to ask first, nothing is closed or bought.
  event('closePosition', { positionId: z.string(), needsConfirmation: z.boolean() }),
  event('createCfdLimitStopBuyOrder', cfdOrder),
  event('createCfdLimitStopSellOrder', cfdOrder),
  event('createCfdMarketOrder', {
    ...market,
    needsConfirmation: z.boolean(),
    quantity: z.number().positive().nullable(),
    sourceUI: z.string().optional(),
  }),
  event('createCryptoLimitBuyOrder', atPrice),
  event('createCryptoLimitSellOrder', atPrice),
  event('createCryptoMarketOrder', market),
  event('createEquityLimitBuyOrder', atPrice),
  event('createEquityLimitSellOrder', atPrice),
  event('createEquityStopBuyOrder', atPrice),
  event('createEquityStopSellOrder', atPrice),
  event('createEquityMarketOrder', market),
  event('showTradeDialog', { ticker, positionId: z.string(), takeProfitPrice: maybePrice, stopLossPrice: maybePrice }),
  event('updateAssociatedOrders', { positionId: z.string(), takeProfitPrice: maybePrice, stopLossPrice: maybePrice }),
  event('createPriceAlert', { ticker, targetPrice: price.nullable(), direction: AdvancedChartPriceDirectionSchema.nullable() }),
  event('editPriceAlert', { id: z.string() }),
  event('cancelPriceAlert', { id: z.string() }),
  event('changePriceAlertTargetPrice', { id: z.string(), targetPrice: price }),
]);
export type AdvancedChartEvent = z.infer<typeof AdvancedChartEventSchema>;
export type AdvancedChartMessage<Type extends AdvancedChartEvent['type']> = Extract<AdvancedChartEvent, { type: Type }>;

export type ChartPageCalls = LightweightChartCalls & IntervalChartCalls & AdvancedChartCalls;
export type ChartPageEvent = z.input<
  typeof LightweightChartEventSchema | typeof EquityPortfolioChartEventSchema | typeof AdvancedChartEventSchema
>;
