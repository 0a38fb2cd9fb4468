/*
 * Decides what the CFD portfolio tab shows: the empty state, a skeleton, a retry or the list. The
 * layout is worked out first, from whether there is something to list and whether the account can
 * trade, and is then used for both the columns and the frame.
 */
import { useAccountTradingDataFailedWithNoData } from '@/store/account/accountTradingData';
import { AccountTradingDataRetryComponent } from '@/store/account/AccountTradingDataRetryComponent';
import { useIsAccountReadyToTrade } from '@/store/customer/customer';
import { useHasNothingToList, useIsCfdPortfolioInitiallyLoading } from '../holdings/loading';
import { PortfolioList } from '../holdings/PortfolioList';
import { useHydratePortfolioSectionData, usePortfolioLayout } from '../invest/equityPortfolioTab';
import { CfdPortfolioDetachedScreenOpener } from '../tab/DetachedOpeners';
import { cfdPortfolioLeftColumn, cfdPortfolioRightColumn } from '../tab/portfolioColumns';
import { PortfolioFrame } from '../tab/PortfolioFrame';
import { CfdPortfolioTabSkeleton } from '../tab/PortfolioSkeletons';
import { useAdjustPortfolioColumns } from '../tab/usePortfolioColumns';
import { useCfdPortfolioItems } from './cfdItems';
import { CfdPortfolioHeader } from './CfdPortfolioHeader';
import { CfdPortfolioTabEmptyState } from './CfdPortfolioTabEmptyState';

/** What a CFD account has open. */
export function CfdPortfolioTabScreenContent() {
  useHydratePortfolioSectionData();
  const layout = usePortfolioLayout({ isEmpty: useHasNothingToList(), isReadyToTrade: useIsAccountReadyToTrade() });
  const hasFailed = useAccountTradingDataFailedWithNoData();
  // Runs before the early return, so the columns follow the layout in the empty state too.
  useAdjustPortfolioColumns(layout, hasFailed, cfdPortfolioLeftColumn, cfdPortfolioRightColumn);
  const isInitiallyLoading = useIsCfdPortfolioInitiallyLoading();
  // An empty list proves nothing while data is loading or after it failed. Without these two
  // checks the empty state would hide the skeleton or the retry.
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

/**
 * A component of its own, so that the items are gathered only where the list is rendered and not
 * beside the retry or the empty state.
 */
function CfdPortfolioTabScreenList() {
  return <PortfolioList items={useCfdPortfolioItems()} header={<CfdPortfolioHeader />} />;
}
