import { memo } from 'react';
import { FlatList } from 'react-native';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useAsOf } from '@/core/l10n/useAsOf';
import { useInstrumentPrice, usePricesAreOldSince } from '@/core/socket/quotes';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useColors } from '@/core/ui/theme';
import { EmptyArray } from '@/core/util/empty';
import { AccountHeader } from '@/features/accounts/AccountHeader';
import { AccountValue } from '@/features/accounts/AccountValue';
import type { Instrument } from '@/features/instruments/instrument';
import { useGetInstrumentsByTickers } from '@/features/instruments/instrumentEndpoints';

// Until the home has its own lists.
const tickers = 'ALDR BRKL CDNC DUNE ESKR FLNT GRNB HLCN IVRY WRLD GILT'.split(' ').map((name) => `${name}_EQ`);

const headerButtons = [AccountValue];

export function HomeScreen() {
  const { data: instruments } = useGetInstrumentsByTickers({ body: tickers });
  return (
    <CoreView flex={1}>
      <AccountHeader rightButtons={headerButtons} />
      <FlatList
        data={instruments ?? EmptyArray}
        keyExtractor={(instrument) => instrument.ticker}
        renderItem={({ item }) => <InstrumentRow instrument={item} />}
      />
    </CoreView>
  );
}

const InstrumentRow = memo(function InstrumentRow({ instrument }: { instrument: Instrument }) {
  const { stroke, text2 } = useColors();
  return (
    <CoreView
      flexDirection="row"
      alignItems="center"
      marginHorizontal={20}
      paddingVertical={14}
      borderBottomWidth={1}
      borderColor={stroke}
      gap={12}
    >
      <CoreView flex={1}>
        <CoreText.ContentRegular lineHeight="compact" numberOfLines={1}>
          {instrument.fullName}
        </CoreText.ContentRegular>
        <CoreText.FinePrint color={text2}>{instrument.shortName}</CoreText.FinePrint>
      </CoreView>
      <CoreView alignItems="flex-end">
        <InstrumentPrice instrument={instrument} />
        <PriceAge />
      </CoreView>
    </CoreView>
  );
});

function PriceAge() {
  const { warning } = useColors();
  const asOf = useAsOf(usePricesAreOldSince());
  return asOf && <CoreText.FinePrint color={warning}>{asOf}</CoreText.FinePrint>;
}

/** Apart from its row, so that a quote draws nothing else. */
function InstrumentPrice({ instrument: { ticker, currency, digitsPrecision } }: { instrument: Instrument }) {
  const price = useInstrumentPrice(ticker);
  const format = useCurrencyFormatter('const-precision', currency, digitsPrecision);
  return (
    <CoreText.ContentStrong monospacedDigits testID={`price-${ticker}`}>
      {price === undefined ? '–' : format(price)}
    </CoreText.ContentStrong>
  );
}
