import { getExceptionName, getExceptionValues } from '@/core/api/endpointErrors';
import type { EndpointError, ErrorDescriptors } from '@/core/api/endpointTypes';
import { localisationStore } from '@/core/l10n/localisationStore';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import { translate } from '@/core/l10n/translate';
import { getAccountCurrencyCode } from '@/store/customer/customer';
import {
  handleEquityTradingError,
  handleValidateError,
  showEquityTradeInsufficientFundsAlert,
  showInsufficientFundsForLimit,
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

/** Says why the service doesn't take an order. */
export function handleCryptoCreateOrderError(error: EndpointError<ErrorDescriptors>, ticker: string): void {
  if (getExceptionName(error.info) !== 'InsufficientFreeForStocksBuy') return handleValidateError(error, ticker);
  const amount = (getExceptionValues(error.info).depositAmount as number | null | undefined) ?? undefined;
  showEquityTradeInsufficientFundsAlert({
    message: amount
      ? translate('BusinessException.insufficientFundsDeposit', { amount: formatMoney(amount) })
      : translate('BusinessException.insufficientFreeForStocksBuyValue'),
    amount,
  });
}
