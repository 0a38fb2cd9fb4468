import { z } from 'zod';
import { Amplitude } from '@/core/analytics/amplitude';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import {
  NotEligibleToTradeInterceptor,
  NotReadyToTradeAccountCash,
  NotReadyToTradeInterceptor,
  createLoggedInOnlyInterceptor,
} from '@/core/api/interceptors';
import { onDoubt } from '@/core/api/queryCache';
import type { TradingType } from '@/core/schemas/accountKinds';
import {
  AccountResponseCfdSchema,
  AccountResponseCryptoSchema,
  AccountResponseEquitySchema,
  type AccountSummary,
  type Cash,
} from '@/core/schemas/accountSummaries';
import { type WebSocketStatus, addWebSocketStatusListener, getWebSocketLossAge, socketLayerEvents } from '@/core/socket/connection';
import { type PortfolioUpdate, subscribeToPortfolioUpdates } from '@/core/socket/portfolioRooms';
import { pendingOrdersCreatedWsClient, positionsOpenCloseWsClient } from '@/core/socket/tradeEvents';
import { createArch } from '@/core/util/arch';
import { uniq } from '@/core/util/collections';
import { debounce } from '@/core/util/debounce';
import { type GetElapsed, startTiming, useOldSince } from '@/core/util/elapsed';
import { pause } from '@/core/util/keepTrying';
import { type SessionStamp, getSessionStamp, isCurrentSession, onAccountReset } from '@/core/util/session';
import { createAccountStore, createReader } from '@/core/util/stores';
import { Time } from '@/core/util/time';
import { getIsOnline, listenToNetwork } from '@/platform/network';
import { getAccountTradingType, getAccountType } from '@/store/customer/customer';
import { setCash } from './cash';
import { noteMovedMoney, onMoneyMoved } from './movedMoney';
import { getPendingOrdersTickers, setPendingOrdersFromAccountResponse } from './pendingOrders';
import { getManualPositions, getPositionsTickers, setPositions } from './positions';

/** Of the tickers in the body; of the whole account when there are none. */
const declareSummary = <Response extends z.ZodType>(name: string, path: string, response: Response) =>
  createUseEndpoint({
    endpoint: {
      route: { name, method: 'POST', path, payload: { body: z.array(z.string()) }, response },
      interceptors: [createLoggedInOnlyInterceptor(), NotEligibleToTradeInterceptor, NotReadyToTradeInterceptor],
    },
    writeTo: (summary, { body }) => handleFetched(summary as Summary, body),
    options: { garbageCollectAfterMs: 0, refreshOnFocus: false },
  });

export const useGetEquityAccountTradingData = declareSummary(
  'getEquityAccountTradingData',
  '/rest/trading/invest/v2/accounts/summary',
  AccountResponseEquitySchema,
);
export const useGetCfdAccountTradingData = declareSummary(
  'getCfdAccountTradingData',
  '/rest/trading/v1/cfd/accounts/summary',
  AccountResponseCfdSchema,
);
export const useGetCryptoAccountTradingData = declareSummary(
  'getCryptoAccountTradingData',
  '/rest/crypto/v1/accounts/summary',
  AccountResponseCryptoSchema,
);

type SummaryEndpoint = typeof useGetEquityAccountTradingData | typeof useGetCfdAccountTradingData | typeof useGetCryptoAccountTradingData;

const endpoints: Partial<Record<TradingType, SummaryEndpoint>> = {
  EQUITY: useGetEquityAccountTradingData,
  ISA: useGetEquityAccountTradingData,
  SIPP: useGetEquityAccountTradingData,
  CFD: useGetCfdAccountTradingData,
  CRYPTO: useGetCryptoAccountTradingData,
};
/** None for an account in which nothing is traded. */
export const getEndpointFromTradingType = (): SummaryEndpoint | undefined => endpoints[getAccountTradingType() ?? 'UNKNOWN'];

const JUST_READ = 3 * Time.SECOND;

type State = {
  /** Of the current account's first load. */
  dataInitialStatus: 'not-fetched' | 'loading' | 'fetched' | 'failed';
  /** Something couldn't be fetched since the whole account last was. */
  isBehind: boolean;
  /** Since the figures were last known to be true. */
  getAge?: GetElapsed;
  /** Messages come whenever a figure changes. */
  isLive: boolean;
};

export const useAccountTradingDataStore = createAccountStore<State>(() => ({
  dataInitialStatus: 'not-fetched',
  isBehind: false,
  isLive: false,
}));
const read = createReader(useAccountTradingDataStore);
const { setState } = useAccountTradingDataStore;

export const [, useAccountTradingDataIsInitiallyLoading] = read(({ dataInitialStatus }) => dataInitialStatus === 'loading');
export const [getHasAccountTradingData, useAccountTradingDataHasData] = read(({ dataInitialStatus }) => dataInitialStatus === 'fetched');
export const [, useAccountTradingDataFailedWithNoData] = read(({ dataInitialStatus }) => dataInitialStatus === 'failed');
const [, useAge] = read(({ isLive, getAge }) => (isLive ? undefined : getAge));
/** Since when the figures on display may have changed unseen: see `useAsOf`. Nothing while they are live. */
export const useFiguresAreOldSince = (): number | undefined => useOldSince(useAge());
/** Whether nothing can have changed them unseen. */
export const [getAreFiguresCurrent] = read(({ isLive, getAge }) => isLive || (getAge?.() ?? Infinity) < JUST_READ);

const acceptAny = () => true;
/** Also while the figures on display are refreshed. */
export function useAccountTradingDataIsLoading(): boolean {
  const isLoadingEquity = useGetEquityAccountTradingData.useIsLoading(acceptAny);
  const isLoadingCfd = useGetCfdAccountTradingData.useIsLoading(acceptAny);
  const isLoadingCrypto = useGetCryptoAccountTradingData.useIsLoading(acceptAny);
  // Only the current account's is ever under way.
  return isLoadingEquity || isLoadingCfd || isLoadingCrypto;
}

const events = createArch<{
  /** After every answer for the whole account. */
  accountTradingDataFetched: void;
  /** Holdings and orders came of these, so that the catalogue can fetch what it lacks. */
  tickersReceived: { tickers: readonly string[] };
}>();
export const accountTradingDataArch = events.getReadonly();

/** What messages told while a summary was on its way, by its tickers: they may be newer than it is. */
const updatesMeanwhile = new Map<string, PortfolioUpdate[]>();

/**
 * Settles once the status says how it went; the answer itself is written when it comes. Tickers count once the whole account is
 * there: a few holdings would pass for all.
 */
export async function fetchAccountTradingData(tickers: readonly string[] = []): Promise<void> {
  const endpoint = getEndpointFromTradingType();
  if (!endpoint) return;
  const session = getSessionStamp();
  const getStatus = () => useAccountTradingDataStore.getState().dataInitialStatus;
  if (getStatus() === 'not-fetched') setState({ dataInitialStatus: 'loading' });
  const body = getStatus() === 'fetched' ? [...tickers] : [];
  const updates: PortfolioUpdate[] = [];
  updatesMeanwhile.set(String(body), updates);
  const { ok } = await endpoint.execute({ body }, { staleAfterMs: 0 });
  if (updatesMeanwhile.get(String(body)) === updates) updatesMeanwhile.delete(String(body));
  if (!isCurrentSession(session)) return;
  if (getStatus() !== 'fetched') setState({ dataInitialStatus: ok ? 'fetched' : 'failed' });
  if (!ok) void catchUp(session);
  else if (body.length === 0) setState({ isBehind: false });
}

const getIsBehind = () => useAccountTradingDataStore.getState().isBehind;
const LONGEST_PAUSE = Time.MINUTE;

/**
 * Until there is an answer, who holds a share is offered no sale of it and who has money seems to have none, on screens that have no
 * button to ask again. Later on an order that was filled meanwhile would go on waiting, beside live prices.
 */
async function catchUp(session: SessionStamp): Promise<void> {
  if (getIsBehind()) return;
  setState({ isBehind: true });
  const isNeeded = () => isCurrentSession(session) && getIsBehind();
  for (let wait = 2 * Time.SECOND; isNeeded(); wait = Math.min(2 * wait, LONGEST_PAUSE)) {
    await pause(wait);
    if (isNeeded()) await fetchAccountTradingData();
  }
}

/** What an account that isn't ready to trade gets holds the cash alone. */
type Summary = AccountSummary | { cash: Cash; category?: undefined };

const numberOfInvestmentsKeys: Partial<Record<TradingType, string>> = {
  EQUITY: 'numberOfInvestmentsInvest',
  ISA: 'numberOfInvestmentsISA',
  SIPP: 'numberOfInvestmentsSIPP',
  CRYPTO: 'numberOfInvestmentsCrypto',
};

const getTickers = () => uniq([...getPositionsTickers(), ...getPendingOrdersTickers()]);

/** With tickers, only these instruments' positions and orders change. */
function writeSummary(summary: Summary, tickers: readonly string[]): void {
  const isWhole = tickers.length === 0;
  const known = new Set(isWhole ? [] : getTickers());
  setCash(summary.cash);
  if (summary.category) setPositions(summary.open.items, tickers, summary.open.unreadable);
  else setPositions([], tickers);
  setPendingOrdersFromAccountResponse(summary, tickers);
  if (summary.category) setState({ getAge: startTiming() });

  const added = getTickers().filter((ticker) => !known.has(ticker));
  if (added.length > 0) events.emit('tickersReceived', { tickers: added });
  const key = numberOfInvestmentsKeys[getAccountTradingType() ?? 'UNKNOWN'];
  if (isWhole && key && getAccountType() === 'LIVE' && summary.cash !== NotReadyToTradeAccountCash) {
    Amplitude.setUserProperties({ [key]: getManualPositions().length });
  }
}

function writeUpdate({ summary, tickers }: PortfolioUpdate): void {
  if (tickers.length > 0) writeSummary(summary, tickers);
  else setCash(summary.cash);
}

function handleFetched(summary: Summary, tickers: readonly string[]): void {
  writeSummary(summary, tickers);
  updatesMeanwhile.get(String(tickers))?.forEach(writeUpdate);
  if (tickers.length === 0) events.emit('accountTradingDataFetched');
}

/** An order's answer may come late: what has ended since would go on waiting. */
const fetchTrueSummary = debounce(() => void fetchAccountTradingData(), { wait: Time.SECOND });

/**
 * For order endpoints, whose answers hold a summary too. Register it with their `onDidExecute`, which an answer of an earlier
 * account doesn't reach.
 */
export function setAccountTradingData(summary: AccountSummary, tickers: readonly string[] = []): void {
  writeSummary(summary, tickers);
  // What was told or asked for before the order would take it back.
  for (const updates of updatesMeanwhile.values()) updates.length = 0;
  getEndpointFromTradingType()?.invalidate(acceptAny);
  noteMovedMoney({ isInSummary: true });
  fetchTrueSummary();
}

/** The same for crypto orders, whose answers also count as a fetch. */
export function handleAccountTradingDataUpdate(summary: AccountSummary): void {
  setAccountTradingData(summary);
  events.emit('accountTradingDataFetched');
}

/** Of whom something was opened, closed or ordered, until it is quiet. */
const changedTickers = new Set<string>();
const fetchChangedTickers = debounce(
  () => {
    const tickers = [...changedTickers];
    // One that changes again meanwhile is fetched again.
    changedTickers.clear();
    // It would begin the first load anew, which a slow connection then doesn't end while trades go on.
    const isFirstLoad = useAccountTradingDataStore.getState().dataInitialStatus === 'loading';
    if (isFirstLoad) for (const ticker of tickers) fetchTickerSoon(ticker);
    else if (tickers.length > 0) void fetchAccountTradingData(tickers);
  },
  { wait: Time.SECOND },
);

function fetchTickerSoon(ticker: string): void {
  changedTickers.add(ticker);
  fetchChangedTickers();
}

/** Called once at start-up. */
export function startFollowingAccountTradingData(): void {
  subscribeToPortfolioUpdates((update) => {
    for (const updates of updatesMeanwhile.values()) updates.push(update);
    writeUpdate(update);
    setState({ isLive: true });
  });

  positionsOpenCloseWsClient.subscribe('opened-position', ({ payload }) => fetchTickerSoon(payload.ticker));
  positionsOpenCloseWsClient.subscribe('closed-position', ({ payload }) => fetchTickerSoon(payload.data.ticker));
  pendingOrdersCreatedWsClient.subscribe('po', ({ payload }) => fetchTickerSoon(payload.ticker));
  onAccountReset(() => {
    changedTickers.clear();
    updatesMeanwhile.clear();
    fetchTrueSummary.cancel();
  });

  onDoubt(() => void fetchAccountTradingData());
  onMoneyMoved(({ isInSummary }) => void (isInSummary || fetchAccountTradingData()));

  listenToNetwork(() => {
    if (getIsOnline() && getIsBehind()) void fetchAccountTradingData();
  });

  let isLost = false;
  let previous: WebSocketStatus = 'disconnected';
  addWebSocketStatusListener((status) => {
    // Until the connection died a change would have been told, however long ago the last one was.
    if (status !== 'connected' && useAccountTradingDataStore.getState().isLive) setState({ isLive: false, getAge: getWebSocketLossAge() });
    if (status !== 'connected') isLost = status === 'connecting' && (isLost || previous === 'connected');
    previous = status;
  });
  socketLayerEvents.on('settled', () => {
    // What was traded, paid or paid out in between was told to nobody.
    if (isLost) noteMovedMoney({ isUnheard: true });
    isLost = false;
  });
}
