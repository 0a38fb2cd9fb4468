import type { ScreenProps } from '@/core/layout/screenProps';
import { useJoinQuotesRoom } from '@/core/socket/quotes';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { Retry } from '@/core/ui/Retry';
import { EmptyArray } from '@/core/util/empty';
import { useValueDidUpdate } from '@/core/util/hooks';
import { PriceAlertItem } from '../alert-list/PriceAlertItem';
import { priceAlertKeyExtractor } from '../alert-list/priceAlertRules';
import { PriceAlertsPlaceholder } from '../alert-list/PriceAlertsScreenContent';
import { useGetPriceAlertsForTicker } from '../priceAlertEndpoints';
import type { PriceAlert } from '../priceAlertSchemas';
import { InstrumentPriceAlertsLayoutAnimationTrigger } from './InstrumentPriceAlertsLayoutAnimationTrigger';

type RowInfo = { item: PriceAlert; index: number; extraData?: number };

const renderItem = ({ item, index, extraData = 0 }: RowInfo) => (
  <PriceAlertItem priceAlert={item} showIcon hasBottomBorder={index < extraData - 1} />
);

export function InstrumentPriceAlertsScreenContent({ ticker, navigation }: ScreenProps<{ ticker: string }>) {
  const { data, error, isLoading, refresh } = useGetPriceAlertsForTicker({ query: { instrumentCode: ticker } });
  const priceAlerts = data ?? EmptyArray;
  useJoinQuotesRoom(ticker);
  useValueDidUpdate(priceAlerts.length, (count, previous) => {
    if (count === 0 && previous) navigation?.leave();
  });
  if (!data) return error ? <Retry isLoading={isLoading} onRetry={refresh} /> : <PriceAlertsPlaceholder />;
  return (
    <>
      <InstrumentPriceAlertsLayoutAnimationTrigger ticker={ticker} priceAlertsCount={priceAlerts.length} />
      <CoreFlatList
        data={priceAlerts}
        renderItem={renderItem}
        keyExtractor={priceAlertKeyExtractor}
        extraData={priceAlerts.length}
        contentContainerStyle={{ flexGrow: 1 }}
        ListEmptyComponent={<EmptyState textKey="price-alerts-details.empty" />}
      />
    </>
  );
}
