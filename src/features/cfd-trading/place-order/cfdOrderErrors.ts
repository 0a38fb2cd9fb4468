/*
 * Decides whether a CFD order may go to the service and tells the customer why when it may not,
 * before sending or after a refusal. The exported checks collect the instrument's limits, free
 * funds and account type, leave the judging to the functions of checkCfdOrder, and pass the
 * outcome to report, which logs an error, shows it and returns false. Refusals by the service take
 * another way in, handleCommonCfdTradingError, but share the alerts for limits and funds. The open
 * ticket is consulted for its price, margin and way of entry only when it is for the same ticker.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { getExceptionName, getExceptionValues } from '@/core/api/endpointErrors';
import { localisationStore } from '@/core/l10n/localisationStore';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import { translate } from '@/core/l10n/translate';
import { formatWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import type { OpenPosition } from '@/core/schemas/openPosition';
import type { CfdInstrumentSettings } from '@/core/schemas/orders';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { showAlert } from '@/core/ui/components/alerts';
import { getMaxOpenQuantity, getMaxOpenValue, getMaxQuantity, getMaxValue } from '@/core/util/quantities';
import { getTradingDirectionFromNumber } from '@/core/util/tradingDirection';
import { handleMarketClosedError } from '@/features/instruments/handleMarketClosedError';
import { useGetInstrumentTradingStatuses } from '@/features/instruments/instrumentEndpoints';
import { getInstrumentUnitLocalizationKey } from '@/features/instruments/instrumentFacts';
import { getInstrument, getSignificantQuantityPrecisionForTicker } from '@/features/instruments/instrumentsStore';
import { handleCfdFailure } from '@/features/trading/closeCfdPositions';
import { handleQuantityPrecisionMismatchError } from '@/features/trading/handleQuantityPrecisionMismatchError';
import { getTradingCurrency } from '@/features/trading/tradingCurrency';
import { getCfdFreeFunds } from '@/store/account/cash';
import { getAccountType } from '@/store/customer/customer';
import { cfdStocksMaxBuyQuantityExceededErrorFlyout } from '../quantity/cfdStocksMaxBuyQuantityExceededErrorFlyout';
import { getCfdInstrumentSettings } from '../quantity/cfdTradeAmounts';
import { getCfdTradeLimitStopPrice, getCfdTradeMargin, getCfdTradeScreenState, getCfdTradeScreenTicker } from '../ticket/cfdTradeStore';
import { showCfdInsufficientFundsAlert, showCfdNotReadyAlert, shouldShowCfdToInvestPromptOnLimitExceeded } from './cfdTradeServices';
import { type CfdOrderError, calculateUserInputPercentOfLimit, validateFundsForCfdOrder, validateLimitsForCfdOrder } from './checkCfdOrder';

const { number: numbers } = NumberFormatters.localised;
/**
 * Read on each call, so that a number is formatted in the language that is current then.
 */
const getLanguage = () => localisationStore.getState().currentTranslationLanguageCode;
export const formatMoney = (amount: number) => formatWithBgnEurConversion(amount, getTradingCurrency(), 'monetary-precision');
/** With its unit. */
export function formatQuantity(quantity: number, ticker: string): string {
  // A ticker without a known precision is formatted with 0.
  const amount = numbers['max-precision'](getLanguage(), getSignificantQuantityPrecisionForTicker(ticker) ?? 0)(quantity);
  const instrument = getInstrument(ticker);
  // The unit depends on the quantity as well as on the instrument. Without an instrument the bare
  // number is returned.
  return instrument ? `${amount} ${translate(getInstrumentUnitLocalizationKey(instrument, quantity))}` : amount;
}

/** What an order may come to at the price that it waits for, or else now. */
const getSettings = (ticker: string, limitStopPrice?: number): CfdInstrumentSettings | undefined =>
  getCfdInstrumentSettings(ticker, limitStopPrice) ?? getCfdInstrumentSettings(ticker);

export function handleCfdTradeLimitExceededError({ ticker, direction }: { ticker: string; direction: TradingDirection }): void {
  // A ticket for another instrument is ignored, or its price and its way of entry would shape a
  // message about this one.
  const ticket = getCfdTradeScreenTicker() === ticker ? getCfdTradeScreenState() : undefined;
  const settings = getSettings(ticker, ticket && getCfdTradeLimitStopPrice());
  // Stays 0 without settings, and the prompt below then names no maximum.
  const quantity = settings ? getMaxOpenQuantity(settings, direction) : 0;
  // As the customer has entered it: a number after money would pass for money.
  const isByValue = settings && ticket?.isValueOrder;
  const max = isByValue ? formatMoney(getMaxOpenValue(settings, direction)) : formatQuantity(quantity, ticker);
  if (shouldShowCfdToInvestPromptOnLimitExceeded(ticker, direction)) {
    // The maximum is left out when nothing more may be opened. The test is on the quantity even
    // when the text is in money, since max is a formatted string by now.
    return void cfdStocksMaxBuyQuantityExceededErrorFlyout.open({ ticker, max: quantity > 0 ? max : undefined });
  }
  showAlert(translate(`cfd.limit-exceeded.${direction}`, { max }));
}

/** Says what is wrong with an order before the service is asked. */
function showError(error: CfdOrderError, ticker: string): void {
  // Each variant of CfdOrderError has a case, so a new one needs its message here.
  // userInputPercentOfLimit isn't shown to the customer; it reaches analytics through report.
  switch (error.type) {
    case 'insufficientFunds':
      return showCfdInsufficientFundsAlert();
    case 'limitExceeded':
      return handleCfdTradeLimitExceededError({ ticker, direction: error.direction });
    case 'valueTooLow':
      return showAlert(translate('AmountViewController.alertMin', { currencyAmount: formatMoney(error.min) }));
    case 'quantityTooLow':
      return showAlert(translate('Alert.quantityTooLow', { min: formatQuantity(error.min, ticker) }));
    case 'valueTooHigh':
      return showAlert(translate('AmountViewController.alertMax', { currencyAmount: formatMoney(error.max) }));
    case 'quantityTooHigh':
      return showAlert(translate('Alert.quantityTooHigh', { max: formatQuantity(error.max, ticker) }));
  }
}

type Check = {
  ticker: string;
  direction: TradingDirection;
  /**
   * The price a pending order waits for. Its limits are tried first, and those without a price
   * stand in when there are none.
   */
  limitStopPrice?: number;
  /** Of a change that takes no more money than the order does already. */
  needsNoFunds?: boolean;
  /** For analytics. */
  action: string;
  sourceUI: string;
};

/**
 * True means that the order may go on. An error is logged with all its fields before the alert is
 * shown.
 */
function report(error: CfdOrderError | undefined, { ticker, action, sourceUI }: Check): boolean {
  if (!error) return true;
  AmplitudeLogger.logEvent('cfd-trade-validation-error', { ...error, action, sourceUI, instrumentCode: ticker });
  showError(error, ticker);
  return false;
}

/**
 * Without a ticket the limits tell. They are of its opening, and its margin is of now. What needs none always goes: who has less than
 * nothing left must be able to reduce what they hold.
 */
function isBeyondFunds(ticker: string, amount: number, maxFunds: number): boolean {
  const margin = getCfdTradeScreenTicker() === ticker ? getCfdTradeMargin() : undefined;
  const freeFunds = getCfdFreeFunds();
  // A known margin is held against the free funds, and negative funds count as 0. With 100 free, a
  // margin of 100 passes and 120 doesn't; with -30 free, a margin of 0 still passes. If either
  // figure is unknown, the amount is compared with maxFunds instead.
  return margin === undefined || freeFunds === undefined ? amount > maxFunds : margin > Math.max(0, freeFunds);
}

/** Where the limits aren't known, the service decides. */
function isAmountValid(check: Check, value: number, isValueOrder: boolean): boolean {
  const { ticker, direction, limitStopPrice, needsNoFunds } = check;
  const settings = getSettings(ticker, limitStopPrice);
  const tradingType = getAccountType();
  // Nothing is logged or shown in this case, and the order goes on.
  if (!settings || !tradingType) return true;
  // Both limits must be in the unit of the amount, money or quantity, because they are compared
  // with it directly.
  const maxOpen = isValueOrder ? getMaxOpenValue(settings, direction) : getMaxOpenQuantity(settings, direction);
  // For a change that needs no funds the limit by funds is raised to the one on holdings, so a
  // demo account isn't stopped by its money either.
  const maxFunds = needsNoFunds ? maxOpen : isValueOrder ? getMaxValue(settings, direction) : getMaxQuantity(settings, direction);
  // The first error found wins: funds for the smallest order, then the limits, then the margin.
  // The last step matters on a live account, where the limits look only at what may be held. With
  // maxOpen 100 and maxFunds 50, an amount of 70 passes them, and without a ticket it is then
  // refused because 70 is above 50.
  const error =
    (needsNoFunds ? undefined : validateFundsForCfdOrder({ instrumentSettings: settings, direction, freeFunds: getCfdFreeFunds() })) ??
    validateLimitsForCfdOrder({
      value,
      min: isValueOrder ? settings.minTradeValue : settings.minTrade,
      maxOpen,
      maxFunds,
      tradingType,
      direction,
      isValueOrder,
    }) ??
    (!needsNoFunds && isBeyondFunds(ticker, value, maxFunds) ? { type: 'insufficientFunds' as const } : undefined);
  return report(error, check);
}

// Whether an order may go on. When not, the customer has been told why.

export const areFundsAndQuantityValidForCfdOrder = ({ quantity, ...check }: Check & { quantity: number }): boolean =>
  isAmountValid(check, quantity, false);

export const areFundsAndValueValidForCfdOrder = ({ value, ...check }: Check & { value: number }): boolean =>
  isAmountValid(check, value, true);

/**
 * Here quantity and value are what is ordered, and those inside position are what is held. A value
 * is given only when the change is entered in money, and it decides the unit of the error.
 */
type PositionChange = { position: Pick<OpenPosition, 'quantity' | 'value'>; quantity: number; value?: number };

/** While it can only be closed, nothing may be opened the other way. */
function getCloseOnlyError(ticker: string, { position, quantity, value }: PositionChange): CfdOrderError | undefined {
  const isCloseOnly = useGetInstrumentTradingStatuses.getData({ query: { ticker } })?.closeOnly;
  // Closing the whole position is still allowed. Against a held -5, a quantity of 5 passes, while
  // 6 gives a maximum of 5 and 120 percent of the limit. An unknown status counts as open for
  // trading.
  if (!isCloseOnly || quantity <= Math.abs(position.quantity)) return undefined;
  const max = Math.abs((value === undefined ? position.quantity : position.value) ?? 0);
  const userInputPercentOfLimit = calculateUserInputPercentOfLimit(value ?? quantity, max);
  return { type: value === undefined ? 'quantityTooHigh' : 'valueTooHigh', max, userInputPercentOfLimit };
}

/** Of an order that changes a position. */
export function areFundsValidForCfdOrder({ position, quantity, value, ...check }: Check & PositionChange): boolean {
  const { ticker, direction } = check;
  const closeOnlyError = getCloseOnlyError(ticker, { position, quantity, value });
  const instrumentSettings = getSettings(ticker);
  // Without settings and without a close-only error, report gets undefined and lets the order go
  // on.
  if (closeOnlyError || !instrumentSettings) return report(closeOnlyError, check);
  // Lets the funds check pass an order against the position, which reduces or turns it.
  const existingPositionDirection = getTradingDirectionFromNumber(position.quantity);
  // The amounts 0 and 0 make the fallback in isBeyondFunds come out false, so only the margin of a
  // ticket for this ticker can refuse the order here.
  const error =
    validateFundsForCfdOrder({ instrumentSettings, direction, existingPositionDirection, freeFunds: getCfdFreeFunds() }) ??
    (isBeyondFunds(ticker, 0, 0) ? { type: 'insufficientFunds' as const } : undefined);
  return report(error, check);
}

/**
 * handle is the error's own way of being reported, used below when the answer lacks the figures
 * for a better message.
 */
type Failure = { statusCode: number | null; info: unknown; handle: () => void };

/** Says why the service didn't take an order. One without an answer hasn't failed: what is true is read again. */
export function handleCommonCfdTradingError(error: Failure, ticker: string): void {
  // The figures may be absent or null whatever the exception is, so each case tests those it
  // needs.
  const { min, max } = getExceptionValues(error.info) as { min?: number | null; max?: number | null };
  switch (getExceptionName(error.info)) {
    case 'InsufficientFunds':
      return showCfdInsufficientFundsAlert();
    case 'WrongReadyToTradeState':
      return showCfdNotReadyAlert();
    case 'MarketClosed':
      return handleMarketClosedError(error, ticker);
    case 'QuantityPrecisionMismatch': {
      const { significantQuantityPrecision } = getExceptionValues(error.info) as { significantQuantityPrecision?: number | null };
      return handleQuantityPrecisionMismatchError(significantQuantityPrecision ?? undefined, ticker);
    }
    // The exception concerns buying, so the direction is fixed. Without settings the alert would
    // name a maximum of 0, and the error reports itself instead.
    case 'MaxBuyQuantityExceeded':
      return getSettings(ticker) ? handleCfdTradeLimitExceededError({ ticker, direction: 'buy' }) : error.handle();
    case 'MinQuantityNotReached':
      // A minimum of 0 is treated like a missing one, as it would explain nothing.
      return min ? showAlert(translate('Alert.quantityTooLow', { min: formatQuantity(min, ticker) })) : error.handle();
    case 'MaxQuantityExceeded':
      return max ? showAlert(translate('Alert.quantityTooHigh', { max: formatQuantity(max, ticker) })) : error.handle();
    // Names without a case of their own, and errors without a name, end here.
    default:
      return handleCfdFailure(error);
  }
}
