import { memo, useEffect, useState } from 'react';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { HorizontalSeparator } from '@/core/ui/separators';
import { useColors } from '@/core/ui/theme';
import { createAppStore } from '@/core/util/stores';

const tickers = Array.from({ length: 1000 }, (_, index) => ({ id: `${index}`, name: `Made-up Company ${index + 1}` }));

const usePrices = createAppStore<{ cents: readonly number[] }>('Made-up prices are the same for everyone', () => ({
  cents: tickers.map((_, index) => 1000 + 37 * index),
}));

const Row = memo(function Row({ id, name }: { id: string; name: string }) {
  const colors = useColors();
  const cents = usePrices((state) => state.cents[Number(id)] ?? 0);
  const [first] = useState(cents);
  return (
    <CoreView
      height={64}
      flexDirection="row"
      alignItems="center"
      paddingHorizontal={20}
      gap={14}
      hoverPressBaseColor={colors.hover}
      onPress={() => {}}
    >
      <CoreView
        width={36}
        height={36}
        borderRadius={18}
        backgroundColor={colors.highlightBrand}
        alignItems="center"
        justifyContent="center"
      >
        <CoreText.DescriptionStrong color={colors.brand}>{name[0]}</CoreText.DescriptionStrong>
      </CoreView>
      <CoreView flex={1}>
        <CoreText.ContentLight numberOfLines={1} lineHeight="compact">
          {name}
        </CoreText.ContentLight>
        <CoreText.FinePrint color={colors.text2} lineHeight="compact">
          TST{id}
        </CoreText.FinePrint>
      </CoreView>
      <CoreView alignItems="flex-end">
        <CoreText.ContentLight monospacedDigits lineHeight="compact" testID={`price-${id}`}>
          £{(cents / 100).toFixed(2)}
        </CoreText.ContentLight>
        <CoreText.FinePrint monospacedDigits lineHeight="compact" color={cents < first ? colors.negative : colors.positive}>
          {((cents / first - 1) * 100).toFixed(2)} %
        </CoreText.FinePrint>
      </CoreView>
      <HorizontalSeparator position="absolute" bottom={0} left={70} right={0} />
    </CoreView>
  );
});

const renderRow = ({ item }: { item: (typeof tickers)[number] }) => <Row {...item} />;

/** 1,000 rows of which every tenth changes its price five times a second. */
export function ListSection() {
  const [isRefreshing, setIsRefreshing] = useState(false);
  useEffect(() => {
    let turn = 0;
    const timer = setInterval(() => {
      turn += 1;
      usePrices.setState(({ cents }) => ({
        cents: cents.map((value, index) => ((index + turn) % 10 ? value : value + ((index * turn) % 7) - 3)),
      }));
    }, 200);
    return () => clearInterval(timer);
  }, []);
  return (
    <CoreFlatList
      testID="list"
      data={tickers}
      renderItem={renderRow}
      keyExtractor={({ id }) => id}
      refreshing={isRefreshing}
      onRefresh={() => {
        setIsRefreshing(true);
        setTimeout(() => setIsRefreshing(false), 800);
      }}
    />
  );
}
