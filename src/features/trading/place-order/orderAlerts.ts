import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { getExceptionName, getExceptionValues } from '@/core/api/endpointErrors';
import { getReduxState } from '@/core/centralStore/centralStore';
import { localisationStore } from '@/core/l10n/localisationStore';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { startDepositFlow } from '@/features/deposits/startDepositFlow';
import { handleMarketClosedError } from '@/features/instruments/handleMarketClosedError';
import { getSignificantQuantityPrecisionForTicker } from '@/features/instruments/instrumentsStore';
import { getCanSellEquityPositionForInstrument } from '@/store/account/positions';
import { getAccountType } from '@/store/customer/customer';
import { handleError } from '@/store/customer/handleError';
import type { EquityOrderError } from '../equity/checkEquityOrder';
import {
  selectEquityTradeMissingFunds,
  getIsEligibleForEquityMaxFundsQuantity,
  getIsEquityTradeScreenOpened,
} from '../equityTradeSelectors';
import { handleQuantityPrecisionMismatchError } from '../handleQuantityPrecisionMismatchError';
import { getTradingCurrency } from '../tradingCurrency';

const { currency: currencies, number: numbers, percent: percents } = NumberFormatters.localised;
const getLanguage = () => localisationStore.getState().currentTranslationLanguageCode;
const formatMoney = (amount: number) => currencies['monetary-precision'](getLanguage(), getTradingCurrency())(amount);
/** "95 %" of 95. */
const formatPercent = (percent: number) => percents['max-precision'](getLanguage(), 2)(percent / 100);

type InsufficientFunds = {
  title?: string;
  message: string;
  /** What a deposit should bring. */
  amount?: number;
};

/** Real money can be paid in from here. */
export function showEquityTradeInsufficientFundsAlert({ title, message, amount }: InsufficientFunds): void {
  const currency = getTradingCurrency();
  const deposit = () => startDepositFlow({ sourceUI: 'trade', currency, amount });
  const buttons = [
    { text: translate('UIControls.cancel'), style: 'cancel' as const },
    { text: translate('UIControls.depositNoColon'), onPress: deposit },
  ];
  showAlert({ title, message, ...(getAccountType() === 'LIVE' && { buttons }) });
}

export const showSellingEquityNotOwnedAlert = (): void => showAlert({ title: translate('BusinessException.sellingEquityNotOwned') });

/** Says what is wrong with an order before the service is asked. `missingFunds`: what a deposit would have to bring. */
export function handleEquityTradingError(
  error: EquityOrderError,
  ticker: string,
  missingFunds = getReduxState(selectEquityTradeMissingFunds),
): void {
  const precision = getSignificantQuantityPrecisionForTicker(ticker) ?? 0;
  const formatQuantity = (quantity: number) => numbers['max-precision'](getLanguage(), precision)(quantity);
  switch (error.type) {
    case 'amountTooHigh':
      return showAlert(
        error.isValueOrder
          ? translate('AmountViewController.alertMax', { currencyAmount: formatMoney(error.max) })
          : translate('Alert.quantityTooHigh', { max: formatQuantity(error.max) }),
      );
    case 'amountTooLow':
      return showAlert(
        error.isValueOrder
          ? translate('AmountViewController.alertMin', { currencyAmount: formatMoney(error.min) })
          : translate('Alert.quantityTooLow', { min: formatQuantity(error.min) }),
      );
    case 'buyLimitExceeded':
      return showAlert(
        error.max > 0
          ? translate('BusinessException.maxBuyQuantityExceeded', { max: formatQuantity(error.max) })
          : translate('BusinessException.maxBuyQuantityReached'),
      );
    case 'exceedingSingleQuantityOrderPercent':
      return showEquityTradeInsufficientFundsAlert({
        message: translate('BusinessException.insufficientFreeForStocksBuy', { percent: formatPercent(error.percent) }),
      });
    case 'insufficientFundsBuy': {
      const { maxAvailableQuantity = 0, isValueOrder = false } = error.info ?? {};
      const message =
        maxAvailableQuantity > 0 && !isValueOrder
          ? translate('BusinessException.insufficientFundsMaxBuy', { max: numbers['keep-precision'](getLanguage())(maxAvailableQuantity) })
          : translate('BusinessException.insufficientFreeForStocksBuyValue');
      return showEquityTradeInsufficientFundsAlert({ message, amount: missingFunds ? Math.ceil(missingFunds) : undefined });
    }
    case 'notOwned':
      return showSellingEquityNotOwnedAlert();
  }
}

/** The service found too little free money for an order at the market, whose price may still rise. */
export function handleInsufficientFreeForStocksBuy(info: unknown): void {
  const values = getExceptionValues(info) as { depositAmount?: number | null; percent?: string | null };
  const depositAmount = values.depositAmount ?? 0;
  const isDepositHelpful =
    getAccountType() === 'LIVE' && depositAmount > 0 && getReduxState((state: never) => getIsEligibleForEquityMaxFundsQuantity(state));
  if (!isDepositHelpful) {
    const wholePercent = Number.parseInt(values.percent ?? '', 10) || 0;
    const message = wholePercent
      ? translate('BusinessException.insufficientFreeForStocksBuy', { percent: formatPercent(wholePercent) })
      : translate('BusinessException.insufficientFreeForStocksBuyValue');
    return showEquityTradeInsufficientFundsAlert({ message });
  }
  AmplitudeLogger.logEvent('insufficient-free-for-stocks-alert-shown', {
    isTradeScreenFocused: getReduxState(getIsEquityTradeScreenOpened),
  });
  const currencyAmount = currencies.integer(getLanguage(), getTradingCurrency())(Math.ceil(depositAmount));
  showEquityTradeInsufficientFundsAlert({
    title: translate('alert.insufficientFreeForStocksBuy.title'),
    message: translate('alert.insufficientFreeForStocksBuy.message', { currencyAmount }),
    amount: depositAmount,
  });
}

type LimitOrder = { limitPrice?: number | null; instrumentCurrency?: string | null; pricePrecision?: number | null };

/** Without its price it is told like any other order. */
export function showInsufficientFundsForLimit({ limitPrice, instrumentCurrency, pricePrecision }: LimitOrder): void {
  const isPriceKnown = limitPrice && instrumentCurrency;
  const format = () => currencies['const-precision'](getLanguage(), instrumentCurrency!, pricePrecision ?? 2)(limitPrice!);
  const message = isPriceKnown
    ? translate('BusinessException.insufficientFundsLimitOrder', { price: format() })
    : translate('BusinessException.insufficientFreeForStocksBuyValue');
  showEquityTradeInsufficientFundsAlert({ message });
}

/** What the service may say beside its reason. */
type RefusalValues = LimitOrder & { significantQuantityPrecision?: number | null; minValue?: number | null; max?: number | null };

/** Says why the service doesn't take an order for shares or coins. */
export function handleValidateError(error: unknown, ticker: string): void {
  const { info } = (error ?? {}) as { info?: unknown };
  const values = getExceptionValues(info) as RefusalValues;
  switch (getExceptionName(info)) {
    case 'QuantityPrecisionMismatch':
      return handleQuantityPrecisionMismatchError(values.significantQuantityPrecision ?? undefined, ticker);
    case 'MarketClosed':
    case 'MarketClosedAtWeekend':
      return handleMarketClosedError(error, ticker);
    case 'InsufficientFreeForStocksBuyValue':
      return showEquityTradeInsufficientFundsAlert({ message: translate('BusinessException.insufficientFreeForStocksBuyValue') });
    case 'InsufficientFreeForStocksBuyLimitOrder':
      return showInsufficientFundsForLimit(values);
    case 'InsufficientValueForStocksSell':
    case 'SellingEquityNotOwned':
      // A price that falls, or another device, leaves less to sell, not nothing.
      return getCanSellEquityPositionForInstrument(ticker)
        ? showAlert(translate('BusinessException.insufficientValueForStocksSell'))
        : showSellingEquityNotOwnedAlert();
    case 'MinValueExceeded':
      return showAlert(
        values.minValue
          ? translate('AmountViewController.alertMin', { currencyAmount: formatMoney(values.minValue) })
          : translate('BusinessException.minQuantityNotReached'),
      );
    case 'MaxBuyQuantityExceeded':
      return showAlert(
        values.max
          ? translate('BusinessException.maxBuyQuantityExceeded', { max: numbers['keep-precision'](getLanguage())(values.max) })
          : translate(values.max === 0 ? 'BusinessException.maxBuyQuantityReached' : 'BusinessException.maxQuantityExceeded'),
      );
    default:
      handleError(error);
  }
}
