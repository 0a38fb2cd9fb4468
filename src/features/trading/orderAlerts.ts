import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { getExceptionName } from '@/core/api/endpointErrors';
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
import { getIsEligibleForEquityMaxFundsQuantity, getIsEquityTradeScreenOpened } from './equityTradeSelectors';
import { handleQuantityPrecisionMismatchError } from './handleQuantityPrecisionMismatchError';
import type { EquityOrderError } from './ticket/checkEquityOrder';
import { getTradingCurrency } from './tradingCurrency';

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

/** Says what is wrong with an order before the service is asked. */
export function handleEquityTradingError(error: EquityOrderError, ticker: string): void {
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
      return showAlert(translate('BusinessException.maxBuyQuantityExceeded', { max: formatQuantity(error.max) }));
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
      return showEquityTradeInsufficientFundsAlert({ message });
    }
    case 'notOwned':
      return showSellingEquityNotOwnedAlert();
  }
}

/** The service found too little free money for an order at the market, whose price may still rise. */
export function handleInsufficientFreeForStocksBuy(info: unknown): void {
  const { depositAmount = 0, percent = '0' } = ((info as { context?: object } | null)?.context ?? {}) as {
    depositAmount?: number;
    percent?: string;
  };
  const isDepositHelpful =
    getAccountType() === 'LIVE' && depositAmount > 0 && getReduxState((state: never) => getIsEligibleForEquityMaxFundsQuantity(state));
  if (!isDepositHelpful) {
    const wholePercent = Number.parseInt(percent, 10) || 0;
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

export type LimitOrder = { limitPrice: number; instrumentCurrency: string; pricePrecision: number };

export function showInsufficientFundsForLimit({ limitPrice, instrumentCurrency, pricePrecision }: LimitOrder): void {
  const price = currencies['const-precision'](getLanguage(), instrumentCurrency, pricePrecision)(limitPrice);
  showEquityTradeInsufficientFundsAlert({ message: translate('BusinessException.insufficientFundsLimitOrder', { price }) });
}

/** Says why the service doesn't take an order. */
export function handleValidateError(error: unknown, ticker: string): void {
  const { info } = (error ?? {}) as { info?: unknown };
  const { context } = (info ?? {}) as { context?: Partial<LimitOrder> & { significantQuantityPrecision?: number; minValue?: number } };
  const { limitPrice, instrumentCurrency, pricePrecision, minValue } = context ?? {};
  switch (getExceptionName(info)) {
    case 'QuantityPrecisionMismatch':
      return handleQuantityPrecisionMismatchError(context?.significantQuantityPrecision, ticker);
    case 'MarketClosed':
    case 'MarketClosedAtWeekend':
      return handleMarketClosedError(error, ticker);
    case 'InsufficientFreeForStocksBuyValue':
      return showEquityTradeInsufficientFundsAlert({ message: translate('BusinessException.insufficientFreeForStocksBuyValue') });
    case 'InsufficientFreeForStocksBuyLimitOrder':
      return limitPrice && instrumentCurrency && pricePrecision !== undefined
        ? showInsufficientFundsForLimit({ limitPrice, instrumentCurrency, pricePrecision })
        : showEquityTradeInsufficientFundsAlert({ message: translate('BusinessException.insufficientFreeForStocksBuyValue') });
    case 'MinValueExceeded':
      if (!minValue) break;
      return showAlert(translate('AmountViewController.alertMin', { currencyAmount: formatMoney(minValue) }));
    case 'SellingEquityNotOwned':
      // Another device has sold a part meanwhile.
      if (!getCanSellEquityPositionForInstrument(ticker)) break;
      return showAlert(translate('BusinessException.insufficientValueForStocksSell'));
  }
  handleError(error);
}
