/*
 * Holds the metadata and the instrument set of a list in two records under the same watchlist id,
 * with the sequence of lists in a separate array, and derives getters and hooks from them. Data
 * comes in through `setInitialState`, which replaces the lists and marks the store as loaded; the
 * functions after it add, replace, reorder or remove entries. A change of `activeId` is written
 * together with `wasIdChangedManually`, so that a listener of `onActiveWatchlistIdChanged` can
 * tell the customer's choice from a fallback.
 */
import type { Translate } from '@/core/l10n/translate';
import type { InstrumentsListInstrumentSet, InstrumentsListMetadata } from '@/core/schemas/instrumentLists';
import { createAccountStore, createReader } from '@/core/util/stores';
import { canAddInstrumentToWatchlist, extractWatchlistName, extractWatchlistNameField, isWatchlistPinned } from './watchlistMetadata';
import type { Watchlist, WatchlistsResponse } from './watchlistSchemas';

/**
 * Undefined stands for no list, so readers that take an `Id` can be given the active id as it is.
 */
type Id = number | undefined;

export type WatchlistsState = {
  /**
   * Keyed by the watchlist's id, which is not the `id` inside the metadata.
   */
  metadataById: Readonly<Record<number, InstrumentsListMetadata>>;
  /** All tickers, also of instruments that aren't shown: the whole list goes back to the service. */
  instrumentSetsById: Readonly<Record<number, InstrumentsListInstrumentSet>>;
  /**
   * Watchlist ids in display order. The two records have no order of their own to rely on, since
   * objects sort integer keys.
   */
  order: readonly number[];
  activeId: Id;
  /** The customer chose the active list. */
  wasIdChangedManually: boolean;
  /**
   * Infinity until the service answers, so a comparison with it limits nothing before then.
   */
  maxAllowedInstruments: number;
  /** The service has answered. */
  isLoaded: boolean;
};

/** The customer's lists of instruments in the current account. Change them with `watchlistOperations`. */
export const watchlistsStore = createAccountStore<WatchlistsState>(() => ({
  metadataById: {},
  instrumentSetsById: {},
  order: [],
  activeId: undefined,
  wasIdChangedManually: false,
  maxAllowedInstruments: Infinity,
  isLoaded: false,
}));
const { getState, setState } = watchlistsStore;

/**
 * Turns a selector into a pair, the plain getter first and the hook second. A pattern that starts
 * with a comma takes the hook alone.
 */
const read = createReader(watchlistsStore);
const getMetadata = ({ metadataById }: WatchlistsState, id: Id) => (id === undefined ? undefined : metadataById[id]);
/**
 * Goes from a metadata id back to the watchlist id, by trying the lists in display order. If
 * metadata 30 belongs to list 4, then 30 gives 4; an unknown or undefined id gives undefined.
 */
const findByMetadata = ({ order, metadataById }: WatchlistsState, metadataId: Id) =>
  metadataId === undefined ? undefined : order.find((id) => metadataById[id]?.id === metadataId);

export const [getActiveWatchlistId, useActiveWatchlistId] = read((state) => state.activeId);
export const [getAreWatchlistsLoaded, useAreWatchlistsLoaded] = read((state) => state.isLoaded);
/** The customer has deleted the last one. */
export const [, useHasNoWatchlists] = read(({ isLoaded, order }) => isLoaded && order.length === 0);
/**
 * Not the plain opposite of `useHasNoWatchlists`: before loading, both are false.
 */
export const [, useHasWatchlists] = read(({ order }) => order.length > 0);
export const [getHasWatchlist] = read(({ metadataById }, id: number) => id in metadataById);
export const [getWatchlistsOrder, useWatchlistsOrder] = read(({ order }) => order);
export const [, useWatchlistMetadataById] = read((state) => state.metadataById);
export const [, useWatchlistInstrumentSetsById] = read((state) => state.instrumentSetsById);
export const [getWatchlistMetadata, useWatchlistMetadata] = read(getMetadata);
/** Nothing when there is no such list. */
export const [getWatchlistInstruments, useWatchlistInstruments] = read(({ instrumentSetsById }, id: Id): readonly string[] | undefined =>
  id === undefined ? undefined : instrumentSetsById[id]?.instruments,
);
export const [, useIsWatchlistActive] = read(({ activeId }, id: number) => activeId === id);
export const [getIsWatchlistPinned] = read((state, id: Id) => isWatchlistPinned(getMetadata(state, id)));
/** Of an automated list, by its metadata's id. @public */
export const [getIsAutomatedListPinned, useIsAutomatedListPinned] = read(
  (state, metadataId: Id) => findByMetadata(state, metadataId) !== undefined,
);
export const [getWatchlistIdForMetadataId] = read(findByMetadata);
/** Whether the customer has put it on a list. */
export const [, useIsTickerAddedToEditableWatchlist] = read(({ order, metadataById, instrumentSetsById }, ticker: string) =>
  order.some((id) => canAddInstrumentToWatchlist(metadataById[id]) && instrumentSetsById[id]?.instruments.includes(ticker)),
);
/**
 * -1 when the list isn't in the order.
 */
export const [getWatchlistIndex] = read(({ order }, id: number) => order.indexOf(id));
export const [getWatchlistMaxAllowedInstrumentsCount] = read((state) => state.maxAllowedInstruments);
/** @public */
export const [getWatchlistName] = read((state, id: Id, translate: Translate) => extractWatchlistName(getMetadata(state, id), translate));
/** @public */
export const [getWatchlistNameField] = read((state, id: Id) => extractWatchlistNameField(getMetadata(state, id)));

/** Called for every change of the active list, whoever made it. */
export function onActiveWatchlistIdChanged(listener: (change: { id: Id; wasChangedManually: boolean }) => void): () => void {
  // Starting from the current id means that subscribing alone doesn't call the listener.
  let known = getState().activeId;
  return watchlistsStore.subscribe(({ activeId, wasIdChangedManually }) => {
    // The store also reports changes to names, instruments or order, which are dropped here. So is
    // a change of `wasIdChangedManually` while the id stays the same.
    if (activeId === known) return;
    // Set before the listener runs: if the listener itself changes the active list, the nested
    // call compares with the new id and not with the outdated one.
    known = activeId;
    listener({ id: activeId, wasChangedManually: wasIdChangedManually });
  });
}

// Below: for this feature's operations alone.

export function setInitialState({ response, activeId }: { response: WatchlistsResponse; activeId: Id }): void {
  // The caller decides which list is active, and the choice counts as not made by the customer.
  // Records, order and `isLoaded` are set in one step, so no subscriber sees a loaded store
  // without its lists.
  const { lists, maxAllowedInstruments } = response;
  setState({
    metadataById: Object.fromEntries(lists.map(({ id, metadata }) => [id, metadata])),
    instrumentSetsById: Object.fromEntries(lists.map(({ id, instrumentSet }) => [id, instrumentSet])),
    order: lists.map(({ id }) => id),
    maxAllowedInstruments,
    isLoaded: true,
    activeId,
    wasIdChangedManually: false,
  });
}

/**
 * Sets the flag with the id in one update, because listeners read both from the same state.
 */
export const setId = (change: { id: Id; wasIdChangedManually: boolean }): void =>
  setState({ activeId: change.id, wasIdChangedManually: change.wasIdChangedManually });

/**
 * Builds new records instead of changing the old ones, and leaves the order to the caller. An
 * existing entry under the same id is replaced.
 */
const putWatchlist = ({ metadataById, instrumentSetsById }: WatchlistsState, { id, metadata, instrumentSet }: Watchlist) => ({
  metadataById: { ...metadataById, [id]: metadata },
  instrumentSetsById: { ...instrumentSetsById, [id]: instrumentSet },
});

/** The first list of all is the one to show. */
export function addNewWatchlist({ watchlist }: { watchlist: Watchlist }): void {
  const { id } = watchlist;
  // Adding a list that is already there refreshes its contents but keeps its place, so the order
  // gets no duplicate. An active list stays active; only when there is none does the new one take
  // over.
  setState((state) => ({
    ...putWatchlist(state, watchlist),
    order: state.order.includes(id) ? state.order : [...state.order, id],
    ...(state.activeId === undefined && { activeId: id, wasIdChangedManually: false }),
  }));
}

export function updateWatchlist({ watchlist }: { watchlist: Watchlist }): void {
  // An unknown id is ignored. Otherwise an answer that arrives after a deletion would put back
  // records for a list that the order no longer has.
  if (getHasWatchlist(watchlist.id)) setState((state) => putWatchlist(state, watchlist));
}

/** Its neighbour takes the place of the active list. */
export function deleteWatchlist({ id }: { id: number }): void {
  // The position in the old order is used on the shortened one, which points at the following
  // list. With order 4, 7, 9 and 7 active, deleting 7 leaves 4, 9 and index 1 gives 9. Deleting an
  // active 9 finds nothing at index 2, so the last one, 7, is taken. Deleting the only list leaves
  // no active one.
  setState(({ order, activeId, metadataById, instrumentSetsById }) => {
    const { [id]: _metadata, ...otherMetadata } = metadataById;
    const { [id]: _instrumentSet, ...otherInstrumentSets } = instrumentSetsById;
    const nextOrder = order.filter((each) => each !== id);
    return {
      metadataById: otherMetadata,
      instrumentSetsById: otherInstrumentSets,
      order: nextOrder,
      ...(activeId === id && { activeId: nextOrder[order.indexOf(id)] ?? nextOrder.at(-1), wasIdChangedManually: false }),
    };
  });
}

/**
 * Takes over just the ids inside the metadata and the instrument set, and keeps the name and
 * instruments held here. If the store has inner ids 3 and 5 and the given list has 30 and 50, only
 * those two numbers change.
 */
export function syncWatchlistInnerIds({ watchlist: { id, metadata, instrumentSet } }: { watchlist: Watchlist }): void {
  const [known, knownSet] = [getState().metadataById[id], getState().instrumentSetsById[id]];
  // Without both parts there is nothing to merge into, and with equal ids the early return spares
  // subscribers an update.
  if (!known || !knownSet || (known.id === metadata.id && knownSet.id === instrumentSet.id)) return;
  setState((state) =>
    putWatchlist(state, { id, metadata: { ...known, id: metadata.id }, instrumentSet: { ...knownSet, id: instrumentSet.id } }),
  );
}

/**
 * Replaces the instruments of a known list and does nothing for an unknown one. The array is
 * copied, so later changes to the caller's array don't reach the store.
 */
export function setInstruments({ id, instruments }: { id: number; instruments: readonly string[] }): void {
  const set = getState().instrumentSetsById[id];
  if (set)
    setState(({ instrumentSetsById }) => ({
      instrumentSetsById: { ...instrumentSetsById, [id]: { ...set, instruments: [...instruments] } },
    }));
}

/**
 * Only the sequence changes. The ids have to match those in the records, as no check is made here.
 */
export const setOrder = ({ order }: { order: readonly number[] }): void => setState({ order });
