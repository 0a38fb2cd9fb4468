import { type ComponentType, useEffect, useState } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreFlatList, keepsNoRowInPlace } from '@/core/ui/CoreFlatList';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { TavoTabView } from '@/core/ui/tabView/TavoTabView';
import { InstrumentItemSkeletonList } from '@/features/instruments/InstrumentItem';
import { Plug } from '@/features/promotions/Plug';
import { IncomingPortfolioTransferIntroScreenContent } from '../incoming/IncomingPortfolioTransferIntroScreenContent';
import { incomingPortfolioTransferIntroScreen } from '../incomingTransferScreens';
import { OutgoingPortfolioTransferStepsScreenContent } from '../outgoing/OutgoingPortfolioTransferStepsScreenContent';
import type { PortfolioTransfer, PortfolioTransferDirection } from '../transferRecords';
import { PortfolioTransferItem, useGetPortfolioTransfersSorted } from '../transfers';
import { outgoingPortfolioTransferStepsScreen } from '../transferScreens';

const sourceUI = 'dashboard';

const renderTransfer = ({ item }: { item: PortfolioTransfer }) => (
  <PortfolioTransferItem transfer={item} sourceUI={sourceUI} bottomSeparator />
);

type ListProps = {
  direction: PortfolioTransferDirection;
  ListEmptyComponent: ComponentType;
  ListHeaderComponent?: ComponentType;
  ListFooterComponent?: ComponentType;
};

export function PortfolioTransfersDashboardList({
  direction,
  ListEmptyComponent: Empty,
  ListFooterComponent: Footer,
  ListHeaderComponent,
}: ListProps) {
  const { data, error, isLoading, isLoadingWithNoData, refresh } = useGetPortfolioTransfersSorted({ query: { direction } });
  if (error && !data) return <Retry isLoading={isLoading} onRetry={refresh} />;
  if (isLoadingWithNoData) return <InstrumentItemSkeletonList />;
  if (!data?.length) return <Empty />;
  return (
    <CoreFlatList
      data={data}
      renderItem={renderTransfer}
      keyExtractor={({ id }) => String(id)}
      maintainVisibleContentPosition={keepsNoRowInPlace}
      ListHeaderComponent={ListHeaderComponent}
      ListFooterComponent={Footer}
      // On a short list the button stands at the lower edge.
      contentContainerStyle={{ flexGrow: 1 }}
      ListFooterComponentStyle={{ flexGrow: 1, justifyContent: 'flex-end' }}
    />
  );
}

function NewTransferButton({ onPress }: Pick<CoreViewProps, 'onPress'>) {
  const translate = useTranslate();
  const paddingBottom = getFooterBottomOffset(useContainerSafeAreaInsets());
  return (
    <CoreView padding={DefaultScrollViewPadding} paddingBottom={paddingBottom}>
      <CoreButton.Primary text={translate('label.new-transfer')} onPress={onPress} testID="new-transfer-button" />
    </CoreView>
  );
}

const Intro = () => <IncomingPortfolioTransferIntroScreenContent sourceUI={sourceUI} />;
const NewIncoming = () => <NewTransferButton onPress={incomingPortfolioTransferIntroScreen.useOpen({ sourceUI })} />;
const NewOutgoing = () => <NewTransferButton onPress={outgoingPortfolioTransferStepsScreen.useOpen()} />;

export const PortfolioTransfersDashboardIncomingTab = () => (
  <PortfolioTransfersDashboardList direction="IN" ListEmptyComponent={Intro} ListFooterComponent={NewIncoming} />
);

export const PortfolioTransfersDashboardOutgoingTabPlug = () => (
  <Plug id="portfolio-transfers-outgoing-tab" marginHorizontal={20} marginVertical={10} />
);

export const PortfolioTransfersDashboardOutgoingTab = () => (
  <PortfolioTransfersDashboardList
    direction="OUT"
    ListEmptyComponent={OutgoingPortfolioTransferStepsScreenContent}
    ListHeaderComponent={PortfolioTransfersDashboardOutgoingTabPlug}
    ListFooterComponent={NewOutgoing}
  />
);

const scenes = { incoming: PortfolioTransfersDashboardIncomingTab, outgoing: PortfolioTransfersDashboardOutgoingTab };
type TabKey = keyof typeof scenes;
const routes = [
  { key: 'incoming', tabLocalizationKey: 'label.incoming' },
  { key: 'outgoing', tabLocalizationKey: 'label.outgoing' },
];

function Scene({ route }: { route: { key: string } }) {
  const Content = scenes[route.key as TabKey];
  return <Content />;
}

/** What moves here, and what moves away. */
export function PortfolioTransfersDashboardScreenContent() {
  const [index, setIndex] = useState(0);
  useEffect(() => AmplitudeLogger.logEvent('portfolio-transfers-dashboard-opened'), []);
  return (
    <TavoTabView
      routes={routes}
      index={index}
      SceneComponent={Scene}
      onIndexChange={(next) => {
        if (next === index) return;
        setIndex(next);
        AmplitudeLogger.logEvent(`portfolio-transfers-dashboard-${routes[next]!.key}-tab-selected`);
      }}
    />
  );
}
