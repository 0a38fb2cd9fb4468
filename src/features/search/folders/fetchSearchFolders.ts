/*
 * Gets the search folders from the service or from the device's copy, and turns the flat answer
 * into the folder map and root ids of the search store. These are two separate steps: the first
 * returns a response, the second takes one and needs the instruments in their store by then.
 * Parents, subfolders and counts are worked out once every folder has its entry.
 */
import { dispatch } from '@/core/centralStore/centralStore';
import type { SearchFoldersResponse } from '@/core/schemas/searchFolders';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { extractVisibleTickers, getTradedCategory } from '@/features/instruments/instrumentFacts';
import { getInstrumentsByTicker } from '@/features/instruments/instrumentsStore';
import { getAccountTradingType, getCustomerDealer } from '@/store/customer/customer';
import { getSearchFolders } from '../searchCalls';
import { searchSlice } from '../searchSlice';
import type { SearchFolder } from './searchFolder';

async function request(payload: Parameters<typeof getSearchFolders.execute>[0]): Promise<SearchFoldersResponse | null> {
  // A failed call becomes an exception, which leaves null with one meaning: nothing newer than the
  // version sent.
  const result = await getSearchFolders.execute(payload);
  if (!result.ok) throw new Error(`[getSearchFolders] ${result.error.type}`);
  return result.data;
}

/** The device's copy, while the service calls it current. */
export async function fetchSearchFoldersAndWriteToLocalStorageOrThrow(): Promise<SearchFoldersResponse> {
  const type = getTradedCategory(getAccountTradingType());
  const dealer = getCustomerDealer();
  if (!type || !dealer) throw new Error('[getSearchFolders] No trading type or dealer');
  const key = `searchFoldersResponse${type}-${dealer}` as const;
  const known = appLocalStorage.get(key);
  // With a copy of version 12 the service is asked about 12: null returns the copy, anything else
  // leads on to the request with version 0.
  if (known && !(await request({ path: { type, version: String(known.version) }, query: { dealer } }))) return known;
  const response = await request({ path: { type, version: '0' }, query: { dealer } });
  if (!response) throw new Error('[getSearchFolders] Passed version "0" but still received empty response');
  void appLocalStorage.set(key, response);
  return response;
}

/** Needs the catalogue: what it lacks is left out. */
export function parseAndConsumeSearchFoldersResponse({ folders, instrumentsByFolder }: SearchFoldersResponse): void {
  const instrumentsByTicker = getInstrumentsByTicker();
  // The first folder of the answer counts as the root. It gets no entry of its own, and its
  // children become the root folders.
  const rootId = folders[0]?.id;
  const foldersById: Record<number, SearchFolder> = {};
  for (const { id, baseFolderId, localizationKey, readableCaption, icon, algoliaFacets = [], initialFacetValue } of folders) {
    if (id === rootId) continue;
    const common = {
      id,
      parentFolderId: baseFolderId,
      localizationKey: `search.folder.label.${localizationKey}`,
      icon,
      fallbackText: readableCaption,
    };
    // Browsing needs both a facet and a first value: facets ['sector', 'country'] with the value
    // 'Energy' start from { sector: ['Energy'] }. Without either of them the folder is a preset.
    const [firstFacet] = algoliaFacets;
    foldersById[id] =
      firstFacet && initialFacetValue
        ? { ...common, type: 'browsing', algoliaFacets, initialRefinement: { [firstFacet]: [initialFacetValue] } }
        : { ...common, type: 'preset', subfolderIds: [], tickers: [], instrumentsCountIncludingSubfoldersRecursive: 0 };
  }

  const rootFolderIds: number[] = [];
  // A second pass, since a child may come before its parent in the answer.
  for (const { id } of folders) {
    const folder = foldersById[id];
    if (!folder) continue;
    const getParent = ({ parentFolderId }: SearchFolder) => (parentFolderId === undefined ? undefined : foldersById[parentFolderId]);
    if (folder.parentFolderId === rootId) rootFolderIds.push(id);
    const parent = getParent(folder);
    if (parent?.type === 'preset') parent.subfolderIds.push(id);
    if (folder.type !== 'preset') continue;
    folder.tickers = extractVisibleTickers(instrumentsByFolder[id] ?? [], instrumentsByTicker);
    // Two folders that name each other as their parent must not hold up the app.
    const counted = new Set<SearchFolder>();
    // Adds the folder's tickers to itself and to each preset above it: with 2 in a parent and 3 in
    // its child, the child ends at 3 and the parent at 5. A browsing folder or a missing parent
    // ends the walk.
    for (let each: SearchFolder | undefined = folder; each?.type === 'preset' && !counted.has(each); each = getParent(each)) {
      counted.add(each);
      each.instrumentsCountIncludingSubfoldersRecursive += folder.tickers.length;
    }
  }
  dispatch(searchSlice.actions.global.setFolders({ rootFolderIds, foldersById }));
}
