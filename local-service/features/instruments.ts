import { quotesExtendedWsClient, quotesRegularWsClient } from '@/core/socket/quotes';
import { useGetInstrumentsByTickers } from '@/features/instruments/instrumentEndpoints';
import { getInstrumentUpdates } from '@/features/instruments/instrumentUpdates';
import { type Price, listings } from '../market';
import type { Service } from '../service';

export function answerInstruments(service: Service): void {
  const records = listings.map(({ price, volatility: _volatility, ...listing }) => ({
    ...listing,
    exchangeId: 1,
    digitsPrecision: price < 10 ? 3 : 2,
    quantityPrecision: listing.type === 'CRYPTO' ? 8 : 6,
    tradable: true,
  }));
  service.answerAnyone(useGetInstrumentsByTickers, ({ body: tickers }) => records.filter(({ ticker }) => tickers.includes(ticker)));
  service.answerAnyone(getInstrumentUpdates, ({ path: { version } }) => ({
    version: 1,
    instruments: version === '1' ? [] : records,
    hasMore: false,
  }));

  const toQuote = ({ ticker, bid, ask, at }: Price) => `QR|${ticker}|${bid}|${ask}|${at}`;
  service.market.onPrice((price) => {
    service.socket.emitToRoom(quotesRegularWsClient, price.ticker, 'qs', toQuote(price));
    service.socket.emitToRoom(quotesExtendedWsClient, price.ticker, 'eqs', toQuote(price));
  });
  for (const room of [quotesRegularWsClient, quotesExtendedWsClient]) {
    service.socket.onJoin(room, (connection, tickers) => {
      for (const ticker of tickers) {
        const price = service.market.getPrice(ticker);
        if (price) connection.emit(room, room.prefix, toQuote(price));
      }
    });
  }
}
