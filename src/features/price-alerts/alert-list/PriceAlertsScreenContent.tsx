/*
 * Lists the customer's price alerts by instrument, one section for each ticker. The loaded alerts
 * are reduced to their distinct tickers, and the screen joins the quote rooms for these so that
 * the rows below can read live prices. Each section then takes its own alerts from the store.
 * Loading, failure and an empty list have their own views, and the header button is exported apart
 * from the content.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useJoinQuotesRooms } from '@/core/socket/quotes';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { CoreView } from '@/core/ui/CoreView';
import { PriceAlertBigImage } from '@/core/ui/images/investingImages';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Skeleton } from '@/core/ui/Skeleton';
import { useColors } from '@/core/ui/theme';
import { uniq } from '@/core/util/collections';
import { EmptyArray } from '@/core/util/empty';
import { useGetAllPriceAlerts } from '../priceAlertEndpoints';
import { usePriceAlertsForTicker } from '../priceAlertsStore';
import { NewPriceAlertButton } from './NewPriceAlertButton';
import { openCreatePriceAlert } from './openCreatePriceAlert';
import { SettingsPriceAlertsSection } from './SettingsPriceAlertsSection';

/**
 * A component of its own because it calls a hook, which must not happen inside a plain render
 * callback of the list.
 */
const Section = ({ ticker }: { ticker: string }) => (
  <SettingsPriceAlertsSection ticker={ticker} priceAlerts={usePriceAlertsForTicker(ticker)} />
);
const renderItem = ({ item }: { item: string }) => <Section ticker={item} />;
/**
 * A ticker can serve as the key because uniq has removed the repeats.
 */
const getKey = (ticker: string) => ticker;

export function PriceAlertsScreenContent() {
  const { data, error, isLoading, refresh } = useGetAllPriceAlerts({});
  // Whose alert is the newest comes first.
  const tickers = uniq((data ?? EmptyArray).map(({ instrumentCode }) => instrumentCode));
  // Stands above the early returns because it is a hook. While nothing has loaded it gets an empty
  // list. The alert rows read quotes with joinRoom false and rely on this call.
  useJoinQuotesRooms(tickers);
  // A failure takes over the screen only while there are no alerts to show.
  if (!data) return error ? <Retry isLoading={isLoading} onRetry={refresh} /> : <PriceAlertsPlaceholder />;
  if (tickers.length === 0) return <EmptyState />;
  return (
    <CoreFlatList
      data={tickers}
      renderItem={renderItem}
      keyExtractor={getKey}
      contentContainerStyle={{ padding: DefaultScrollViewPadding, gap: 20 }}
    />
  );
}

export const PriceAlertsPlaceholder = () => (
  <Skeleton.Container padding={DefaultScrollViewPadding} gap={20}>
    <Skeleton.Bone height={130} borderRadius={20} />
    <Skeleton.Bone height={130} borderRadius={20} />
  </Skeleton.Container>
);

/**
 * Its button goes the same way as the one in the header, through the search for an instrument, and
 * reports the same sourceUI.
 */
function EmptyState() {
  const translate = useTranslate();
  return (
    <CoreView flexGrow={1} alignItems="center" justifyContent="center" paddingBottom={20}>
      <PresentationView ImageComponent={PriceAlertBigImage} title={translate('PriceAlertsViewController.emptyOrdersNoColon')} />
      <CoreButton.SecondarySmall text={translate('PriceAlert.create')} onPress={() => openCreatePriceAlert('price-alerts-screen')} />
    </CoreView>
  );
}

/**
 * The backgroundColor has to be a colour code, so the transparent one is taken from the theme.
 */
export const PriceAlertsScreenCreateButton = () => (
  <NewPriceAlertButton
    sourceUI="price-alerts-screen"
    containerSize={40}
    backgroundColor={useColors().transparent}
    iconProps={{ size: 26, clockColor: 'icon', plusBackgroundColor: 'brand', plusColor: 'white' }}
  />
);
