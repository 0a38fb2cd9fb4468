import { useAccountTradingDataFailedWithNoData } from '@/store/account/accountTradingData';
import { AccountTradingDataRetryComponent } from '@/store/account/AccountTradingDataRetryComponent';
import { useIsAccountReadyToTrade } from '@/store/customer/customer';
import { CfdPortfolioHeader } from '../cfd/CfdPortfolioHeader';
import { useCfdPortfolioItems } from '../list/cfdItems';
import { useHasNothingToList, useIsCfdPortfolioInitiallyLoading } from '../list/loading';
import { cfdPortfolioLeftColumn, cfdPortfolioRightColumn } from '../list/portfolioColumns';
import { PortfolioList } from '../list/PortfolioList';
import { CfdPortfolioTabEmptyState } from './CfdPortfolioTabEmptyState';
import { CfdPortfolioDetachedScreenOpener } from './DetachedOpeners';
import { useHydratePortfolioSectionData, usePortfolioLayout } from './equityPortfolioTab';
import { PortfolioFrame } from './PortfolioFrame';
import { CfdPortfolioTabSkeleton } from './PortfolioSkeletons';
import { useAdjustPortfolioColumns } from './usePortfolioColumns';

/** What a CFD account has open. */
export function CfdPortfolioTabScreenContent() {
  useHydratePortfolioSectionData();
  const layout = usePortfolioLayout({ isEmpty: useHasNothingToList(), isReadyToTrade: useIsAccountReadyToTrade() });
  const hasFailed = useAccountTradingDataFailedWithNoData();
  useAdjustPortfolioColumns(layout, hasFailed, cfdPortfolioLeftColumn, cfdPortfolioRightColumn);
  const isInitiallyLoading = useIsCfdPortfolioInitiallyLoading();
  if (layout === 'empty' && !isInitiallyLoading && !hasFailed) return <CfdPortfolioTabEmptyState />;
  return (
    <PortfolioFrame
      isInitiallyLoading={isInitiallyLoading}
      layout={layout}
      Skeleton={CfdPortfolioTabSkeleton}
      DetachedOpener={CfdPortfolioDetachedScreenOpener}
    >
      {hasFailed ? <AccountTradingDataRetryComponent /> : <CfdPortfolioTabScreenList />}
    </PortfolioFrame>
  );
}

function CfdPortfolioTabScreenList() {
  return <PortfolioList items={useCfdPortfolioItems()} header={<CfdPortfolioHeader />} />;
}
