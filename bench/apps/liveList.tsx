/*
 * Draws 500 instruments with live prices in one of two ways, chosen by the page's query. With
 * `plain`, a bare socket writes each price into a map and wakes the one row that shows it. Without
 * it, the app's own list and socket connection do that work. Both take the service's port from the
 * query and share the tickers and the row height, so that they show the same amount.
 */
import { registerRootComponent } from 'expo';
import { memo, useSyncExternalStore } from 'react';
import { View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { io } from 'socket.io-client';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { connectWebSocket } from '@/core/socket/connection';
import { parseQuote, useInstrumentPrice } from '@/core/socket/quotes';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { settings } from '@/core/util/buildSettings';

const HEIGHT = 70;
const tickers = Array.from({ length: 500 }, (_, index) => `T${index}`);
const query = new URLSearchParams(location.search);
const service = `http://localhost:${query.get('service')}/live`;

const Price = ({ ticker }: { ticker: string }) => {
  const price = useInstrumentPrice(ticker);
  const format = useCurrencyFormatter('const-precision', 'GBP', 2);
  return (
    <CoreText.ContentStrong monospacedDigits lineHeight="compact">
      {price === undefined ? '–' : format(price)}
    </CoreText.ContentStrong>
  );
};

/**
 * The ticker is its only prop, and a string, so a list that draws again can leave the row alone.
 * The price is read one level down, in `Price`, so that a new one need not draw the names.
 */
const Row = memo(({ ticker }: { ticker: string }) => (
  <CoreView height={HEIGHT} flexDirection="row" alignItems="center" gap={12} paddingHorizontal={15}>
    <CoreView flex={1}>
      <CoreText.ContentRegular plain lineHeight="compact" numberOfLines={1}>
        {`Company ${ticker}`}
      </CoreText.ContentRegular>
      <CoreText.FinePrint plain lineHeight="compact">
        {ticker}
      </CoreText.FinePrint>
    </CoreView>
    <Price ticker={ticker} />
  </CoreView>
));

const getTicker = (ticker: string) => ticker;
const renderTicker = ({ item }: { item: string }) => <Row ticker={item} />;

function LiveList() {
  return (
    <SafeAreaProvider>
      <View style={{ height: 800 }}>
        <CoreFlatList data={tickers} keyExtractor={getTicker} renderItem={renderTicker} />
      </View>
    </SafeAreaProvider>
  );
}

/** The same in nothing but React and the browser, which draws all rows at once. */
const plainPrices = new Map<string, number>();
/**
 * The redraw function of each mounted `PlainPrice`. There is room for one per ticker, so a ticker
 * may stand in the list only once.
 */
const plainRows = new Map<string, () => void>();
const { format: formatPlain } = new Intl.NumberFormat('en-GB', { style: 'currency', currency: 'GBP' });

function PlainPrice({ ticker }: { ticker: string }) {
  const price = useSyncExternalStore(
    (draw) => {
      // The function around this line is new at each draw, so React subscribes again each time. It
      // removes the old entry before this sets the new one.
      plainRows.set(ticker, draw);
      return () => void plainRows.delete(ticker);
    },
    () => plainPrices.get(ticker),
  );
  return <b>{price === undefined ? '–' : formatPlain(price)}</b>;
}

const PlainList = () => (
  <div style={{ height: 800, overflow: 'auto' }}>
    {tickers.map((ticker) => (
      <div key={ticker} style={{ height: HEIGHT, display: 'flex', alignItems: 'center', padding: '0 15px', boxSizing: 'border-box' }}>
        <div style={{ flex: 1 }}>
          <div>{`Company ${ticker}`}</div>
          <small>{ticker}</small>
        </div>
        <PlainPrice ticker={ticker} />
      </div>
    ))}
  </div>
);

if (query.has('plain')) {
  io(service, { transports: ['websocket'], withCredentials: true }).on('eqs', (text: string) => {
    const { ticker, buy } = parseQuote(text);
    // Written before the row is woken, because the redraw reads it from here. A price whose row is
    // not mounted waits here too.
    plainPrices.set(ticker, buy);
    plainRows.get(ticker)?.();
  });
} else {
  // `connectWebSocket` takes no address, so this has to be set before the call.
  settings.serviceUrls.public = service;
  connectWebSocket();
}
registerRootComponent(query.has('plain') ? PlainList : LiveList);
