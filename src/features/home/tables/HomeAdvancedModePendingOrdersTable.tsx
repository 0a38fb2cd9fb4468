import type { ComponentType } from 'react';
import { lazy } from '@/core/layout/lazy';
import type { TradingType } from '@/core/schemas/accountKinds';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { HomeAdvancedModeTableSkeleton } from '@/core/ui/table/HomeAdvancedModeTableSkeleton';
import { useAccountTradingDataFailedWithNoData, useAccountTradingDataIsInitiallyLoading } from '@/store/account/accountTradingData';
import { AccountTradingDataRetryComponent } from '@/store/account/AccountTradingDataRetryComponent';
import { useAccountTradingType } from '@/store/customer/customer';
import { HomeAdvancedModeCryptoPendingOrdersTable, HomeAdvancedModeEquityPendingOrdersTable } from './AssetPendingOrdersTables';

const tables: Partial<Record<TradingType, ComponentType>> = {
  CFD: lazy<object>(() => import('./HomeAdvancedModeCfdPendingOrdersTable').then((module) => module.HomeAdvancedModeCfdPendingOrdersTable)),
  EQUITY: HomeAdvancedModeEquityPendingOrdersTable,
  ISA: HomeAdvancedModeEquityPendingOrdersTable,
  SIPP: HomeAdvancedModeEquityPendingOrdersTable,
  CRYPTO: HomeAdvancedModeCryptoPendingOrdersTable,
};

export function HomeAdvancedModePendingOrdersTable() {
  const Table = tables[useAccountTradingType() ?? 'UNKNOWN'];
  const isLoading = useAccountTradingDataIsInitiallyLoading();
  const hasFailed = useAccountTradingDataFailedWithNoData();
  if (!Table) return null;
  if (hasFailed) return <AccountTradingDataRetryComponent />;
  return (
    <CoreAnimations.FadeInOut flex={1} condition={!isLoading} FalseComponent={HomeAdvancedModeTableSkeleton}>
      <Table />
    </CoreAnimations.FadeInOut>
  );
}
