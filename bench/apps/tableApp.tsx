/*
 * Draws 2,000 rows of eight cells, in the app's table if the query has `table`, otherwise in a
 * bare `FlashList`. Both use the same cells, which read their prices from one store, so a
 * difference between the two comes from what is around the cells. An effect in the root keeps
 * changing prices in that store until it unmounts.
 */
import { FlashList } from '@shopify/flash-list';
import { registerRootComponent } from 'expo';
import { useEffect } from 'react';
import { View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { CoreTable } from '@/core/ui/table/CoreTable';
import { CoreTableDefaultColumnContentComponent } from '@/core/ui/table/tableCells';
import type { CoreTableColumn, CoreTableItemRow } from '@/core/ui/table/tableColumns';
import { createAppStore } from '@/core/util/stores';

const HEIGHT = 50;
const rows = Array.from({ length: 2000 }, (_, index) => `${index}`);
const getKey = (id: string) => id;

const usePrices = createAppStore<{ cents: Readonly<Record<string, number>> }>('Measured, not shown', () => ({
  cents: Object.fromEntries(rows.map((id) => [id, Number(id) * 100])),
}));

/** Each follows its own price. */
const cells = Array.from({ length: 8 }, (_, column) => ({
  id: `column ${column}`,
  // The selector returns a plain number, not an object made anew: row 3 in column 2 starts with
  // 300 + 2 = 302.
  Cell: ({ row: { item } }: { row: CoreTableItemRow<string> }) => (
    <CoreTableDefaultColumnContentComponent text={String(usePrices(({ cents }) => cents[item]! + column))} />
  ),
}));

const columns: CoreTableColumn<string>[] = cells.map(({ id, Cell }) => ({
  id,
  getTitle: () => id,
  ContentComponent: Cell,
  minWidth: 90,
  maxWidth: 90,
}));

const Table = () => <CoreTable id="measured" columns={columns} rows={rows} rowHeight={HEIGHT} rowKeyExtractor={getKey} />;

const renderRow = ({ item }: { item: string }) => {
  // The cells expect the table's row, which holds its `item`. The same shape lets them serve here
  // unchanged.
  const row = { item };
  return (
    <View style={{ height: HEIGHT, flexDirection: 'row' }}>
      {cells.map(({ id, Cell }) => (
        <View key={id} style={{ width: 90, justifyContent: 'center' }}>
          <Cell row={row} />
        </View>
      ))}
    </View>
  );
};
const PlainList = () => <FlashList data={rows} renderItem={renderRow} keyExtractor={getKey} />;

const isTable = new URLSearchParams(location.search).has('table');

/** The same rows in a table and in a plain list. Every sixth frame, however long it takes, a tenth of them change their price. */
function App() {
  useEffect(() => {
    let frame = 0;
    const tick = () => {
      frame += 1;
      if (frame % 6 === 0) {
        usePrices.setState(({ cents }) => {
          // The store's record is read-only, so the new prices go into a copy that replaces it as
          // a whole.
          const next = { ...cents };
          // Frame 6 starts at row 1, frame 12 at row 2 and frame 60 at row 0 again. Each time
          // every tenth row from there on changes, 200 in all.
          for (let index = (frame / 6) % 10; index < rows.length; index += 10) next[index]! += 1;
          return { cents: next };
        });
      }
      handle = requestAnimationFrame(tick);
    };
    // `tick` overwrites this at each frame, so that the cleanup cancels the frame that is still to
    // come and not the first one.
    let handle = requestAnimationFrame(tick);
    return () => cancelAnimationFrame(handle);
  }, []);
  return (
    <GestureHandlerRootView style={{ flex: 1 }}>
      <SafeAreaProvider>
        <View style={{ height: 800 }}>{isTable ? <Table /> : <PlainList />}</View>
      </SafeAreaProvider>
    </GestureHandlerRootView>
  );
}

registerRootComponent(App);
