import { withUnmountWhileLoggingIn } from '@/core/layout/withUnmountWhileLoggingIn';
import { CoreFlatList, type CoreFlatListProps } from '@/core/ui/CoreFlatList';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { AccountHeader } from '@/features/accounts/AccountHeader';
import { usePerformanceChartSelection } from '@/features/charts/usePerformanceChartSelection';
import { Plug } from '@/features/promotions/Plug';
import { useIsSupportChatEnabled } from '@/features/support/supportChat';
import { SupportChatWidget } from '@/features/support/SupportChatWidget';
import { useIsAccountReadyToTrade } from '@/store/customer/customer';
import { CryptoPortfolio } from '../crypto/CryptoPortfolioTabScreenContent';
import { PortfolioTabListFooter } from '../holdings/PortfolioTabListFooter';
import { EquityPortfolioTabEmptyState } from '../invest/EquityPortfolioTabEmptyState';
import { RetryComponent } from '../invest/RetryComponent';
import { useEquityPortfolioTab } from '../invest/useEquityPortfolioTab';
import { EquityPortfolioTabScreenDetachedOpener } from '../tab/DetachedOpeners';
import { PortfolioFrame } from '../tab/PortfolioFrame';
import { EquityPortfolioTabSkeleton } from '../tab/PortfolioSkeletons';
import { EquityPortfolioChartAndStats, type EquityPortfolioChartAndStatsProps } from '../value-chart/EquityPortfolioChartAndStats';
import { CashWidget } from './CashWidget';

// The next generation of the portfolios. Nothing leads to it while `AssetsPortfolioV2Enabled` is false.

const createPlaceholder = (text: string, backgroundColor: 'positive' | 'negative') =>
  withUnmountWhileLoggingIn(() => (
    <CoreView flex={1} backgroundColor={backgroundColor}>
      <CoreText.DescriptionStrong>{text}</CoreText.DescriptionStrong>
    </CoreView>
  ));
const CryptoPortfolioV2ScreenInteractiveList = createPlaceholder('Crypto Interactive List', 'positive');
const CryptoPortfolioV2ScreenList = createPlaceholder('Crypto List', 'negative');
const EquityPortfolioV2ScreenList = createPlaceholder('Equity List', 'negative');

/** Leaves the chart in its header the drags to the side. */
const LightweightChartContainerAnimatedList = <Item,>(props: CoreFlatListProps<Item>) => <CoreFlatList {...props} nestedScrollEnabled />;

const PortfolioSupportChatWidget = () =>
  useIsSupportChatEnabled() && <SupportChatWidget conversationStatus="AWAITING_RESPONSE" numberOfLines={2} />;

function AssetPortfolioListHeader(props: EquityPortfolioChartAndStatsProps) {
  return (
    <CoreView>
      <PortfolioSupportChatWidget />
      {useIsAccountReadyToTrade() && (
        <>
          <EquityPortfolioChartAndStats {...props} />
          <CashWidget sourceUI="portfolio-cash-section" />
        </>
      )}
      <Plug id="home-tab" marginHorizontal={15} disableHeightAnimation />
    </CoreView>
  );
}

const EquityPortfolioV2ScreenInteractiveList = withUnmountWhileLoggingIn(() => {
  const { onChartSelectionChanged } = usePerformanceChartSelection();
  return (
    <CoreView flex={1}>
      <CoreView position="absolute" top={0} left={0} right={0} zIndex={1}>
        <AccountHeader isClear />
      </CoreView>
      <LightweightChartContainerAnimatedList
        data={[]}
        renderItem={() => null}
        ListHeaderComponent={<AssetPortfolioListHeader onChartSelectionChanged={onChartSelectionChanged} />}
        ListFooterComponent={PortfolioTabListFooter}
        testID="eq-portfolio-tab-list"
      />
    </CoreView>
  );
});

export function EquityPortfolioV2ScreenContent() {
  const { layout, shouldRetry, isInitiallyLoading } = useEquityPortfolioTab();
  if (shouldRetry) return <RetryComponent />;
  if (layout === 'empty') return <EquityPortfolioTabEmptyState />;
  return (
    <PortfolioFrame
      isInitiallyLoading={isInitiallyLoading}
      layout={layout}
      Skeleton={EquityPortfolioTabSkeleton}
      DetachedOpener={EquityPortfolioTabScreenDetachedOpener}
    >
      {layout === 'multi-column' ? <EquityPortfolioV2ScreenList /> : <EquityPortfolioV2ScreenInteractiveList />}
    </PortfolioFrame>
  );
}

export const CryptoPortfolioV2ScreenContent = () => (
  <CryptoPortfolio List={CryptoPortfolioV2ScreenInteractiveList} ListBesideDetails={CryptoPortfolioV2ScreenList} />
);
