import type { ScreenProps } from '@/core/layout/screenProps';
import { useJoinQuotesRoom } from '@/core/socket/quotes';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { EmptyArray } from '@/core/util/empty';
import { useValueDidUpdate } from '@/core/util/hooks';
import { useGetPriceAlertsForTicker } from '../priceAlertEndpoints';
import { PriceAlertItem } from '../PriceAlertItem';
import { priceAlertKeyExtractor } from '../priceAlertRules';
import type { PriceAlert } from '../priceAlertSchemas';
import { InstrumentPriceAlertsLayoutAnimationTrigger } from './InstrumentPriceAlertsLayoutAnimationTrigger';

type RowInfo = { item: PriceAlert; index: number; extraData?: number };

const renderItem = ({ item, index, extraData = 0 }: RowInfo) => (
  <PriceAlertItem priceAlert={item} showIcon hasBottomBorder={index < extraData - 1} />
);

export function InstrumentPriceAlertsScreenContent({ ticker, navigation }: ScreenProps<{ ticker: string }>) {
  const priceAlerts = useGetPriceAlertsForTicker({ query: { instrumentCode: ticker } }).data ?? EmptyArray;
  useJoinQuotesRoom(ticker);
  useValueDidUpdate(priceAlerts.length, (count, before = 0) => {
    if (count === 0 && before > 0) navigation?.goBack();
  });
  return (
    <>
      <InstrumentPriceAlertsLayoutAnimationTrigger ticker={ticker} priceAlertsCount={priceAlerts.length} />
      <CoreFlatList data={priceAlerts} renderItem={renderItem} keyExtractor={priceAlertKeyExtractor} extraData={priceAlerts.length} />
    </>
  );
}
