import { createAccountStore } from '@/core/util/stores';
import type { HistoryPredefinedPeriod } from '../historyRecords';

type Filters = { typesFilter?: readonly string[]; datesFilter?: HistoryPredefinedPeriod };

/** One for all pies. */
const usePieHistoryFiltersStore = createAccountStore<Filters>(() => ({}));

export const PieHistoryFiltersActions = {
  setTypesFilter: (typesFilter: Filters['typesFilter']): void => usePieHistoryFiltersStore.setState({ typesFilter }),
  setDatesFilter: (datesFilter: Filters['datesFilter']): void => usePieHistoryFiltersStore.setState({ datesFilter }),
  resetAllFilters: (): void => usePieHistoryFiltersStore.setState({ typesFilter: undefined, datesFilter: undefined }),
};

/** @public */
export const getPieHistoryFiltersValue = <Name extends keyof Filters>(name: Name): Filters[Name] =>
  usePieHistoryFiltersStore.getState()[name];
export const usePieHistoryFiltersSelector = <Name extends keyof Filters>(name: Name): Filters[Name] =>
  usePieHistoryFiltersStore((filters) => filters[name]);
