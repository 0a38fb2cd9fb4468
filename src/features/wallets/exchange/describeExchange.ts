/*
 * Words a finished exchange as one text with both amounts, or gives undefined when either of them
 * is 0.
 */
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import type { Translate } from '@/core/l10n/translate';
import type { ExchangeFundsSuccessParams } from './exchangeFundsSuccessScreen';

export function describeExchange(
  { convertedFrom, convertedTo }: ExchangeFundsSuccessParams,
  languageCode: string,
  translate: Translate,
): string | undefined {
  // An amount known only from a quote gets a sign in front: 108 dollars not yet confirmed read "≈
  // $108.00" in English.
  const format = ({ amount, currency, isQuoted }: ExchangeFundsSuccessParams['convertedTo']) =>
    `${isQuoted ? '≈ ' : ''}${NumberFormatters.localised.currency['precision-2'](languageCode, currency)(amount)}`;
  return convertedFrom.amount && convertedTo.amount
    ? translate('payments.exchange-funds.success', { fromCurrencyAmount: format(convertedFrom), toCurrencyAmount: format(convertedTo) })
    : undefined;
}
