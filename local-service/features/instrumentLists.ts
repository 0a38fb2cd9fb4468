import type { AutomatedInstrumentsList, AutomatedListComputedData } from '@/core/schemas/instrumentLists';
import { Time } from '@/core/util/time';
import { useGetEmptyPortfolioList } from '@/features/portfolio/emptyPortfolioList';
import { getAutomatedListById, useGetFeaturedListEndpoint } from '@/features/search/automatedListCalls';
import { getAutomatedListGroups } from '@/features/search/searchCalls';
import { watchlistsWsClient } from '@/features/watchlists/watchlistsWsClient';
import type { Account } from '../customers';
import { type Listing, listings } from '../listings';
import { Refusal, type Service } from '../service';
import { answerWatchlists } from './watchlists';

type Category = Listing['category'];
type Choose = (listings: readonly Listing[], getChange: (listing: Listing) => number) => readonly Listing[];
type Description = [icon: string, caption: string, choose: Choose, description?: string];

const MOST = 40;
const named =
  (...words: string[]): Choose =>
  (all) =>
    all.filter(({ fullName }) => words.some((word) => fullName.includes(word)));
const ofType =
  (type: Listing['type']): Choose =>
  (all) =>
    all.filter((listing) => listing.type === type);

// Signs that every machine can draw, also one without emoji.
const today: Description[] = [
  ['▲', 'Winners', (all, getChange) => all.filter((each) => getChange(each) > 0).toSorted((a, b) => getChange(b) - getChange(a))],
  ['▼', 'Losers', (all, getChange) => all.filter((each) => getChange(each) < 0).toSorted((a, b) => getChange(a) - getChange(b))],
  ['★', 'Popular', (all) => all.slice(0, 12)],
];

const themes: Record<Category, Description[]> = {
  EQUITY: [
    ['☀', 'Clean energy', named('Utilities', 'Growth'), 'Power from wind, sun and water'],
    ['⚙', 'Robots', named('Robotics', 'Engines', 'Networks'), 'Machines that work, and what connects them'],
    ['⊕', 'Whole world', named('World', 'Emerging')],
    ['✚', 'Health', named('Biotech', 'Optics')],
    ['⌂', 'Property', named('Homes', 'Property')],
    ['☂', 'Water', named('Water')],
    ['✈', 'Travel and leisure', named('Hotels', 'Rail', 'Brewing')],
    ['£', 'Dividends', named('Dividends', 'Income')],
    ['⚓', 'Transport', named('Shipping', 'Logistics', 'Motors')],
    ['⚖', 'Government bonds', named('Gilts', 'Government Bonds')],
    ['✂', 'Fashion', named('Fashion', 'Textiles'), 'What people wear, and who makes it'],
    // Nothing is listed for it yet.
    ['☄', 'Space', () => []],
  ],
  CFD: [
    ['€', 'Currencies', ofType('FOREX')],
    ['◆', 'Indices', ofType('INDEX')],
    ['⚒', 'Commodities', ofType('FUTURES')],
    ['⌂', 'Companies', ofType('STOCK')],
  ],
  CRYPTO: [['◎', 'All coins', (all) => all]],
};

const getCategory = ({ tradingType }: Account): Category => (tradingType === 'CFD' || tradingType === 'CRYPTO' ? tradingType : 'EQUITY');

/** The lists that the service composes, by the category of their instruments. Watchlists may pin them. */
export function createInstrumentLists({ market }: Service) {
  const getChange = ({ ticker }: Listing): number => {
    // As the client shows it.
    const hours = { isExtended: true };
    const [price, reference] = [market.getPrice(ticker, hours), market.getReferencePrice(ticker, hours)];
    return price && reference ? price.bid / reference.price - 1 : 0;
  };
  let lastId = 900;
  const createList = (category: Category, [icon, readableCaption, choose, readableDescription]: Description) => {
    const id = ++lastId;
    const localizationKey = readableCaption.toLowerCase().replaceAll(' ', '-');
    const metadata = {
      id: id + 1000,
      localizationKey,
      icon,
      readableCaption,
      readableDescription,
      contentsLocked: true,
      metadataLocked: true,
    };
    const listed = listings.filter((listing) => listing.category === category && listing.tradable && !listing.suspension);
    /** What customers may have on display. */
    let given = new Set<string>();
    const get = (): Required<AutomatedInstrumentsList> => {
      const changes = new Map(listed.map((listing) => [listing, getChange(listing)]));
      const chosen = choose(listed, (listing) => changes.get(listing) ?? 0).slice(0, MOST);
      const instruments = chosen.map(({ ticker }) => ticker);
      given.add(instruments.join());
      return { id, metadata, instrumentSet: { id: id + 2000, instruments } };
    };
    return {
      get,
      /** Nothing if everybody has it as it is. */
      getChanged: () => {
        if (given.size === 0) return undefined;
        const { instrumentSet } = get();
        const hasChanged = given.size > 1;
        given = new Set([instrumentSet.instruments.join()]);
        return hasChanged ? instrumentSet : undefined;
      },
      id,
      metadata,
    };
  };
  const createGroups = (category: Category) => ({
    today: today.map((description) => createList(category, description)),
    themes: themes[category].map((description) => createList(category, description)),
  });
  const groups = { EQUITY: createGroups('EQUITY'), CFD: createGroups('CFD'), CRYPTO: createGroups('CRYPTO') };
  const all = Object.values(groups).flatMap((group) => [...group.today, ...group.themes]);
  return {
    getGroups: (account: Account) => groups[getCategory(account)],
    find: (id: number) => all.find((list) => list.id === id)?.get(),
    getChanged: () => all.flatMap((list) => list.getChanged() ?? []),
    findByMetadataId: (id: number) => all.find(({ metadata }) => metadata.id === id)?.get(),
  };
}

export type InstrumentLists = ReturnType<typeof createInstrumentLists>;

/** The prices that are sent beside lists. */
export const computeListData = ({ market }: Service, tickers: readonly string[]): AutomatedListComputedData =>
  Object.fromEntries(
    tickers.flatMap((ticker) => {
      const [price, reference] = [market.getPrice(ticker), market.getReferencePrice(ticker)];
      if (!price) return [];
      const deviation = reference ? { price: reference.price, timestamp: reference.at } : null;
      return [[ticker, { price: { buy: price.bid, sell: price.ask, timestamp: price.at }, deviation }]];
    }),
  );

export function answerInstrumentLists(service: Service): void {
  const lists = createInstrumentLists(service);

  const compute = (tickers: readonly string[]) => computeListData(service, tickers);

  service.answer(getAutomatedListGroups, ({ account }) => {
    const groups = lists.getGroups(account);
    const withInstruments = groups.today.map((list) => list.get());
    return {
      data: [
        { id: 'today', nameLocalizationKey: 'today', readableName: 'Today', previewEnabled: true, content: withInstruments },
        {
          id: 'themes',
          nameLocalizationKey: 'themes',
          readableName: 'Themes',
          previewEnabled: false,
          // The instruments of a theme come when somebody opens it.
          content: groups.themes.map(({ id, metadata }) => ({ id, metadata })),
        },
      ],
      computedData: compute(withInstruments.flatMap(({ instrumentSet }) => instrumentSet.instruments)),
    };
  });
  service.answer(getAutomatedListById, ({ path }) => {
    const data = lists.find(Number(path.id));
    if (!data) throw new Refusal(404, { code: 'ListNotFound' });
    return { data, computedData: compute(data.instrumentSet.instruments) };
  });
  service.answer(useGetFeaturedListEndpoint, ({ account }) => {
    const data = lists.getGroups(account).today.at(-1)?.get();
    return data ? { data, computedData: compute(data.instrumentSet.instruments) } : null;
  });
  service.answer(useGetEmptyPortfolioList, ({ account }) => {
    const data = lists.getGroups(account).today.at(0)!.get();
    return { data, computedData: compute(data.instrumentSet.instruments) };
  });
  answerWatchlists(service, lists);
  setInterval(() => {
    if (service.socket.connections.size === 0) return;
    for (const { id, instruments } of lists.getChanged()) {
      for (const connection of service.socket.connections) {
        connection.emit(watchlistsWsClient, 'watchlist', { watchlistId: id, instrumentCodes: instruments });
      }
    }
  }, Time.MINUTE).unref?.();
}
