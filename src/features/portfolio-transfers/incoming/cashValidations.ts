import { useMemo } from 'react';
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { Predicates } from '@/core/util/predicates';
import { useGetIsaAllowance } from '@/features/payments/isaAllowance';
import { isTradingTypeIsa, useAccountTradingType } from '@/store/customer/customer';

/** More than nothing, and no more than there is. */
export function usePortfolioTransferCashValidations(limit: number | undefined) {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('monetary-precision');
  return useMemo(
    () => [
      { error: translate('Error.invalid'), isValid: (text: string) => Predicates.isNotZero(Number(text)) },
      ...(limit !== undefined
        ? [
            {
              error: translate('portfolio-transfer.incoming.cash.too-much', { amount: format(limit) }),
              isValid: (text: string) => Predicates.maxValue(limit)(Number(text)),
            },
          ]
        : []),
    ],
    [translate, format, limit],
  );
}

/** What this tax year's money counts towards, in an ISA. */
export function useIsaAllowanceLeft(): number | undefined {
  const isIsa = isTradingTypeIsa(useAccountTradingType());
  return useGetIsaAllowance(isIsa ? {} : null).data?.totalIsaRemaining;
}
