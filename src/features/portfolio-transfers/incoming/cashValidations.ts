import { useMemo } from 'react';
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { Predicates } from '@/core/util/predicates';

/** More than nothing, and no more than there is. */
export function usePortfolioTransferCashValidations(limit: number | undefined) {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('monetary-precision');
  return useMemo(
    () => [
      { error: translate('Error.invalid'), isValid: (text: string) => Predicates.isNotZero(Number(text)) },
      ...(limit
        ? [
            {
              error: translate('Error.invalid.amount', { amount: format(limit) }),
              isValid: (text: string) => Predicates.maxValue(limit)(Number(text)),
            },
          ]
        : []),
    ],
    [translate, format, limit],
  );
}
