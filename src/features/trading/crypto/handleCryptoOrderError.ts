/*
 * Turns what is wrong with a crypto order into an alert. One function takes errors found before
 * the service is asked, the other takes the service's own refusals, from validating as well as
 * from creating; both give a lack of funds its own treatment.
 */
import { getExceptionName, getExceptionValues } from '@/core/api/endpointErrors';
import type { EndpointError, ErrorDescriptors } from '@/core/api/endpointTypes';
import { localisationStore } from '@/core/l10n/localisationStore';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import { translate } from '@/core/l10n/translate';
import { getEquityInvestPotFreeFunds } from '@/store/account/cash';
import { getAccountCurrencyCode } from '@/store/customer/customer';
import { getTradeSuggestedDepositAmount } from '../equityTradeSelectors';
import {
  handleEquityTradingError,
  handleValidateError,
  showEquityTradeInsufficientFundsAlert,
  showInsufficientFundsForLimit,
} from '../place-order/orderAlerts';
import type { CryptoOrderError } from './checkCryptoOrder';
import { getCryptoTradeScreenState } from './cryptoTradeStore';

const { currency: currencies } = NumberFormatters.localised;
const getLanguage = () => localisationStore.getState().currentTranslationLanguageCode;
/**
 * Language and currency are read on each call, so a change of either shows in the next alert.
 */
const formatMoney = (amount: number) => currencies['monetary-precision'](getLanguage(), getAccountCurrencyCode())(amount);

/** Says what is wrong with an order before the service is asked. */
export function handleCryptoOrderError(error: CryptoOrderError, ticker: string): void {
  if (error.type === 'insufficientFundsLimitOrder') return showInsufficientFundsForLimit(error);
  // A ticket without an entered value, or one already closed, counts as 0 in the suggested
  // deposit.
  const orderCost = getCryptoTradeScreenState()?.value ?? 0;
  handleEquityTradingError(
    error,
    ticker,
    getTradeSuggestedDepositAmount(undefined, { orderCost, freeFunds: getEquityInvestPotFreeFunds() }),
  );
}

/** Says why the service doesn't take an order. */
export function handleCryptoCreateOrderError(error: EndpointError<ErrorDescriptors>, ticker: string): void {
  // Every other refusal goes to the handler shared with other orders.
  if (getExceptionName(error.info) !== 'InsufficientFreeForStocksBuy') return handleValidateError(error, ticker);
  // Null becomes undefined. Without an amount, or with 0, the message names no sum.
  const amount = (getExceptionValues(error.info).depositAmount as number | null | undefined) ?? undefined;
  showEquityTradeInsufficientFundsAlert({
    message: amount
      ? translate('BusinessException.insufficientFundsDeposit', { amount: formatMoney(amount) })
      : translate('BusinessException.insufficientFreeForStocksBuyValue'),
    amount,
  });
}
