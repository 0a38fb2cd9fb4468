import { useIsTopmostLayer } from '@/core/layout/LayerHost';
import { useDebouncedValue, useValueBefore, useValueDidUpdate } from '@/core/util/hooks';
import { useDerived } from '@/core/util/stores';
import { Time } from '@/core/util/time';
import { useEquityFreeForStocks } from '@/store/account/cash';
import { useEquityPositionSellableQuantityForInstrument } from '@/store/account/positions';
import {
  useGetCryptoQuantityOrderLimits,
  useGetCryptoQuantityOrderReview,
  useGetCryptoValueOrderLimits,
  useGetCryptoValueOrderReview,
} from '../cryptoOrderEndpoints';
import { useOrderPhase } from '../place-order/orderMachine';
import { type CryptoLimits, getLimitsRequest, getOrderPayload } from './cryptoTicket';
import {
  setCryptoTradeEverything,
  useCryptoTradeDirection,
  useCryptoTradeIsEverything,
  useCryptoTradeIsValueOrder,
  useCryptoTradeStore,
  useCryptoTradeTicker,
} from './cryptoTradeStore';

const useLimitsPayload = () =>
  useDerived(useCryptoTradeStore, ({ screenState }) => (screenState ? { body: getLimitsRequest(screenState) } : null));

/** What funds and holding allow; a part of it is missing until it is known. */
export function useCryptoTradeLimits(): CryptoLimits {
  const payload = useLimitsPayload();
  return { quantity: useGetCryptoQuantityOrderLimits(payload).data, value: useGetCryptoValueOrderLimits(payload).data };
}

const TYPING_DELAY = 250;
const polling = { pollingIntervalMs: 5 * Time.SECOND };

/** Keeps limits and estimates fresh, as long as nothing covers the ticket. */
export function useCryptoTradeScreenContentPolling(): void {
  const isTopmost = useIsTopmostLayer();
  const isValueOrder = useCryptoTradeIsValueOrder();
  const limitsPayload = useLimitsPayload();
  const onTop = <Value>(isWanted: boolean | undefined, value: Value) => (isTopmost && isWanted ? value : null);
  useGetCryptoValueOrderLimits(onTop(isValueOrder, limitsPayload), polling);
  useGetCryptoQuantityOrderLimits(onTop(!isValueOrder, limitsPayload), polling);

  const info = useDebouncedValue(
    useDerived(useCryptoTradeStore, ({ screenState }) => screenState && getOrderPayload(screenState)),
    TYPING_DELAY,
  );
  useGetCryptoValueOrderReview(onTop(true, info?.type === 'value' ? { body: info.payload } : null), polling);
  useGetCryptoQuantityOrderReview(onTop(true, info?.type === 'quantity' ? { body: info.payload } : null), polling);
}

/**
 * More or less money allows another order, and so do more or fewer coins: an older order may be filled meanwhile. What changes while an
 * order is reviewed counts for who comes back from it.
 */
export function useFundsAndHoldingUpdateEffect(): void {
  const direction = useCryptoTradeDirection();
  const payload = useLimitsPayload();
  const isEverything = useCryptoTradeIsEverything();
  const isBusy = useOrderPhase() !== 'editing';
  const refreshLimits = () => {
    if (!payload) return;
    useGetCryptoValueOrderLimits.invalidate(payload);
    useGetCryptoQuantityOrderLimits.invalidate(payload);
  };
  useValueDidUpdate(useValueBefore(isBusy, useEquityFreeForStocks()), (funds, previous = 0) => {
    if (direction === 'buy' && funds !== undefined && Math.abs(funds - previous) >= 1) refreshLimits();
  });
  const sellable = useEquityPositionSellableQuantityForInstrument(useCryptoTradeTicker());
  useValueDidUpdate(useValueBefore(isBusy, sellable), (quantity = 0) => {
    if (direction !== 'sell') return;
    refreshLimits();
    if (isEverything) setCryptoTradeEverything(quantity);
  });
}
