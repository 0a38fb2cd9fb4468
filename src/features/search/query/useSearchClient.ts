/*
 * Supplies the client, the index name and the options of the hosted search once the store holds a
 * configuration. The client lives in the module and not in a component, so mounting again finds
 * the same one.
 */
import { useMemo } from 'react';
import { useReduxState } from '@/core/centralStore/centralStore';
import { type SearchClient, createSearchClient } from '@/platform/createSearchClient';
import { getSearchBaseConfig } from '../searchSlice';
import type { SearchBaseConfig } from './searchSchemas';

type Credentials = Pick<SearchBaseConfig, 'applicationId' | 'searchApiKey'>;

/** The library asks once before it knows what for. */
function withoutEmptyRequests(client: SearchClient): SearchClient {
  // One request with a page size sends the whole batch. Otherwise each request gets an empty
  // result of its own, as the library expects one result per request.
  const search = ((requests: { params?: { hitsPerPage?: number } }[]) =>
    requests.some(({ params }) => params?.hitsPerPage)
      ? client.search(requests as never)
      : Promise.resolve({ results: requests.map(() => ({ hits: [], nbHits: 0, nbPages: 0, page: 0 })) })) as SearchClient['search'];
  return { ...client, search };
}

/** One for the app: it remembers answers. */
let current: (Credentials & { client: SearchClient }) | undefined;

function getClient({ applicationId, searchApiKey }: Credentials): SearchClient {
  // Another application or key replaces the client and what it remembers. A configuration that
  // differs only in its index keeps it.
  if (current?.applicationId !== applicationId || current.searchApiKey !== searchApiKey) {
    current = { applicationId, searchApiKey, client: withoutEmptyRequests(createSearchClient(applicationId, searchApiKey)) };
  }
  return current.client;
}

const future = { preserveSharedStateOnUnmount: false };

/** Nothing until the service has said whom to ask. */
export function useSearchClient() {
  const baseConfig = useReduxState(getSearchBaseConfig);
  return useMemo(() => baseConfig && { client: getClient(baseConfig), indexName: baseConfig.index, future }, [baseConfig]);
}
