import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import type { InstrumentCategory } from '@/core/schemas/instrumentCategory';
import type { BackendSearchFolder } from '@/core/schemas/searchFolders';
import { isInstrumentVisible } from '@/features/instruments/instrumentFacts';
import { getIsSearchResultInstrumentViewOnlyForTradingTypeAndDealer } from '@/features/instruments/viewOnly';
import { getSearchConfig, getSearchFolders, getSearchPresetFilterQueriesCall } from '@/features/search/searchCalls';
import { type Listing, listings } from '../listings';
import type { Service } from '../service';
import { exchangesResponse } from '../stockExchanges';

export function answerSearch(service: Service): void {
  service.answer(getSearchConfig, ({ headers }) => ({
    credentials: { applicationId: `http://${headers.host}/live`, searchApiKey: 'search-only' },
    indices: { instruments: { primary: 'instruments' } },
    search: { debounceMs: 20, tradableInstrumentPageSize: 20 },
  }));
  service.answer(getSearchPresetFilterQueriesCall, ({ query }) => ({
    root: { filters: 'listed', optionalFilters: [] },
    strictRoot: {
      filters: ['offered', query.get('category'), query.get('dealer'), query.get('countryCode') ?? ''].join(':'),
      optionalFilters: [],
    },
  }));
  service.answer(getSearchFolders, ({ path }) => {
    const response = folders[path.type as InstrumentCategory];
    return path.version === String(response.version) ? null : response;
  });
  service.answerAnyone(hostedSearch, ({ body }) => ({ results: body.requests.map(search) }));
}

const TextsSchema = z.array(z.string()).default([]);
const RequestSchema = z.object({
  query: z.string().default(''),
  page: z.number().default(0),
  hitsPerPage: z.number().default(20),
  filters: z.string().default(''),
  facets: z.union([TextsSchema, z.string().transform((name) => [name])]).default([]),
  /** One value of each list. */
  facetFilters: z.array(z.union([z.string().transform((filter) => [filter]), z.array(z.string())])).default([]),
  highlightPreTag: z.string().default('<em>'),
  highlightPostTag: z.string().default('</em>'),
  clickAnalytics: z.boolean().default(false),
});

/** What the hosted search's own client sends. */
const hostedSearch = createEndpoint({
  access: 'read',
  route: {
    name: 'hostedSearch',
    method: 'POST',
    path: '/1/indexes/*/queries',
    payload: { body: z.object({ requests: z.array(z.looseObject({ indexName: z.string() })) }) },
    response: z.object({ results: z.array(z.unknown()) }),
  },
});

type Entry = { listing: Listing; exchangeName: string; exchangeKey: string; words: string; facets: Record<string, string[]> };

const exchangesBySchedule = new Map(
  exchangesResponse.items.flatMap((exchange) => exchange.workingSchedules.map(({ id }) => [id, exchange] as const)),
);

const entries = listings.filter(isInstrumentVisible).map((listing): Entry => {
  const exchange = exchangesBySchedule.get(listing.exchangeId);
  const { shortName, fullName, isin = '', supportedCountries = {} } = listing;
  return {
    listing,
    exchangeName: exchange?.readableCaption ?? '',
    exchangeKey: exchange?.localizationKey ?? '',
    words: ` ${shortName} ${fullName} ${isin}`.toLowerCase(),
    facets: {
      category: [listing.category],
      type: [listing.type],
      exchangeName: exchange ? [exchange.readableCaption] : [],
      dealerExclusions: listing.dealerExclusions ?? [],
      isaIneligible: [String(listing.isaIneligible ?? false)],
      sippIneligible: [String(listing.sippIneligible ?? false)],
      dealersWithSupportedCountries: Object.keys(supportedCountries),
      ...Object.fromEntries(
        Object.entries(supportedCountries).map(([dealer, countries]) => [`supportedCountriesByDealer.${dealer}`, countries]),
      ),
    },
  };
});

/** Those that the preset filters above name. */
function createFilter(filters: string): (entry: Entry) => boolean {
  const [name, category, dealer, countryCode] = filters.split(':');
  if (name !== 'offered') return () => true;
  return ({ listing }) =>
    listing.tradable !== false &&
    !getIsSearchResultInstrumentViewOnlyForTradingTypeAndDealer(
      { ...listing, supportedCountriesByDealer: listing.supportedCountries },
      category as never,
      dealer as never,
      countryCode,
    );
}

/** Lower is better: its symbol, then what begins with the query, then words that do, then what just holds it. */
function rank({ listing: { shortName, fullName }, words }: Entry, query: string, parts: readonly string[]): number {
  const symbol = shortName.toLowerCase();
  if (symbol === query) return 0;
  if (fullName.toLowerCase().startsWith(query)) return 1;
  if (symbol.startsWith(query)) return 2;
  return parts.every((part) => words.includes(` ${part}`)) ? 3 : 4;
}

function search(request: unknown) {
  // The client may put the parameters beside the index or into a record of their own.
  const { params, ...rest } = request as { params?: object };
  const { query, page, hitsPerPage, filters, facets, facetFilters, clickAnalytics, ...tags } = RequestSchema.parse({ ...rest, ...params });
  const startedAt = performance.now();
  const text = query.trim().toLowerCase();
  const parts = text.split(/\s+/).filter(Boolean);
  const isWanted = createFilter(filters);
  const found = entries
    .filter(
      (entry) =>
        parts.every((part) => entry.words.includes(part)) &&
        facetFilters.every((values) =>
          values.some((value) => {
            const colon = value.indexOf(':');
            return entry.facets[value.slice(0, colon)]?.includes(value.slice(colon + 1));
          }),
        ) &&
        isWanted(entry),
    )
    .map((entry) => ({ entry, rank: text ? rank(entry, text, parts) : 0 }))
    .toSorted((a, b) => a.rank - b.rank)
    .map(({ entry }) => entry);

  const mark = (name: string, value: string) => {
    const pattern = parts.map((part) => part.replace(/[^\p{L}\p{N}]/gu, String.raw`\$&`)).join('|');
    // Markets aren't searched by name.
    const marked =
      pattern && name !== 'exchangeName'
        ? value.replace(new RegExp(pattern, 'gi'), `${tags.highlightPreTag}$&${tags.highlightPostTag}`)
        : value;
    return { value: marked, matchLevel: marked === value ? 'none' : 'full', matchedWords: parts };
  };
  return {
    query,
    page,
    hitsPerPage,
    nbHits: found.length,
    nbPages: Math.ceil(found.length / hitsPerPage),
    exhaustiveNbHits: true,
    processingTimeMS: Math.round(performance.now() - startedAt),
    params: '',
    index: 'instruments',
    queryID: clickAnalytics ? `query-${query}` : undefined,
    // As an index does that has the library's own events switched on.
    _automaticInsights: true,
    facets: Object.fromEntries(facets.map((name) => [name, count(found.flatMap((entry) => entry.facets[name] ?? []))])),
    hits: found.slice(page * hitsPerPage, (page + 1) * hitsPerPage).map(({ listing, exchangeName, exchangeKey }) => {
      const texts = { shortName: listing.shortName, name: listing.fullName, fullName: listing.fullName, exchangeName };
      return {
        objectID: listing.ticker,
        ...texts,
        exchangeKey,
        type: listing.type,
        category: listing.category,
        dealerExclusions: listing.dealerExclusions,
        supportedCountriesByDealer: listing.supportedCountries,
        isaIneligible: listing.isaIneligible,
        sippIneligible: listing.sippIneligible,
        _highlightResult: Object.fromEntries(Object.entries(texts).map(([name, value]) => [name, mark(name, value)])),
      };
    }),
  };
}

function count(values: readonly string[]): Record<string, number> {
  const counts: Record<string, number> = {};
  for (const value of values) counts[value] = (counts[value] ?? 0) + 1;
  return counts;
}

type Folder = {
  key: string;
  caption: string;
  holds?: (entry: Entry) => boolean;
  subfolders?: Folder[];
  /** Narrowed down by the hosted search. */
  browse?: { facets: string[]; value: string };
};

const byExchange = (category: InstrumentCategory, type: string): Folder[] =>
  exchangesResponse.items
    .filter((exchange) => exchange.type === category)
    .map(({ localizationKey, readableCaption }) => ({
      key: localizationKey.replace('exchange.', ''),
      caption: readableCaption,
      holds: ({ listing, exchangeKey }: Entry) => listing.type === type && exchangeKey === localizationKey && !isTrust(listing),
    }));
const isTrust = ({ fullName }: Listing) => fullName.endsWith('Investment Trust');
const isNamed =
  (type: string, pattern: RegExp) =>
  ({ listing }: Entry) =>
    listing.type === type && pattern.test(listing.fullName);
const isOfType =
  (type: string) =>
  ({ listing }: Entry) =>
    listing.type === type;

const trees: Record<InstrumentCategory, Folder[]> = {
  EQUITY: [
    { key: 'shares', caption: 'Shares', subfolders: byExchange('EQUITY', 'STOCK') },
    {
      key: 'funds',
      caption: 'Funds',
      subfolders: [
        { key: 'bond-funds', caption: 'Bonds', holds: isNamed('ETF', /Bonds|Gilts/) },
        { key: 'dividend-funds', caption: 'Dividends', holds: isNamed('ETF', /Dividends/) },
        { key: 'property-funds', caption: 'Property', holds: isNamed('ETF', /Property/) },
        { key: 'share-funds', caption: 'Shares', holds: isNamed('ETF', /^(?!.*(Bonds|Gilts|Dividends|Property))/) },
      ],
    },
    { key: 'trusts', caption: 'Investment trusts', holds: ({ listing }) => isTrust(listing) },
    { key: 'by-kind', caption: 'By kind and market', browse: { facets: ['category', 'type', 'exchangeName'], value: 'EQUITY' } },
  ],
  CFD: [
    { key: 'indices', caption: 'Indices', holds: isOfType('INDEX') },
    { key: 'currencies', caption: 'Currencies', holds: isOfType('FOREX') },
    { key: 'commodities', caption: 'Commodities', holds: isOfType('FUTURES') },
    { key: 'by-kind', caption: 'By kind and market', browse: { facets: ['category', 'type', 'exchangeName'], value: 'CFD' } },
  ],
  CRYPTO: [{ key: 'coins', caption: 'Coins', holds: isOfType('CRYPTO') }],
};

const folders = Object.fromEntries(
  Object.entries(trees).map(([category, tree]) => [category, list(category as InstrumentCategory, tree)]),
) as Record<InstrumentCategory, ReturnType<typeof list>>;

function list(category: InstrumentCategory, tree: readonly Folder[]) {
  const records: BackendSearchFolder[] = [{ id: 1, localizationKey: 'root', readableCaption: 'Browse' }];
  const instrumentsByFolder: Record<string, string[]> = {};
  const add = (parentId: number, { key, caption, holds, subfolders = [], browse }: Folder) => {
    const id = records.length + 1;
    records.push({
      id,
      baseFolderId: parentId,
      localizationKey: key,
      readableCaption: caption,
      ...(browse && { algoliaFacets: browse.facets, initialFacetValue: browse.value }),
    });
    if (holds) {
      instrumentsByFolder[id] = entries
        .filter((entry) => entry.listing.category === category && holds(entry))
        .map(({ listing }) => listing.ticker);
    }
    for (const folder of subfolders) add(id, folder);
  };
  for (const folder of tree) add(1, folder);
  // As long as the catalogue stays the same, so do they.
  return { folders: records, instrumentsByFolder, version: entries.length };
}
