import { getMaxOpenQuantity } from '@/core/util/quantities';
import { round } from '@/core/util/rounding';
import { getPosition } from '@/store/account/positions';
import { useGetCfdInstrumentSettings } from '../cfdInstrumentEndpoints';
import { handleCfdTradeLimitExceededError } from '../place-order/cfdOrderErrors';
import {
  estimateCfdTradeOrderValueFromQuantity,
  estimateCfdTradeQuantityFromValue,
  getCfdTradeLimitStopPrice,
  getCfdTradeScreenState,
  useCfdTradeIsReducingPosition,
  useCfdTradeOrderNoMarginRequiredValueThreshold,
} from '../ticket/cfdTradeStore';
import { getCfdInstrumentSettings, useCfdTradeSetValueAndQuantityWithDebouncedAdditionalInfoFetch } from './cfdTradeAmounts';
import { getCfdTradeCreateOrderValueForPercent, getCfdTradeMaximumQuantityPrecisionForValueOrders } from './cfdTradeQuantities';

/** "Max" may take a little less than all. */
export type SuggestedShare = { realPercentage: number; visualPercentage: number };

type Amounts = { orderValue: number; quantity: number };

export function useHandleSuggestions(onInvalidAmountSuggestion: () => void): (share: SuggestedShare) => unknown {
  const isReducing = useCfdTradeIsReducingPosition();
  const freeValue = useCfdTradeOrderNoMarginRequiredValueThreshold();
  const setAmounts = useCfdTradeSetValueAndQuantityWithDebouncedAdditionalInfoFetch();

  const getPartOfPosition = (share: number, precision: number, positionId: string): Amounts | undefined => {
    const position = getPosition(positionId);
    if (!position) return undefined;
    const whole = Math.abs(position.quantity);
    if (share === 1) return { quantity: whole, orderValue: round(Math.abs(position.value ?? 0), 2) };
    const part = round(share * whole, precision);
    const quantity = part > 0 && part <= whole ? part : whole;
    const worth = round((Math.abs(position.value ?? 0) * quantity) / whole, 2);
    return { quantity, orderValue: estimateCfdTradeOrderValueFromQuantity(quantity) ?? worth };
  };

  const press = ({ realPercentage, visualPercentage }: SuggestedShare): unknown => {
    const ticket = getCfdTradeScreenState();
    if (!ticket) return;
    const { ticker, direction, existingOpenPositionId } = ticket;
    const shouldSnapToMaxValue = isReducing && realPercentage === 1;
    const precision = getCfdTradeMaximumQuantityPrecisionForValueOrders(shouldSnapToMaxValue);
    let amounts: Amounts | undefined;
    if (isReducing) amounts = existingOpenPositionId ? getPartOfPosition(realPercentage, precision, existingOpenPositionId) : undefined;
    else {
      const targetPrice = getCfdTradeLimitStopPrice();
      const settings = getCfdInstrumentSettings(ticker, targetPrice);
      if (!settings) {
        return useGetCfdInstrumentSettings
          .execute({ body: { ticker, targetPrice } })
          .then((result) => (result.ok ? press({ realPercentage, visualPercentage }) : result.error.handle()));
      }
      if (getMaxOpenQuantity(settings, direction) === 0) return handleCfdTradeLimitExceededError({ ticker, direction });
      const orderValue = round(getCfdTradeCreateOrderValueForPercent(realPercentage, ticker) + freeValue * visualPercentage, 2);
      amounts = { orderValue, quantity: round(estimateCfdTradeQuantityFromValue(orderValue) ?? 0, precision) };
    }
    if (!amounts) return;
    if (!amounts.orderValue || !amounts.quantity) onInvalidAmountSuggestion();
    setAmounts(amounts, {
      shouldSnapToMaxValue,
      suggestedOrderValueParams: { pillKind: isReducing ? 'close' : 'open', pillPercentage: visualPercentage },
    });
  };
  return press;
}
