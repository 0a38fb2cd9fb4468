import { notBuilt } from '@/core/util/notBuilt';

/** Loads what the search shows before anything is typed. */
export const fetchInitialSearchData = (_options: { selectedAutomatedListId?: number }): void => notBuilt('the instrument search');
