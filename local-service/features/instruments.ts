import { createHash } from 'node:crypto';
import { quotesExtendedWsClient, quotesRegularWsClient } from '@/core/socket/quotes';
import type { Instrument } from '@/features/instruments/instrument';
import { useGetInstrumentsByTickers } from '@/features/instruments/instrumentEndpoints';
import { getInstrumentUpdates } from '@/features/instruments/instrumentUpdates';
import { type Listing, getListing, listings } from '../listings';
import type { Price } from '../market';
import type { Service } from '../service';

const PAGE_SIZE = 500;

const sessionLetters = { OPEN: 'R', PRE_MARKET: 'P', AFTER_HOURS: 'A', OVERNIGHT: 'O' } as const;

export function answerInstruments(service: Service): void {
  const { market, socket } = service;
  const toRecord = ({ price: _price, volatility: _volatility, suspension: _suspension, ...record }: Listing): Instrument => record;
  service.answerAnyone(useGetInstrumentsByTickers, ({ body }) =>
    body
      .map(getListing)
      .filter((listing) => listing !== undefined)
      .map(toRecord),
  );

  // Who has records of another edition gets them all anew. Dates lie around the start, and don't make one.
  const edition =
    createHash('sha256')
      .update(JSON.stringify(listings, (key, value) => (/Time|Date/.test(key) ? undefined : value)))
      .digest()
      .readUInt32BE() * 1_000_000;
  service.answerAnyone(getInstrumentUpdates, ({ path }) => {
    const known = Number(path.version) - edition;
    const from = known >= 0 && known <= listings.length ? known : 0;
    const instruments = listings.slice(from, from + PAGE_SIZE).map(toRecord);
    return { version: edition + from + instruments.length, instruments, hasMore: from + PAGE_SIZE < listings.length };
  });

  const toQuote = ({ ticker, bid, ask, at, session }: Price) => `Q${sessionLetters[session]}|${ticker}|${bid}|${ask}|${at}`;
  market.onPrice((price) => {
    if (price.session === 'OPEN') socket.emitToRoom(quotesRegularWsClient, price.ticker, 'qs', toQuote(price));
    socket.emitToRoom(quotesExtendedWsClient, price.ticker, 'eqs', toQuote(price));
  });
  for (const room of [quotesRegularWsClient, quotesExtendedWsClient]) {
    socket.onJoin(room, (connection, tickers) => {
      for (const ticker of tickers) {
        const price = market.getPrice(ticker, { isExtended: room === quotesExtendedWsClient });
        if (price) connection.emit(room, room.prefix, toQuote(price));
      }
    });
  }
}
