import { useState } from 'react';
import { useIsDetached } from '@/core/layout/layoutContexts';
import { createAccountStore } from '@/core/util/stores';
import type { Card, CardType } from '../../cardSchemas';
import { type RouteCardId, SingleUseCardId } from '../../details/routeCards';

export type CardFilter = { type: 'ALL' } | { type: 'BY_ID'; cardId: number } | { type: 'BY_TYPE'; cardType: CardType };
type Filters = { cardFilter: CardFilter; currencyFilter?: string };
export type FiltersState = Filters & {
  setCardFilter: (cardFilter: CardFilter) => void;
  setCurrencyFilter: (currencyFilter: string | undefined) => void;
};

const initialFilters: Filters = { cardFilter: { type: 'ALL' } };

/** Of a list that stands beside its details. */
export const useCardTransactionFiltersStore = createAccountStore<Filters>(() => initialFilters);
const setCardFilter = (cardFilter: CardFilter) => useCardTransactionFiltersStore.setState({ cardFilter });
const setCurrencyFilter = (currencyFilter: string | undefined) => useCardTransactionFiltersStore.setState({ currencyFilter });

/** Undefined for all cards; an empty list when none matches. */
export function getCardIdsFromFilter(cards: readonly Card[], filter: CardFilter): number[] | undefined {
  if (filter.type === 'BY_ID') return [filter.cardId];
  if (filter.type === 'BY_TYPE') return cards.filter(({ type }) => type === filter.cardType).map(({ id }) => id);
  return undefined;
}

export function getInitialCardFilter(cardId: RouteCardId | undefined): CardFilter {
  if (cardId === undefined) return { type: 'ALL' };
  return cardId === SingleUseCardId ? { type: 'BY_TYPE', cardType: 'SINGLE_USE' } : { type: 'BY_ID', cardId };
}

/** Shared by the detached lists; in a stack each opening has its own. */
export function useFiltersState(initialCardFilter: CardFilter): FiltersState {
  const isDetached = useIsDetached();
  const shared = useCardTransactionFiltersStore();
  const [ownCardFilter, setOwnCardFilter] = useState(initialCardFilter);
  const [ownCurrencyFilter, setOwnCurrencyFilter] = useState<string>();
  return isDetached
    ? { ...shared, setCardFilter, setCurrencyFilter }
    : {
        cardFilter: ownCardFilter,
        currencyFilter: ownCurrencyFilter,
        setCardFilter: setOwnCardFilter,
        setCurrencyFilter: setOwnCurrencyFilter,
      };
}
