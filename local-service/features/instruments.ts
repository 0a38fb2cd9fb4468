import { quotesExtendedWsClient, quotesRegularWsClient } from '@/core/socket/quotes';
import { useGetInstrumentsByTickers } from '@/features/instruments/instrumentEndpoints';
import { type Price, listings } from '../market';
import type { Service } from '../service';

export function answerInstruments(service: Service): void {
  service.answerAnyone(useGetInstrumentsByTickers, ({ body: tickers }) =>
    listings
      .filter((listing) => tickers.includes(listing.ticker))
      .map(({ price, volatility: _volatility, ...listing }) => ({
        ...listing,
        digitsPrecision: price < 10 ? 3 : 2,
        quantityPrecision: listing.type === 'CRYPTO' ? 8 : 6,
        tradable: true,
      })),
  );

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
