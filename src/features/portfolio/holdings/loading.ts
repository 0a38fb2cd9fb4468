import { useFetchAllPies } from '@/features/pies/fetchPies';
import { usePiesCount } from '@/features/pies/pieStore';
import { useAccountTradingDataFailedWithNoData, useAccountTradingDataHasData } from '@/store/account/accountTradingData';
import { useHasManualPendingOrders, useHasPendingOrders } from '@/store/account/pendingOrders';
import { useHasManualPositions, useHasPositions } from '@/store/account/positions';

/** Until it is known what the account holds, or that it can't be known: nobody is told in between that they have nothing. */
function useIsTradingDataAwaited(): boolean {
  const hasData = useAccountTradingDataHasData();
  const hasFailed = useAccountTradingDataFailedWithNoData();
  return !hasData && !hasFailed;
}
export const useIsCryptoPortfolioInitiallyLoading = useIsTradingDataAwaited;
export const useIsCfdPortfolioInitiallyLoading = useIsTradingDataAwaited;

export function useIsEquityPortfolioInitiallyLoading(): boolean {
  const isAwaited = useIsTradingDataAwaited();
  const { isLoadingWithNoData } = useFetchAllPies();
  return isAwaited || isLoadingWithNoData;
}

export function useAreEquityPortfolioInvestmentsAndOrdersEmpty(): boolean {
  const isLoading = useIsEquityPortfolioInitiallyLoading();
  const hasPositions = useHasManualPositions();
  const hasOrders = useHasManualPendingOrders();
  const hasPies = usePiesCount() > 0;
  return !isLoading && !hasPositions && !hasOrders && !hasPies;
}

/** Orders count whoever gave them. */
export function useHasNothingToList(): boolean {
  const isAwaited = useIsTradingDataAwaited();
  const hasPositions = useHasPositions();
  const hasOrders = useHasPendingOrders();
  return !isAwaited && !hasPositions && !hasOrders;
}

/** The first load has failed, and there is nothing to show beside that. */
export function useShouldDisplayEquityPortfolioRetry(): boolean {
  const hasFailed = useAccountTradingDataFailedWithNoData();
  return useAreEquityPortfolioInvestmentsAndOrdersEmpty() && hasFailed;
}
