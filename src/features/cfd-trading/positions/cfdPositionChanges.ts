import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { modifyCfdOpenPositionQuantityLoader } from '@/core/centralStore/loaders';
import { translate } from '@/core/l10n/translate';
import { showToast } from '@/core/ui/components/showToast';
import { round } from '@/core/util/rounding';
import { getTradingDirectionFromNumber, getTradingDirectionalValue } from '@/core/util/tradingDirection';
import { createExchangeBaseLoggingPropsForInstrument } from '@/features/instruments/exchangeLoggingProps';
import { getInstrumentBaseLoggingPropsForTicker } from '@/features/instruments/instrumentsStore';
import { useModifyCfdPositionQuantity, useModifyCfdPositionValue } from '@/features/trading/cfdOrderEndpoints';
import { getModifyOrderAction, openCfdOrderSuccessFlyout } from '@/features/trading/cfdOrderSuccess';
import { tellPositionEnded } from '@/features/trading/endedMeanwhile';
import { watchCfdResult } from '@/features/trading/watchCfdResult';
import { getPosition } from '@/store/account/positions';
import { type Protection, modifyCfdAssociatedOrders } from '../associatedOrders';
import { areFundsValidForCfdOrder } from '../place-order/cfdOrderErrors';
import { getOpenedCfdTradeSourceUI, handleCfdUnexpectedError, onCfdTradeSuccess } from '../place-order/cfdTradeServices';
import { TOLERANCE, placeCfdOrder, runOnceUnderLoader } from '../place-order/placeCfdOrder';
import { getCfdTradeIsClosingPosition, getCfdTradeScreenState, getSuggestedOrderValueLoggingValue } from '../ticket/cfdTradeStore';

/** What closes the ticket's position by itself: all of it as it is to be afterwards. */
export async function modifyCfdPositionProfitLoss(protection: Protection): Promise<void> {
  const ticket = getCfdTradeScreenState();
  if (!ticket) return handleCfdUnexpectedError('missing cfdTradeState');
  const { existingOpenPositionId, associatedOrderLoggingValue } = ticket;
  if (!existingOpenPositionId) return handleCfdUnexpectedError('missing existingOpenPositionId');
  const position = getPosition(existingOpenPositionId);
  if (!position) return;
  const { code: ticker, quantity } = position;
  await runOnceUnderLoader(modifyCfdOpenPositionQuantityLoader, async (isHere) => {
    if (!(await modifyCfdAssociatedOrders(existingOpenPositionId, protection, isHere))) return;
    onCfdTradeSuccess('modify-open-position');
    showToast(translate('cfd.position.saved'));
    AmplitudeLogger.logEvent('modify-cfd-tp-sl', {
      ...getInstrumentBaseLoggingPropsForTicker(ticker),
      ...createExchangeBaseLoggingPropsForInstrument(ticker),
      ...associatedOrderLoggingValue,
      sourceUI: getOpenedCfdTradeSourceUI(ticket),
      direction: getTradingDirectionFromNumber(quantity),
      quantity,
      tpPrice: protection.takeProfit,
      slPrice: protection.stopLoss,
      tsDistance: protection.trailingStopDistance,
    });
  });
}

/** Trades the ticket's amount on its position. A close takes all that there is, to the last decimal, however it was entered. */
export async function modifyCfdPositionQuantity({ currentPrice }: { currentPrice: number }): Promise<void> {
  const ticket = getCfdTradeScreenState();
  if (!ticket) return handleCfdUnexpectedError('missing cfdTradeState');
  const { quantity, orderValue, isValueOrder, existingOpenPositionId, direction, associatedOrderLoggingValue } = ticket;
  if (!existingOpenPositionId || !(isValueOrder ? orderValue : quantity)) {
    return handleCfdUnexpectedError('wrong cfdTradeState', { quantity, existingOpenPositionId, isValueOrder });
  }
  const position = getPosition(existingOpenPositionId);
  if (!position || !currentPrice) return;
  const { code: ticker, humanId } = position;
  const isClosing = getCfdTradeIsClosingPosition();
  const order = isClosing ? { quantity: Math.abs(position.quantity) } : { quantity, value: isValueOrder ? orderValue : undefined };
  const sourceUI = getOpenedCfdTradeSourceUI(ticket);
  const suggestion = getSuggestedOrderValueLoggingValue();

  await runOnceUnderLoader(modifyCfdOpenPositionQuantityLoader, async (isHere) => {
    const terms = { targetPrice: currentPrice };
    let ordered = getTradingDirectionalValue(order.quantity, direction);
    /** The account has just been read: closing more than is left would open a position the other way, or a larger one than was shown. */
    const limitTo = (left: number): boolean => {
      const closing = Math.min(order.quantity, Math.abs(position.quantity));
      if (getTradingDirectionFromNumber(position.quantity) === direction || closing <= left) return false;
      ordered = getTradingDirectionalValue(round(left + order.quantity - closing, 8), direction);
      return true;
    };
    let getResult: ReturnType<typeof watchCfdResult> | undefined;
    const placed = await placeCfdOrder(
      { ticker, direction, ...order, position: { positionId: existingOpenPositionId, quantity: position.quantity } },
      async () => {
        const left = (getPosition(existingOpenPositionId)?.quantity ?? 0) * Math.sign(position.quantity);
        // Another device has closed it, or turned it the other way.
        if (left <= 0) return void tellPositionEnded(position);
        getResult = watchCfdResult([existingOpenPositionId]);
        return !limitTo(left) && order.value !== undefined
          ? useModifyCfdPositionValue.execute({
              path: { humanId },
              body: { value: getTradingDirectionalValue(order.value, direction), ...terms },
            })
          : useModifyCfdPositionQuantity.execute({
              path: { id: existingOpenPositionId },
              body: { quantity: ordered, ...terms },
            });
      },
      {
        isHere,
        check: () => areFundsValidForCfdOrder({ ticker, direction, position, ...order, action: 'modify-position-quantity', sourceUI }),
      },
    );
    if (!placed) return;
    onCfdTradeSuccess('modify-open-position');
    const updated = getPosition(existingOpenPositionId);
    const after = updated?.quantity ?? 0;
    const change = round(after - position.quantity, 8);
    // By value the account tells how much it came to, unless another device has changed the position while nobody could tell.
    const isTold = order.value !== undefined && (!ordered || Math.abs(change - ordered) < TOLERANCE * Math.abs(ordered));
    const traded = isTold ? change : ordered;
    const action = getModifyOrderAction(updated, { quantity: round(after - traded, 8) });
    if (action) {
      void openCfdOrderSuccessFlyout({
        ticker,
        quantity: traded,
        price: placed.executedPrice,
        ppl: updated?.ppl,
        // An answer that was lost is found late: more may have been closed by then.
        result: placed.executedPrice ? getResult?.() : undefined,
        showRateOurAppBanner: false,
        action,
      });
    }
    AmplitudeLogger.logEvent('trade-cfd', {
      ...getInstrumentBaseLoggingPropsForTicker(ticker),
      ...createExchangeBaseLoggingPropsForInstrument(ticker),
      ...associatedOrderLoggingValue,
      ...{
        direction,
        ...(order.value === undefined ? { tradeBy: 'quantity', quantity: order.quantity } : { tradeBy: 'value', value: order.value }),
      },
      ...{ positionId: existingOpenPositionId, currentPrice, isModifying: true, sourceUI },
      ...suggestion,
    });
  });
}
