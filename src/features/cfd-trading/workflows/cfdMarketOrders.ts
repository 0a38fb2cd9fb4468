import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { getCreateCfdLimitStopOrderLoader } from '@/core/centralStore/loaders';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { getTradingDirectionalValue } from '@/core/util/tradingDirection';
import { createExchangeBaseLoggingPropsForInstrument } from '@/features/instruments/exchangeLoggingProps';
import { getInstrumentBaseLoggingPropsForTicker } from '@/features/instruments/instrumentsStore';
import { useCreateCfdMarketQuantityOrder, useCreateCfdMarketValueOrder } from '@/features/trading/cfdOrderEndpoints';
import { openCfdOrderSuccessFlyout } from '@/features/trading/cfdOrderSuccess';
import { getPosition, getPositions } from '@/store/account/positions';
import { getCfdTradeScreenState, getSuggestedOrderValueLoggingValue } from '../ticket/cfdTradeStore';
import { areFundsAndQuantityValidForCfdOrder, areFundsAndValueValidForCfdOrder } from './cfdOrderErrors';
import { getOpenedCfdTradeSourceUI, handleCfdUnexpectedError, onCfdTradeSuccess } from './cfdTradeServices';
import { placeCfdOrder, runOnceUnderLoader } from './placeCfdOrder';

type Terms = {
  /** That the customer saw. Without one nothing is sent. */
  currentPrice: number;
  // From that price, without sign
  limitDistance?: number;
  stopDistance?: number;
  trailingStopDistance?: number;
};
type Order = Terms & { ticker: string; direction: TradingDirection };
/** Amounts are without sign. */
type QuantityOrder = Order & { isValueOrder: false; quantity: number; initialSuggestedQuantity?: number };
type ValueOrder = Order & { isValueOrder: true; value: number; initialSuggestedValue?: number };

function send(order: QuantityOrder | ValueOrder) {
  const { ticker, direction, currentPrice, limitDistance, stopDistance, trailingStopDistance } = order;
  const terms = { limitDistance, stopDistance, trailingStopDistance, targetPrice: currentPrice };
  return order.isValueOrder
    ? useCreateCfdMarketValueOrder.execute({ body: { ticker, value: getTradingDirectionalValue(order.value, direction), ...terms } })
    : useCreateCfdMarketQuantityOrder.execute({
        body: { instrumentCode: ticker, quantity: getTradingDirectionalValue(order.quantity, direction), ...terms },
      });
}

/** Says whether it was placed. `prepare` says whether it may be, and does what a ticket has done as it opened. */
async function place(
  order: QuantityOrder | ValueOrder,
  sourceUI: string,
  associatedOrderLoggingValue: object = {},
  prepare?: () => Promise<boolean>,
): Promise<boolean> {
  const { ticker, direction, currentPrice } = order;
  const suggestion = getSuggestedOrderValueLoggingValue();
  const getHeld = () => getPositions({ sorted: false }).filter(({ code }) => code === ticker);
  let isPlaced = false;
  await runOnceUnderLoader(getCreateCfdLimitStopOrderLoader(ticker), async () => {
    if (!currentPrice || (prepare && !(await prepare()))) return;
    const check = { ticker, direction, sourceUI };
    const before = getHeld().map(({ positionId }) => positionId);
    const placed = await placeCfdOrder(
      { ticker, direction, type: 'MARKET', ...(order.isValueOrder ? { value: order.value } : { quantity: order.quantity }) },
      () => send(order),
      {
        check: () =>
          order.isValueOrder
            ? areFundsAndValueValidForCfdOrder({ ...check, value: order.value, action: 'create-market-value' })
            : areFundsAndQuantityValidForCfdOrder({ ...check, quantity: order.quantity, action: 'create-market-quantity' }),
        isConsentRequired: true,
        describe: ({ positionId, executedPrice, ...data }: { positionId: string; executedPrice: number; quantity?: number }) => ({
          orderId: positionId,
          orderStatus: 'FILLED',
          filledQuantity: typeof data.quantity === 'number' ? Math.abs(data.quantity) : order.isValueOrder ? undefined : order.quantity,
          price: executedPrice,
        }),
      },
    );
    if (!placed) return;
    isPlaced = true;
    // A ticket that was opened meanwhile is for another order.
    if (!prepare) onCfdTradeSuccess('create');
    // It may have been found without an answer.
    const opened = getHeld().find(({ positionId }) => !before.includes(positionId));
    const { positionId, executedPrice } = placed.data ?? { positionId: opened?.positionId, executedPrice: opened?.averagePrice };
    const quantity = placed.progress.filledQuantity ?? 0;
    void openCfdOrderSuccessFlyout({
      ticker,
      quantity: getTradingDirectionalValue(quantity, direction),
      price: executedPrice,
      ppl: getPosition(positionId)?.ppl,
      showRateOurAppBanner: false,
      action: 'create',
    });
    AmplitudeLogger.logEvent('trade-cfd', {
      ...getInstrumentBaseLoggingPropsForTicker(ticker),
      ...createExchangeBaseLoggingPropsForInstrument(ticker),
      ...associatedOrderLoggingValue,
      ...{ direction, positionId, currentPrice, isModifying: false, sourceUI },
      ...(order.isValueOrder
        ? { tradeBy: 'value', value: order.value, isSuggestedValueUsed: order.value === order.initialSuggestedValue }
        : { tradeBy: 'quantity', quantity, isSuggestedQuantityUsed: order.quantity === order.initialSuggestedQuantity }),
      ...suggestion,
    });
  });
  return isPlaced;
}

export const createMarketQuantityOrder = (
  order: QuantityOrder,
  sourceUI: string,
  associatedOrderLoggingValue?: object,
  prepare?: () => Promise<boolean>,
) => place(order, sourceUI, associatedOrderLoggingValue, prepare);

export const createMarketValueOrder = (order: ValueOrder, sourceUI: string, associatedOrderLoggingValue?: object) =>
  place(order, sourceUI, associatedOrderLoggingValue);

/** What the open ticket says, at the market. */
export async function createMarketOrderFromCfdTradeState(extra: Terms): Promise<void> {
  const ticket = getCfdTradeScreenState();
  if (!ticket) return handleCfdUnexpectedError('missing cfdTradeState');
  const { ticker, direction, isValueOrder, orderValue, quantity, associatedOrderLoggingValue } = ticket;
  const sourceUI = getOpenedCfdTradeSourceUI(ticket);
  if (!(isValueOrder ? orderValue : quantity)) return handleCfdUnexpectedError(isValueOrder ? 'missing orderValue' : 'missing quantity');
  if (isValueOrder) {
    const { initialSuggestedValue } = ticket;
    const order = { isValueOrder, value: orderValue, initialSuggestedValue, ticker, direction, ...extra };
    await createMarketValueOrder(order, sourceUI, associatedOrderLoggingValue);
  } else {
    const { initialSuggestedQuantity } = ticket;
    const order = { isValueOrder, quantity, initialSuggestedQuantity, ticker, direction, ...extra };
    await createMarketQuantityOrder(order, sourceUI, associatedOrderLoggingValue);
  }
}
