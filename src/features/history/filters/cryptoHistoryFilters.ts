import { useState } from 'react';
import { type Store, createAccountStore, createAppStore } from '@/core/util/stores';
import type { HistoryPredefinedPeriod } from '../historyRecords';

export type CryptoHistoryFilterValues = {
  typesFilter?: readonly string[];
  statusesFilter?: readonly string[];
  /** Tickers. */
  coinsFilter?: readonly string[];
  datesFilter?: HistoryPredefinedPeriod;
};

export type CryptoHistoryFiltersState = CryptoHistoryFilterValues & {
  setTypesFilter: (value: CryptoHistoryFilterValues['typesFilter']) => void;
  setStatusesFilter: (value: CryptoHistoryFilterValues['statusesFilter']) => void;
  setCoinsFilter: (value: CryptoHistoryFilterValues['coinsFilter']) => void;
  setDatesFilter: (value: CryptoHistoryFilterValues['datesFilter']) => void;
  resetAllFilters: () => void;
};

const none: CryptoHistoryFilterValues = {
  typesFilter: undefined,
  statusesFilter: undefined,
  coinsFilter: undefined,
  datesFilter: undefined,
};

const initialise =
  (initial?: CryptoHistoryFilterValues) =>
  (set: (values: Partial<CryptoHistoryFiltersState>) => void): CryptoHistoryFiltersState => ({
    ...none,
    ...initial,
    setTypesFilter: (typesFilter) => set({ typesFilter }),
    setStatusesFilter: (statusesFilter) => set({ statusesFilter }),
    setCoinsFilter: (coinsFilter) => set({ coinsFilter }),
    setDatesFilter: (datesFilter) => set({ datesFilter }),
    resetAllFilters: () => set(none),
  });

export const createCryptoHistoryFiltersStore = (initial?: CryptoHistoryFilterValues): Store<CryptoHistoryFiltersState> =>
  createAppStore<CryptoHistoryFiltersState>('It goes with the component that has it', initialise(initial));

/** For filters that stand in a cell of their own, beside the list. */
export const useGlobalCryptoHistoryFiltersStore = createAccountStore<CryptoHistoryFiltersState>(initialise());
/** @public */
export const resetCryptoHistoryFiltersStore = (): void => useGlobalCryptoHistoryFiltersStore.getState().resetAllFilters();

/** For one component, as long as it lives. */
export function useLocalCryptoHistoryFiltersStore(initial?: CryptoHistoryFilterValues): CryptoHistoryFiltersState {
  const [useStore] = useState(() => createCryptoHistoryFiltersStore(initial));
  return useStore();
}

export const countActiveFilters = ({ typesFilter, statusesFilter, coinsFilter, datesFilter }: CryptoHistoryFilterValues): number =>
  (typesFilter?.length ?? 0) + (coinsFilter?.length ?? 0) + (statusesFilter?.length ?? 0) + (datesFilter ? 1 : 0);

const orNone = (values: readonly string[] | undefined): string[] | undefined => (values?.length ? [...values] : undefined);

/** An empty list would match nothing. */
export const toSearchBody = ({ typesFilter, statusesFilter, coinsFilter, datesFilter }: CryptoHistoryFilterValues) => ({
  types: orNone(typesFilter),
  statuses: orNone(statusesFilter),
  tickers: orNone(coinsFilter),
  periodStart: datesFilter?.startDate,
  periodEnd: datesFilter?.endDate,
});
