import { dispatch } from '@/core/centralStore/centralStore';
import { searchSlice } from './searchSlice';

/** Loads what the search shows before anything is typed. */
export const fetchInitialSearchData = (options: { selectedAutomatedListId?: number } = {}): void =>
  dispatch(searchSlice.actions.global.fetchInitialData(options));
