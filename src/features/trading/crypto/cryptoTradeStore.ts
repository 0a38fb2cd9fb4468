import { createAccountStore, createReader } from '@/core/util/stores';
import { type Instrument } from '@/features/instruments/instrument';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useGetCryptoQuantityOrderLimits, useGetCryptoValueOrderLimits } from '../cryptoOrderEndpoints';
import {
  type CryptoLimits,
  type CryptoTicket,
  applyReview,
  changeMeasure,
  dropTargetPrice,
  enterEverything,
  enterQuantity,
  enterValue,
  getLimitsRequest,
  getTargetPrice,
} from './cryptoTicket';

/** The open ticket of a crypto account. From the review on the order itself lies in the order's own slice. */
export const useCryptoTradeStore = createAccountStore<{ screenState?: CryptoTicket }>(() => ({}));

export const initCryptoTradeStore = (screenState: CryptoTicket): void => useCryptoTradeStore.setState({ screenState });
export const resetCryptoTradeState = (): void => useCryptoTradeStore.setState({ screenState: undefined });

/** Late answers don't open a closed ticket again. */
export function changeCryptoTicket(change: (ticket: CryptoTicket) => CryptoTicket): void {
  const { screenState } = useCryptoTradeStore.getState();
  if (screenState) useCryptoTradeStore.setState({ screenState: change(screenState) });
}

const setter =
  <Args extends unknown[]>(change: (ticket: CryptoTicket, ...args: Args) => CryptoTicket) =>
  (...args: Args): void =>
    changeCryptoTicket((ticket) => change(ticket, ...args));

export const setCryptoTradeValue = setter(enterValue);
export const setCryptoTradeQuantity = setter(enterQuantity);
export const setCryptoTradeEverything = setter(enterEverything);
export const setCryptoTradeIsValueOrder = setter((ticket, isValueOrder: boolean) =>
  changeMeasure(ticket, isValueOrder, getCryptoTradeLimits()),
);
export const setCryptoTradeToMarketOrder = setter(dropTargetPrice);
export const setCryptoTradeNewUnitPrice = setter(applyReview);

const read = createReader(useCryptoTradeStore);
const readTicket = <Value>(select: (ticket: CryptoTicket) => Value) => read(({ screenState }) => screenState && select(screenState));

export const [getCryptoTradeScreenState] = readTicket((ticket) => ticket);
export const [, useCryptoTradeTicker] = readTicket(({ ticker }) => ticker);
export const [, useCryptoTradeDirection] = readTicket(({ direction }) => direction);
export const [, useCryptoTradeOrderType] = readTicket(({ orderType }) => orderType);
export const [, useCryptoTradeOrderCurrency] = readTicket(({ orderCurrency }) => orderCurrency);
export const [, useCryptoTradeIsValueOrder] = readTicket(({ isValueOrder }) => isValueOrder);
export const [, useCryptoTradeValue] = readTicket(({ value }) => value);
export const [, useCryptoTradeQuantity] = readTicket(({ quantity }) => quantity);
export const [, useCryptoTradeIsEverything] = readTicket(({ isEverything }) => isEverything);
export const [, useCryptoTradeTargetPrice] = readTicket(getTargetPrice);

/** Of the open ticket. */
export const useCryptoTradeInstrument = (): Instrument | undefined => useInstrument(useCryptoTradeTicker()) ?? undefined;

/** As far as they are known. */
export function getCryptoTradeLimits(): CryptoLimits {
  const ticket = getCryptoTradeScreenState();
  if (!ticket) return {};
  const payload = { body: getLimitsRequest(ticket) };
  return { quantity: useGetCryptoQuantityOrderLimits.getData(payload), value: useGetCryptoValueOrderLimits.getData(payload) };
}
