import { dispatch } from '@/core/centralStore/centralStore';
import { all, call, fork, pause, put, race, select, underLoader } from '@/core/centralStore/effects';
import { fetchSearchInitialDataLoader } from '@/core/centralStore/loaders';
import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { reportError } from '@/core/util/reportError';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { Time } from '@/core/util/time';
import { ensureHasInstruments } from '@/features/instruments/instrumentsStore';
import { maybeFetchWatchlists } from '@/features/watchlists/watchlistOperations';
import { getCustomerState } from '@/store/customer/customer';
import { fetchSearchFoldersAndWriteToLocalStorageOrThrow, parseAndConsumeSearchFoldersResponse } from '../folders/fetchSearchFolders';
import { getSearchConfig, getSearchPresetFilterQueriesCall } from '../searchCalls';
import { getSearchBaseConfig, getSearchPresetFilterQueries, searchSlice } from '../searchSlice';
import { fetchSearchScreenLists } from './fetchSearchScreenLists';

const { fetchInitialData, setInitialData } = searchSlice.actions.global;

/** Who knows what they look for needs no lists. */
const LISTS_PATIENCE = 3 * Time.SECOND;

export function* onFetchInitialData({ payload: { selectedAutomatedListId } }: ReturnType<typeof fetchInitialData>) {
  yield* underLoader(fetchSearchInitialDataLoader, function* () {
    void maybeFetchWatchlists();
    const lists = yield* fork(fetchListsAndFolders, selectedAutomatedListId);
    let language: string;
    do {
      language = getCurrentTranslationLanguageCode();
      const [baseConfig, presetFilterQueries] = yield* all([
        maybeFetchSearchBaseConfig(language),
        maybeFetchSearchPresetQueries(language),
        race({ isReady: call(() => lists.toPromise()), isTooLate: pause(LISTS_PATIENCE) }),
      ]);
      // Another language chosen meanwhile needs texts of its own.
      if (language === getCurrentTranslationLanguageCode()) yield* put(setInitialData({ baseConfig, presetFilterQueries }));
      yield* call(() => lists.toPromise());
    } while (language !== getCurrentTranslationLanguageCode());
  });
}

function* fetchListsAndFolders(selectedAutomatedListId: number | undefined) {
  yield* all([fetchSearchScreenLists(selectedAutomatedListId), call(fetchFolders)]);
}

function* maybeFetchSearchBaseConfig(language: string) {
  const known = yield* select(getSearchBaseConfig);
  if (known) return known;
  const result = yield* call(getSearchConfig.execute, { path: { language } });
  return result.ok ? result.data : undefined;
}

function* maybeFetchSearchPresetQueries(language: string) {
  const known = yield* select(getSearchPresetFilterQueries);
  if (known) return known;
  const { currentAccount, dealer, countryOfResidence: countryCode } = getCustomerState();
  if (!currentAccount || !dealer) return undefined;
  const query = { category: currentAccount.tradingType, env: currentAccount.type, dealer, countryCode };
  const result = yield* call(getSearchPresetFilterQueriesCall.execute, { path: { language }, query });
  return result.ok ? result.data : undefined;
}

/** Without them the search still finds everything. */
async function fetchFolders(): Promise<void> {
  const stamp = getSessionStamp();
  try {
    const response = await fetchSearchFoldersAndWriteToLocalStorageOrThrow();
    // The start page doesn't wait for the catalogue.
    void ensureHasInstruments().then(() => isCurrentSession(stamp) && parseAndConsumeSearchFoldersResponse(response));
  } catch (error) {
    reportError(error, 'Fetching the folders of the search');
    if (isCurrentSession(stamp)) dispatch(searchSlice.actions.global.setFoldersFailed());
  }
}
