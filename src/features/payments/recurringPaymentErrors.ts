import { NumberFormatters } from '@/core/l10n/numberFormatters';
import type { Translate } from '@/core/l10n/translate';
import { getAccountCurrencyCode } from '@/store/customer/customer';

type Failed = { amount: number; currency?: string; lastPaymentError?: string | null };

/** That the last payment wasn't collected, why, and what helps; nothing for a reason that only newer versions know. */
export function getLocalizedRecurringPaymentError(
  { amount, currency = getAccountCurrencyCode(), lastPaymentError: error }: Failed,
  languageCode: string,
  translate: Translate,
): string | undefined {
  if (!error || !currency) return undefined;
  const format = NumberFormatters.localised.currency['precision-2'](languageCode, currency);
  return translate(`RecurringPayment.error.${error}`, { amount: format(amount) }) || undefined;
}

/** The same in any case; nothing where all is well. */
export const getRecurringPaymentDescription = (payment: Failed, languageCode: string, translate: Translate): string | undefined =>
  payment.lastPaymentError
    ? (getLocalizedRecurringPaymentError(payment, languageCode, translate) ?? translate('RecurringPayment.lastDepositFailed'))
    : undefined;
