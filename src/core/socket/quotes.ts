import { useSyncExternalStore } from 'react';
import { z } from 'zod';
import type { CandleSession, QuoteSessionShort } from '@/core/schemas/priceSessions';
import { useOldSince } from '@/core/util/elapsed';
import { readNumber, readPrice } from '@/core/util/readNumber';
import { getWebSocketOutageDuration, socketLayerEvents } from './connection';
import { createRoomClient } from './createRoomClient';
import { emitPrefixedLists } from './joinProtocols';

/** By the letter that names it in a quote. */
export const QuoteShortSessionToSession: Readonly<Record<QuoteSessionShort, CandleSession>> = {
  R: 'regular',
  A: 'after',
  P: 'pre',
  O: 'overnight',
};

export type Quote = {
  ticker: string;
  /** The lower price: what a customer who sells gets. */
  buy: number;
  /** The higher price: what a customer who buys pays. */
  sell: number;
  /** In milliseconds; 0 when the service sent none. */
  timestamp: number;
  session: CandleSession;
};

/** Reads "QR|ticker|buy|sell|timestamp" and, for the last traded price, "LR|ticker|price|timestamp". Throws on anything else. */
export function parseQuote(text: string): Quote {
  const fields = text.split('|');
  const [kind = '', ticker = '', first = '', second = '', third = '0'] = fields;
  const isAskBid = kind.startsWith('Q');
  if (fields.length < 4 || !(isAskBid || kind.startsWith('L'))) throw new Error(`Missing field in the parsed quote: ${fields.join(',')}`);

  const read = (field: string, readField = readNumber) => {
    const number = readField(field);
    if (number === undefined)
      throw new Error(`Could not parse quote: ${text}. [${field}] is not a ${readNumber(field) === undefined ? 'number' : 'price'}.`);
    return number;
  };
  const buy = read(first, readPrice);
  return {
    ticker,
    buy,
    sell: isAskBid ? read(second, readPrice) : buy,
    timestamp: read(isAskBid ? third : second),
    session: QuoteShortSessionToSession[kind.charAt(1) as QuoteSessionShort] ?? 'UNKNOWN',
  };
}

/** The room's one event has the room's name. */
const createQuotesClient = (name: string) =>
  createRoomClient({
    events: { incoming: { [name]: { schema: z.string().transform(parseQuote) } } },
    room: {
      prefix: name,
      emitJoinOrLeave: emitPrefixedLists,
      extractSuffixFromEventData: ({ payload }) => payload.ticker,
      getTimestamp: ({ timestamp }) => timestamp,
    },
  });

export const quotesRegularWsClient = createQuotesClient('qs');
/** Also carries the prices outside the market's regular hours. */
export const quotesExtendedWsClient = createQuotesClient('eqs');

const getClient = (isExtended: boolean) => (isExtended ? quotesExtendedWsClient : quotesRegularWsClient);

/** Whether the current account shows prices outside regular hours. */
export type ExtendedPricesSetting = { get: () => boolean; subscribe: (listener: () => void) => () => void };

let setting: ExtendedPricesSetting = { get: () => true, subscribe: () => () => {} };

/** The setting's owner stands above and hands it in at start-up. Until then it is on. */
export function setExtendedPricesSetting(next: ExtendedPricesSetting): void {
  setting = next;
}

export const getUsesExtendedQuotesRoom = (): boolean => setting.get();

export const useUsesExtendedQuotesRoom = (): boolean => useSyncExternalStore(setting.subscribe, setting.get);

type ReadOptions = {
  /** False for a reader whose ticker somebody else on the screen has joined. */
  joinRoom?: boolean;
};

function useQuote<Selected>(ticker: string | null | undefined, select: (quote: Quote) => Selected, options?: ReadOptions) {
  const client = getClient(useUsesExtendedQuotesRoom());
  return client.useEventDataSelector(ticker ? client.prefix : null, select, ticker ?? '', options)?.payload;
}

const followOutage = (read: () => void) => {
  // The last one: an outage ends with its account.
  const events = ['statusChanged', 'settled', 'resetRoomEventDataCache'] as const;
  const removers = events.map((event) => socketLayerEvents.on(event, read));
  return () => removers.forEach((remove) => remove());
};

/** Since when, without a connection, prices may have changed unseen: see `useAsOf`. */
export const usePricesAreOldSince = (): number | undefined => useOldSince(useSyncExternalStore(followOutage, getWebSocketOutageDuration));

const getSelf = (quote: Quote) => quote;
const getBuy = (quote: Quote) => quote.buy;

export const useInstrumentQuote = (ticker: string | null | undefined, options?: ReadOptions): Quote | null =>
  useQuote(ticker, getSelf, options) ?? null;

/** The quote's `buy` price. Draws again only when that price changes. */
export const useInstrumentPrice = (ticker: string | null | undefined, options?: ReadOptions): number | undefined =>
  useQuote(ticker, getBuy, options);

export function useJoinQuotesRooms(tickers: readonly string[] | null | undefined): void {
  // An empty list would join the whole room.
  getClient(useUsesExtendedQuotesRoom()).useJoinRoom(tickers?.length ? tickers : null);
}

export const useJoinQuotesRoom = (ticker: string | null | undefined): void => useJoinQuotesRooms(ticker ? [ticker] : null);

/** The latest quote that arrived. Doesn't join. */
export function getQuote(ticker: string | null | undefined): Quote | null {
  const client = getClient(getUsesExtendedQuotesRoom());
  return (ticker && client.getEventData(client.prefix, ticker)?.payload) || null;
}

/** Hears every quote of the ticker. Doesn't join: the caller makes sure that somebody did. */
export function subscribeForQuotes(ticker: string, callback: (quote: Quote) => void, extended: boolean): () => void {
  const client = getClient(extended);
  return client.subscribe(client.prefix, ({ payload }) => callback(payload), [ticker]);
}

/** The price of one field: what an order of a direction trades at is `getInstrumentPriceByTradingDirection`'s to say. */
export const getPriceFromQuote = (quote: Quote | null | undefined, side: 'buy' | 'sell' = 'buy'): number | undefined => quote?.[side];

/** Takes in a quote that didn't come through the rooms, unless a later one is there. Who changes the setting sees the regular ones too. */
export function syncQuoteExternal(quote: Quote): void {
  if (quote.buy === 0 || quote.session === 'UNKNOWN') return;
  for (const client of quote.session === 'regular' ? [quotesRegularWsClient, quotesExtendedWsClient] : [quotesExtendedWsClient]) {
    const cached = client.getEventData(client.prefix, quote.ticker)?.payload;
    if (!cached || cached.timestamp <= quote.timestamp) client.setEventData(client.prefix, quote);
  }
}
