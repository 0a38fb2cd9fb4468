import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { showToast } from '@/core/ui/components/showToast';
import { createLimit } from '@/core/util/createLimit';
import { type Result, ok } from '@/core/util/result';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { fetchInstrumentsByTickers } from '@/features/instruments/fetchInstrumentsByTickers';
import { changeInstruments, outdateReads } from './sync/changeInstruments';
import { mergeInstruments } from './sync/unconfirmedChanges';
import {
  useCreateWatchlist,
  useDeleteWatchlist,
  useEditWatchlist,
  useGetWatchlistsEndpoint,
  useSetWatchlistsOrder,
} from './watchlistEndpoints';
import {
  addNewWatchlist,
  deleteWatchlist as removeFromStore,
  getAreWatchlistsLoaded,
  getWatchlistInstruments,
  getWatchlistMaxAllowedInstrumentsCount,
  getWatchlistsOrder,
  setId,
  setInstruments,
  setOrder,
  updateWatchlist,
  watchlistsStore,
} from './watchlistsStore';

// Everything that changes a watchlist. What the customer must be ready for lies in `watchlistActions`.

/** Hands the result on, once it is on display. */
async function write<R extends Result<unknown, unknown>>(
  request: Promise<R>,
  show: (data: Extract<R, { ok: true }>['data']) => void,
): Promise<R> {
  const session = getSessionStamp();
  const result = await request;
  if (!isCurrentSession(session)) return result;
  if (result.ok) {
    outdateReads();
    show(result.data as never);
  } else {
    // Another device may have changed the lists before.
    void refetchWatchlists();
  }
  return result;
}

/** From the cache while it is fresh. */
export const maybeFetchWatchlists = () => useGetWatchlistsEndpoint.execute({});

/** Only if they have been asked for. */
export async function refetchWatchlists(): Promise<void> {
  if (!useGetWatchlistsEndpoint.getData({})) return;
  useGetWatchlistsEndpoint.invalidate({});
  await maybeFetchWatchlists();
}

async function create(body: Parameters<typeof useCreateWatchlist.execute>[0]['body']) {
  const session = getSessionStamp();
  const known = getAreWatchlistsLoaded() ? getWatchlistsOrder() : undefined;
  const result = await write(useCreateWatchlist.execute({ body }), (watchlist) => addNewWatchlist({ watchlist }));
  if (result.ok || !known || !isOutcomeUnknown(result.error)) return result;
  // Who is told to try again would have it twice.
  const now = await maybeFetchWatchlists();
  const created = now.ok && isCurrentSession(session) && now.data?.lists.find(({ id }) => !known.includes(id));
  return created ? ok(created) : result;
}

export const createWatchlist = ({ readableCaption, instruments = [] }: { readableCaption: string; instruments?: readonly string[] }) =>
  create({ metadata: { readableCaption: readableCaption.trim() }, instrumentSet: { instruments: [...instruments] } });

/** A list of the customer's own, with what the automated list holds now. */
export const copyAutomatedList = ({
  icon,
  readableCaption,
  instruments,
}: {
  icon: string | undefined;
  readableCaption: string;
  instruments: readonly string[];
}) => create({ metadata: { icon, readableCaption }, instrumentSet: { instruments: [...instruments] } });

/** Shows the automated list among the customer's, as the service keeps it. */
export const pinAutomatedList = ({ metadataId }: { metadataId: number }) => create({ metadata: { id: metadataId } });

/** Says itself what came of it. */
export async function deleteWatchlist({ watchlistId }: { watchlistId: number }) {
  const session = getSessionStamp();
  const result = await write(useDeleteWatchlist.execute({ path: { id: watchlistId } }), () => {
    removeFromStore({ id: watchlistId });
    showToast(translate('instruments-list.toast.unpinned'));
  });
  if (result.ok) return result;
  if (isCurrentSession(session)) {
    const now = await maybeFetchWatchlists();
    // It is gone: another device was first, or just the answer got lost.
    if (now.ok && isCurrentSession(session) && !now.data?.lists.some(({ id }) => id === watchlistId)) return ok();
  }
  result.error.handle();
  return result;
}

export const editWatchlist = ({ watchlistId, changes }: { watchlistId: number; changes: { name: string } }) =>
  write(useEditWatchlist.execute({ path: { id: watchlistId }, body: { readableCaption: changes.name.trim() } }), (watchlist) => {
    const { instrumentSet } = watchlist;
    updateWatchlist({
      watchlist: {
        ...watchlist,
        instrumentSet: { ...instrumentSet, instruments: [...mergeInstruments(watchlistId, instrumentSet.instruments)] },
      },
    });
  });

const oneAtATime = createLimit(1);
let latestOrder: readonly number[] = [];

/** On display at once. */
export function setWatchlistsOrder(order: readonly number[]): Promise<void> {
  const session = getSessionStamp();
  latestOrder = order;
  setOrder({ order });
  return oneAtATime(async () => {
    // Another one follows.
    if (!isCurrentSession(session) || latestOrder !== order) return;
    const result = await useSetWatchlistsOrder.execute({ body: [...order] });
    if (!isCurrentSession(session)) return;
    if (!result.ok) {
      // The lists go back to their places.
      if (latestOrder === order) result.error.handle();
      return useGetWatchlistsEndpoint.invalidate({});
    }
    outdateReads();
    if (latestOrder === order) setOrder({ order: followOrder(getWatchlistsOrder(), order) });
  });
}

/** An answer of meanwhile may have brought the former order, and lists may have come or gone. */
const followOrder = (lists: readonly number[], order: readonly number[]) => [
  ...order.filter((id) => lists.includes(id)),
  ...lists.filter((id) => !order.includes(id)),
];

type InstrumentOfList = { watchlistId: number; instrument: string };

/** At the end. A full list stays as it is, and the customer is told. */
export function _addInstrumentToWatchlist({ watchlistId, instrument }: InstrumentOfList): void {
  const count = getWatchlistMaxAllowedInstrumentsCount();
  const instruments = getWatchlistInstruments(watchlistId) ?? [];
  if (instruments.length >= count && !instruments.includes(instrument)) {
    return showAlert({ title: translate('watchlist.full'), message: translate('watchlist.full.description', { count }) });
  }
  changeInstruments(watchlistId, (tickers) => (tickers.includes(instrument) ? tickers : [...tickers, instrument]));
}

export const _removeInstrumentFromWatchlist = ({ watchlistId, instrument }: InstrumentOfList): void =>
  changeInstruments(watchlistId, (tickers) => tickers.filter((ticker) => ticker !== instrument));

/** Positions in the stored list, which also holds what isn't shown. */
export function moveInstrumentInWatchlist({ watchlistId, from, to }: { watchlistId: number; from: number; to: number }): void {
  const moved = getWatchlistInstruments(watchlistId)?.[from];
  if (moved === undefined) return;
  changeInstruments(watchlistId, (tickers) =>
    tickers.includes(moved) ? tickers.filter((ticker) => ticker !== moved).toSpliced(to, 0, moved) : tickers,
  );
}

/** The socket tells of an instrument set. */
export function handleWatchlistUpdateViaWebSocket({
  instrumentSetId,
  instruments,
}: {
  instrumentSetId: number;
  instruments: readonly string[];
}): void {
  const { order, instrumentSetsById } = watchlistsStore.getState();
  const id = order.find((each) => instrumentSetsById[each]?.id === instrumentSetId);
  if (id === undefined) return;
  void fetchInstrumentsByTickers(instruments);
  setInstruments({ id, instruments: mergeInstruments(id, instruments) });
}

export const setActiveWatchlistId = ({ id, isManualChange }: { id: number; isManualChange: boolean }): void =>
  setId({ id, wasIdChangedManually: isManualChange });
