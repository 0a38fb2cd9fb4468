import { useMemo } from 'react';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import type { Suggestion } from '@/core/ui/numpad/NumpadSuggestionList';
import { EmptyArray } from '@/core/util/empty';
import { useEventCallback } from '@/core/util/hooks';
import { useGetDepositSuggestedAmounts } from '@/features/payments/depositEndpoints';
import { logDepositEvent } from '../logging/depositLogging';
import { useDepositCurrency, useDepositMethod } from '../paying/depositFlowStore';
import type { Suggestions } from './keyboards';

type Options = { maximumFractionDigits: number; onSuggestionPress: (amount: number) => void };

/** What others often pay in with this method. */
export function useDepositSuggestions({ maximumFractionDigits, onSuggestionPress }: Options): Suggestions {
  const currency = useDepositCurrency();
  const providerId = useDepositMethod()?.method.providerId;
  const { data, isLoadingWithNoData } = useGetDepositSuggestedAmounts(
    currency && providerId !== undefined ? { path: { providerId }, query: { currency } } : null,
  );
  const format = useCurrencyFormatter('max-precision', currency, maximumFractionDigits);
  const suggestions = useMemo(
    (): readonly Suggestion<number>[] => data?.map((value) => ({ value, label: format(value) })) ?? EmptyArray,
    [data, format],
  );
  return {
    suggestions,
    suggestionsLoading: isLoadingWithNoData,
    onSuggestionPress: useEventCallback(({ value, disabled }: Suggestion<number>) => {
      if (disabled) return;
      onSuggestionPress(value);
      logDepositEvent('select-amount-suggestion-tapped', { value, suggestedAmounts: suggestions.map((suggestion) => suggestion.value) });
    }),
  };
}
