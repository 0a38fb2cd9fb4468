import type { EndpointError, ErrorDescriptors } from '@/core/api/endpointTypes';
import { localisationStore } from '@/core/l10n/localisationStore';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { getCanSellEquityPositionForInstrument } from '@/store/account/positions';
import { getAccountCurrencyCode } from '@/store/customer/customer';
import { handleQuantityPrecisionMismatchError } from '../handleQuantityPrecisionMismatchError';
import {
  type LimitOrder,
  handleEquityTradingError,
  showEquityTradeInsufficientFundsAlert,
  showInsufficientFundsForLimit,
  showSellingEquityNotOwnedAlert,
} from '../orderAlerts';
import type { CryptoOrderError } from './checkCryptoOrder';

const { currency: currencies } = NumberFormatters.localised;
const getLanguage = () => localisationStore.getState().currentTranslationLanguageCode;
const formatMoney = (amount: number) => currencies['monetary-precision'](getLanguage(), getAccountCurrencyCode())(amount);

/** Says what is wrong with an order before the service is asked. */
export function handleCryptoOrderError(error: CryptoOrderError, ticker: string): void {
  if (error.type === 'insufficientFundsLimitOrder') showInsufficientFundsForLimit(error);
  else handleEquityTradingError(error, ticker);
}

type Context = LimitOrder & {
  type?: string;
  depositAmount?: number | null;
  minValue?: number | null;
  significantQuantityPrecision?: number | null;
};

/** Says why the service doesn't take an order. */
export function handleCryptoCreateOrderError(error: EndpointError<ErrorDescriptors>, ticker: string): void {
  const { context } = (error.info ?? {}) as { context?: Context };
  if (!context) return error.handle();
  switch (error.type) {
    case 'InsufficientFreeForStocksBuy': {
      const amount = context.depositAmount ?? undefined;
      return showEquityTradeInsufficientFundsAlert({
        message: amount
          ? translate('BusinessException.insufficientFundsDeposit', { amount: formatMoney(amount) })
          : translate('BusinessException.insufficientFreeForStocksBuyValue'),
        amount,
      });
    }
    case 'InsufficientFreeForStocksBuyLimitOrder':
      return showInsufficientFundsForLimit(context);
    case 'QuantityPrecisionMismatch':
      return handleQuantityPrecisionMismatchError(context.significantQuantityPrecision ?? undefined, ticker);
    case 'InstrumentNotAvailableForDealer':
      return showAlert(translate('BusinessException.notAvailableForDealer'));
    case 'OrderValueValidation':
      switch (context.type) {
        case 'InsufficientFreeForStocksBuyValue':
          return showEquityTradeInsufficientFundsAlert({ message: translate('BusinessException.insufficientFreeForStocksBuyValue') });
        case 'InsufficientValueForStocksSell':
          // A price that falls leaves less to sell, not nothing.
          return getCanSellEquityPositionForInstrument(ticker)
            ? showAlert(translate('BusinessException.insufficientValueForStocksSell'))
            : showSellingEquityNotOwnedAlert();
        case 'MinOpenedPositionExceeded':
          return showAlert(translate('BusinessException.minOpenedPositionExceeded'));
        default:
          if (!context.minValue) return error.handle();
          return showAlert(translate('AmountViewController.alertMin', { currencyAmount: formatMoney(context.minValue) }));
      }
    default:
      return error.handle();
  }
}
