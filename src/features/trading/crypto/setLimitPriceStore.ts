import type { EquityOrderTimeValidity } from '@/core/schemas/pendingOrders';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { round } from '@/core/util/rounding';
import { createAccountStore, createReader } from '@/core/util/stores';

type LimitPrice = {
  /** In the instrument's currency. */
  price?: number;
  /** The same as a fraction away from the base price: 0.05 is 5 % above it. */
  percent?: number;
  /** The current price. */
  basePrice?: number;
  /** Whether the percentage is entered; the other one follows the market. */
  isPercentSelected: boolean;
  timeValidity: EquityOrderTimeValidity;
  isInputEmpty: boolean;
  instrumentPricePrecision: number;
  direction: TradingDirection;
  /** From then on it stays as it was pressed. */
  isSaving?: true;
};

/** What a first limit waits for: a price that is better than the current one. */
const INITIAL_DISTANCE = 0.05;
/** Of the percentage that a price comes to. */
const FRACTION_DECIMALS = 6;

export const calculateLimitPercent = ({ price, basePrice }: LimitPrice): number | undefined =>
  price === undefined || !basePrice ? undefined : round(price / basePrice - 1, FRACTION_DECIMALS);

export const calculateLimitPrice = ({ percent, basePrice, instrumentPricePrecision }: LimitPrice): number | undefined =>
  percent === undefined || basePrice === undefined ? undefined : round(basePrice * (1 + percent), instrumentPricePrecision);

const withPrice = (state: LimitPrice, entered: number | undefined): LimitPrice => {
  const next = { ...state, price: entered && round(entered, state.instrumentPricePrecision) };
  return { ...next, percent: calculateLimitPercent(next) };
};
const withPercent = (state: LimitPrice, percent: number | undefined): LimitPrice => {
  const next = { ...state, percent };
  return { ...next, price: calculateLimitPrice(next) };
};

/** Of the screen on which a limit is set; nothing while it is closed. */
export const useSetLimitPriceStore = createAccountStore<{ screenState?: LimitPrice }>(() => ({}));

export const initSetLimitPrice = (screenState: LimitPrice): void => useSetLimitPriceStore.setState({ screenState });
export const resetSetLimitPrice = (): void => useSetLimitPriceStore.setState({ screenState: undefined });

const setter =
  <Value>(change: (state: LimitPrice, value: Value) => LimitPrice) =>
  (value: Value): void => {
    const { screenState } = useSetLimitPriceStore.getState();
    if (screenState && !screenState.isSaving) useSetLimitPriceStore.setState({ screenState: change(screenState, value) });
  };

export const setIsLimitSaving = setter((state, isSaving: true) => ({ ...state, isSaving }));
export const setLimitPrice = setter(withPrice);
export const setLimitPercent = setter(withPercent);
export const setLimitTimeValidity = setter((state, timeValidity: EquityOrderTimeValidity) => ({ ...state, timeValidity }));
export const setIsLimitInputEmpty = setter((state, isInputEmpty: boolean) => ({ ...state, isInputEmpty }));
export const setIsLimitPercentSelected = setter((state, isPercentSelected: boolean) => {
  if (state.basePrice === undefined) return { ...state, isPercentSelected };
  const price = !isPercentSelected && state.price === undefined ? state.basePrice : Math.max(0, state.price ?? 0);
  return { ...(price === state.price ? state : withPrice(state, price)), isPercentSelected };
});

/** What the customer enters never changes under them; the other measure follows the market. */
export const updateLimitBasePrice = setter((state, basePrice: number): LimitPrice => {
  const next = { ...state, basePrice };
  if (state.price === undefined && state.basePrice === undefined) {
    return withPercent(next, state.percent ?? (state.direction === 'buy' ? -INITIAL_DISTANCE : INITIAL_DISTANCE));
  }
  return state.isPercentSelected && state.basePrice !== undefined ? withPercent(next, state.percent) : withPrice(next, state.price);
});

const read = createReader(useSetLimitPriceStore);
export const [getLimitPriceState, useLimitPriceState] = read(({ screenState }) => screenState);

/** The key of why nothing can wait for that price. */
export function getLimitPriceProblem({ price, percent }: Pick<LimitPrice, 'price' | 'percent'>): string | undefined {
  if (!price || price < 0) return 'trade.missing.limit-price';
  if (percent === undefined) return 'crypto.trade.target-price.no-current';
  if (percent === 0) return 'crypto.trade.target-price.is-current';
  return percent > 10 ? 'crypto.trade.target-price.too-far' : undefined;
}

/** Below nothing, or where the market is already, nothing can be waited for. */
export const isLimitPriceValid = ({ price, percent }: Pick<LimitPrice, 'price' | 'percent'>): boolean =>
  price !== undefined && percent !== undefined && price > 0 && percent !== 0 && percent <= 10 && percent > -1;
