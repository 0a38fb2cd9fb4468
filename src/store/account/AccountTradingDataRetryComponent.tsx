import { memo } from 'react';
import { Retry, type RetryProps } from '@/core/ui/Retry';
import { fetchAccountTradingData, useAccountTradingDataIsLoading } from './accountTradingData';

const fetchAll = () => void fetchAccountTradingData();

/** Stands where the account's positions or orders couldn't be loaded. */
export const AccountTradingDataRetryComponent = memo(function AccountTradingDataRetryComponent(props: Partial<RetryProps>) {
  return <Retry isLoading={useAccountTradingDataIsLoading()} onRetry={fetchAll} {...props} />;
});
