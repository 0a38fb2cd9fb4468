/*
 * Keeps the watchlists of accounts in memory and answers the requests to read, create, delete,
 * rename, fill and reorder them. An account's lists are made when it is first asked about, and
 * from then on the same stored array is changed in place, so the handlers reach it through
 * getLists or find. A pinned automated list is stored with the metadata of its source, whose id
 * lets reading pick up the current instruments. A refused request throws before a list is changed.
 */
import type { InstrumentsListMetadata } from '@/core/schemas/instrumentLists';
import {
  useCreateWatchlist,
  useDeleteWatchlist,
  useEditWatchlist,
  useGetWatchlistsEndpoint,
  useSetWatchlistInstruments,
  useSetWatchlistsOrder,
} from '@/features/watchlists/watchlistEndpoints';
import type { Watchlist } from '@/features/watchlists/watchlistSchemas';
import { watchlistsWsClient } from '@/features/watchlists/watchlistsWsClient';
import type { Account } from '../customers';
import { toGerman } from '../germanAnswers';
import { smallCompanies } from '../listings';
import { Refusal, type Service } from '../service';
import type { InstrumentLists } from './instrumentLists';

const MOST_INSTRUMENTS = 100;

type NewList = { metadata: Omit<InstrumentsListMetadata, 'id'>; instruments: string[] };

const favourites = { localizationKey: 'favourites', readableCaption: 'Favourites', metadataLocked: true };
const firstLists: Partial<Record<Account['tradingType'], NewList[]>> = {
  CFD: [{ metadata: favourites, instruments: ['MERI100', 'NORTHOIL', 'GOLD', 'EURUSD', 'GBPUSD', 'GERM40'] }],
  CRYPTO: [{ metadata: favourites, instruments: ['NOVA', 'AURI', 'BERY', 'CIND'] }],
};
const favouriteShares: NewList = {
  metadata: favourites,
  // The second isn't listed any more: it stays, and isn't shown.
  instruments: ['CDNC_EQ', 'WREN_EQ', 'WRLD_EQ', 'ALDR_EQ', 'BRKL_EQ', 'ESKR_EQ', 'DUNE_EQ', 'HLCN_EQ'],
};
/** With those that their customers have made. */
const ofShares: NewList[] = [
  favouriteShares,
  { metadata: { readableCaption: 'Long run' }, instruments: ['WRLD_EQ', 'GILT_EQ', 'FLNT_EQ'] },
  { metadata: { readableCaption: 'Dividends' }, instruments: [] },
];
/** Of the customer with the longest portfolio: it takes no more. */
const fullList: NewList = {
  metadata: { readableCaption: 'A hundred companies' },
  instruments: smallCompanies.slice(0, MOST_INSTRUMENTS).map(({ ticker }) => ticker),
};

/** Each account's lists of instruments. */
export function answerWatchlists({ answer, socket, isGerman, now }: Service, automated: InstrumentLists): void {
  const startedAt = now();
  const listsByAccount = new Map<number, Watchlist[]>();
  let lastId = 0;
  const createList = ({ metadata, instruments }: NewList): Watchlist => {
    // One counter serves all accounts, so a list's id is unique across them: the third list gets
    // 3, its metadata 10003 and its instrument set 20003. The metadata is copied, because renaming
    // writes into it and the templates above are shared.
    const id = ++lastId;
    return { id, metadata: { ...metadata, id: 10_000 + id }, instrumentSet: { id: 20_000 + id, instruments } };
  };
  const getLists = ({ id, customerId, tradingType, createdDate }: Account): Watchlist[] => {
    let lists = listsByAccount.get(id);
    if (!lists) {
      // An account opened while the service runs starts with favourites only. This matters just
      // for trading types without an entry in firstLists.
      const isNew = Date.parse(createdDate) >= startedAt;
      const first = [...(firstLists[tradingType] ?? (isNew ? [favouriteShares] : ofShares)), ...(customerId === 5 ? [fullList] : [])];
      lists = (isGerman({ id: customerId }) ? toGerman(first) : first).map(createList);
      listsByAccount.set(id, lists);
    }
    return lists;
  };
  const find = (account: Account, id: string): Watchlist => {
    // Only this account's lists are searched, so another account's id ends in the same 404 as one
    // that isn't a number, which becomes NaN and equals nothing.
    const list = getLists(account).find((each) => each.id === Number(id));
    if (!list) throw new Refusal(404, { code: 'ListNotFound' });
    return list;
  };
  const refuse = (type: string) => new Refusal(400, { code: 'BusinessException', context: { type } });
  /** A pinned list shows what the automated one holds now. */
  const refresh = (list: Watchlist): Watchlist => {
    // Answers with a copy; the stored list keeps the instruments it had when it was pinned.
    const source = automated.findByMetadataId(list.metadata.id);
    return source ? { ...list, instrumentSet: source.instrumentSet } : list;
  };

  answer(useGetWatchlistsEndpoint, ({ account }) => ({
    maxAllowedInstruments: MOST_INSTRUMENTS,
    lists: getLists(account).map(refresh),
  }));
  answer(useCreateWatchlist, ({ account, body: { metadata, instrumentSet } }) => {
    // A metadata id in the body means pinning an automated list; without one the customer makes a
    // list of their own.
    const source = metadata.id === undefined ? undefined : automated.findByMetadataId(metadata.id);
    if (metadata.id !== undefined && !source) throw new Refusal(404, { code: 'ListNotFound' });
    const lists = getLists(account);
    if (source && lists.some((list) => list.metadata.id === source.metadata.id)) throw refuse('ListAlreadyPinned');
    const instruments = instrumentSet?.instruments ?? [];
    if (instruments.length > MOST_INSTRUMENTS) throw refuse('TooManyInstruments');
    const list = createList({ metadata: { ...metadata, readableCaption: metadata.readableCaption ?? '' }, instruments });
    // createList has given the metadata a new id. A pinned list needs that of its source back, or
    // refresh and the check for a second pin wouldn't recognise it.
    lists.push(source ? { id: list.id, metadata: source.metadata, instrumentSet: source.instrumentSet } : list);
    return lists.at(-1)!;
  });
  answer(useDeleteWatchlist, ({ account, path }) => {
    const list = find(account, path.id);
    // Favourites have a locked name but open contents, and must stay. A list with both locks can
    // be removed.
    if (list.metadata.metadataLocked && !list.metadata.contentsLocked) throw refuse('ListIsFixed');
    getLists(account).splice(getLists(account).indexOf(list), 1);
  });
  answer(useEditWatchlist, ({ account, path, body }) => {
    const list = find(account, path.id);
    if (list.metadata.metadataLocked) throw refuse('ListIsFixed');
    list.metadata.readableCaption = body.readableCaption;
    return list;
  });
  answer(useSetWatchlistInstruments, ({ account, customer, path, body }) => {
    const list = find(account, path.watchlistId);
    if (list.metadata.contentsLocked) throw refuse('ListIsFixed');
    // Counted before duplicates are dropped: 101 codes are refused even if two are the same.
    if (body.length > MOST_INSTRUMENTS) throw refuse('TooManyInstruments');
    list.instrumentSet.instruments = [...new Set(body)];
    const { id, instruments } = list.instrumentSet;
    // The id sent is that of the instrument set, so for list 3 it is 20003.
    socket.emitToCustomer(customer.id, watchlistsWsClient, 'watchlist', { watchlistId: id, instrumentCodes: instruments });
    return list;
  });
  answer(useSetWatchlistsOrder, ({ account, body }) => {
    // Lists that the body leaves out share the last place and keep their order, as sorting is
    // stable: with lists 1, 2, 3 and the body [3, 1] the result is 3, 1, 2.
    const getPlace = ({ id }: Watchlist) => (body.includes(id) ? body.indexOf(id) : body.length);
    getLists(account).sort((a, b) => getPlace(a) - getPlace(b));
  });
}
