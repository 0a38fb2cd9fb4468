import type { ComponentType } from 'react';
import { usePerformanceChartSelection } from '@/features/charts/usePerformanceChartSelection';
import { useInstrumentsByTicker } from '@/features/instruments/instrumentsStore';
import { useHasManualPositions, usePortfolioAllocationsCount } from '@/store/account/positions';
import { useIsAccountReadyToTrade } from '@/store/customer/customer';
import { useCryptoPortfolioItems } from '../list/cryptoItems';
import { useCryptoPortfolioInvestmentItems } from '../list/investmentItems';
import { useHasNothingToList, useIsCryptoPortfolioInitiallyLoading } from '../list/loading';
import { cryptoPortfolioLeftColumn, cryptoPortfolioRightColumn } from '../list/portfolioColumns';
import { PortfolioList } from '../list/PortfolioList';
import { useInvestmentsQuery } from '../list/search';
import { CryptoPortfolioTabEmptyState } from './CryptoPortfolioTabEmptyState';
import { CryptoPortfolioDetachedScreenOpener } from './DetachedOpeners';
import { EquityPortfolioListHeader } from './EquityPortfolioListHeader';
import { useHydrateEquityPortfolioData, usePortfolioLayout } from './equityPortfolioTab';
import { PortfolioFrame } from './PortfolioFrame';
import { EquityPortfolioTabSkeleton } from './PortfolioSkeletons';
import { useAdjustPortfolioColumns } from './usePortfolioColumns';

export const useCryptoPortfolioLayout = () =>
  usePortfolioLayout({ isEmpty: useHasNothingToList(), isReadyToTrade: useIsAccountReadyToTrade() });

type Props = { List: ComponentType; ListBesideDetails?: ComponentType };

export function CryptoPortfolio({ List, ListBesideDetails = List }: Props) {
  useHydrateEquityPortfolioData();
  const layout = useCryptoPortfolioLayout();
  useAdjustPortfolioColumns(layout, false, cryptoPortfolioLeftColumn, cryptoPortfolioRightColumn);
  const isInitiallyLoading = useIsCryptoPortfolioInitiallyLoading();
  if (layout === 'empty') return <CryptoPortfolioTabEmptyState />;
  return (
    <PortfolioFrame
      isInitiallyLoading={isInitiallyLoading}
      layout={layout}
      Skeleton={EquityPortfolioTabSkeleton}
      DetachedOpener={CryptoPortfolioDetachedScreenOpener}
    >
      {layout === 'multi-column' ? <ListBesideDetails /> : <List />}
    </PortfolioFrame>
  );
}

/** What a crypto account holds. */
export const CryptoPortfolioTabScreenContent = () => <CryptoPortfolio List={CryptoPortfolioTabScreenList} />;

function CryptoPortfolioTabScreenList() {
  const [query, setQuery] = useInvestmentsQuery(useHasManualPositions());
  const { investments, investmentsIgnoringQuery } = useCryptoPortfolioInvestmentItems(query);
  const items = useCryptoPortfolioItems({
    hasInvestmentsUnfiltered: investmentsIgnoringQuery.length > 0,
    investments,
    shouldShowAllocationSection: usePortfolioAllocationsCount(useInstrumentsByTicker()) > 0,
  });
  const { areContainerGesturesEnabled, onChartSelectionChanged } = usePerformanceChartSelection();
  return (
    <PortfolioList
      items={items}
      query={query}
      onQueryChanged={setQuery}
      header={<EquityPortfolioListHeader onChartSelectionChanged={onChartSelectionChanged} />}
      scrollEnabled={areContainerGesturesEnabled}
    />
  );
}
