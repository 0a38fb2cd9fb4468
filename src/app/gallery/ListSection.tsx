/*
 * Shows a long list of invented companies whose prices keep changing, as a load test for rendering
 * and scrolling. Prices live in a store outside the components; a timer in the section writes to
 * it, and rows read their own entry from it, so a tick does not have to pass through the list's
 * props. Scrolling takes another path, through a shared value that scales the line at the top
 * without a React render.
 */
import { memo, useEffect, useState } from 'react';
import Animated, { useAnimatedScrollHandler, useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { HorizontalSeparator } from '@/core/ui/separators';
import { getThemeColorNameForNumber, useColors } from '@/core/ui/theme';
import { createAppStore } from '@/core/util/stores';

/**
 * The id is the index as a string, and rows turn it back into a number to find their price, so ids
 * must go on matching positions in the price array.
 */
const tickers = Array.from({ length: 1000 }, (_, index) => ({ id: `${index}`, name: `Made-up Company ${index + 1}` }));

/**
 * Prices are whole cents, in the order of the tickers. They start at 1000 + 37 × index, so index 2
 * begins at 1074, shown as £10.74.
 */
const usePrices = createAppStore<{ cents: readonly number[] }>('Made-up prices are the same for everyone', () => ({
  cents: tickers.map((_, index) => 1000 + 37 * index),
}));

/**
 * Both props are strings, so memo can skip a row when the section renders again, for instance when
 * refreshing starts or ends.
 */
const Row = memo(function Row({ id, name }: { id: string; name: string }) {
  // Selecting one number rather than the array matters: each tick makes a new array, but a row
  // whose price stayed the same still gets an equal value. An id without a price yields 0.
  const cents = usePrices((state) => state.cents[Number(id)] ?? 0);
  // Keeps the price from this row's first render as the base for its change. A row that is
  // unmounted and mounted again starts over from the price of that moment.
  const [first] = useState(cents);
  // Percentage rounded to two decimals: from 1000 to 1003 cents gives 0.003, then 30 after
  // rounding, then 0.3. The final fallback turns the NaN of 0 / 0 into 0.
  const change = Math.round((cents / first - 1) * 10_000) / 100 || 0;
  // The separator starts at 70 to line up with the name: 20 of padding, 36 for the circle and 14
  // of gap.
  return (
    <CoreRow height={64} paddingHorizontal={20} gap={14} hoverPressBaseColor="hover" onPress={() => {}}>
      <CoreView width={36} height={36} borderRadius={18} backgroundColor="highlightBrand" alignItems="center" justifyContent="center">
        <CoreText.DescriptionStrong color="brand">{name[0]}</CoreText.DescriptionStrong>
      </CoreView>
      <CoreView flex={1}>
        <CoreText.ContentLight numberOfLines={1} lineHeight="compact">
          {name}
        </CoreText.ContentLight>
        <CoreText.FinePrint color="text2" lineHeight="compact">
          TST{id}
        </CoreText.FinePrint>
      </CoreView>
      <CoreView alignItems="flex-end">
        <CoreText.ContentLight monospacedDigits lineHeight="compact" testID={`price-${id}`}>
          £{(cents / 100).toFixed(2)}
        </CoreText.ContentLight>
        <CoreText.FinePrint monospacedDigits lineHeight="compact" color={getThemeColorNameForNumber(change, 2, 'text2')}>
          {change.toFixed(2)} %
        </CoreText.FinePrint>
      </CoreView>
      <HorizontalSeparator position="absolute" bottom={0} left={70} right={0} />
    </CoreRow>
  );
});

/**
 * The background is needed because this row sticks to the top while others scroll beneath it.
 */
const ColumnTitles = () => (
  <CoreView flexDirection="row" justifyContent="space-between" paddingHorizontal={20} backgroundColor="mainBackground">
    <CoreText.Caption>Company</CoreText.Caption>
    <CoreText.Caption>Price</CoreText.Caption>
  </CoreView>
);

/**
 * Marks the header row and is recognised by identity, so this very object has to be in the list. A
 * copy would be drawn as a company, with a price of 0.
 */
const titles = { id: 'titles', name: '' };
const rows = [titles, ...tickers];
/**
 * Positions in rows, not tickers: the titles come first, which puts the company with id 0 at
 * position 1.
 */
const stickyRows = [0];

const renderRow = ({ item }: { item: (typeof rows)[number] }) => (item === titles ? <ColumnTitles /> : <Row {...item} />);

/** 1,000 rows of which every tenth changes its price five times a second; the first row stays, and a line shows how far one has scrolled. */
export function ListSection() {
  const [isRefreshing, setIsRefreshing] = useState(false);
  // Runs only while the section is mounted. The prices outlive it in the store, but the turn count
  // starts again from zero.
  useEffect(() => {
    let turn = 0;
    const timer = setInterval(() => {
      turn += 1;
      // A price is touched when index + turn is a multiple of 10, so each gets its turn every ten
      // ticks, or two seconds. The step lies between -3 and 3: in turn 1, index 9 gets 9 % 7 - 3 =
      // -1 and goes from 1333 to 1332. A step of 0 leaves the price as it was.
      usePrices.setState(({ cents }) => ({
        cents: cents.map((value, index) => ((index + turn) % 10 ? value : value + ((index * turn) % 7) - 3)),
      }));
    }, 200);
    // Without this, coming back to the section would add a second timer and double the pace.
    return () => clearInterval(timer);
  }, []);
  const { brand } = useColors();
  const progress = useSharedValue(0);
  const onScroll = useAnimatedScrollHandler(({ contentOffset, contentSize, layoutMeasurement }) => {
    // The divisor is the distance one can scroll, not the full height: with content of 2000, a
    // viewport of 800 and an offset of 600 this gives 0.5. It relies on content taller than the
    // viewport.
    progress.value = contentOffset.y / (contentSize.height - layoutMeasurement.height);
  });
  // Scales a full-width line instead of changing its width, which avoids layout work; the left
  // transform origin makes it grow from that side.
  const progressStyle = useAnimatedStyle(() => ({ transform: [{ scaleX: progress.value }] }));
  return (
    <>
      <Animated.View style={[{ height: 2, backgroundColor: brand, transformOrigin: 'left' }, progressStyle]} />
      <CoreFlatList
        testID="list"
        data={rows}
        stickyHeaderIndices={stickyRows}
        onScroll={onScroll}
        renderItem={renderRow}
        keyExtractor={({ id }) => id}
        refreshing={isRefreshing}
        onRefresh={() => {
          setIsRefreshing(true);
          // Nothing is fetched; the refresh indicator is simply told to stop after 800
          // milliseconds.
          setTimeout(() => setIsRefreshing(false), 800);
        }}
      />
    </>
  );
}
