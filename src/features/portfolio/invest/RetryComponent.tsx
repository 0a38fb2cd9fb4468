import { Retry } from '@/core/ui/Retry';
import { useFetchAllPies } from '@/features/pies/fetchPies';
import { useHasFetchedAllPies } from '@/features/pies/pieStore';
import { fetchAccountTradingData, getHasAccountTradingData, useAccountTradingDataIsLoading } from '@/store/account/accountTradingData';

/** Stands for a portfolio of which nothing could be loaded, and fetches what is missing. */
export function RetryComponent() {
  const isLoading = useAccountTradingDataIsLoading();
  const hasPies = useHasFetchedAllPies();
  const pies = useFetchAllPies();
  const retry = () => {
    if (!getHasAccountTradingData()) void fetchAccountTradingData();
    if (!hasPies) pies.refresh();
  };
  return <Retry isLoading={isLoading || (!hasPies && pies.isLoading)} onRetry={retry} />;
}
