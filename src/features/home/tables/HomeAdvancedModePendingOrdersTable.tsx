/*
 * Looks up the pending orders table that fits the account's trading type and draws it inside
 * WithAccountTradingData.
 */
import type { ComponentType } from 'react';
import { lazy } from '@/core/layout/lazy';
import type { TradingType } from '@/core/schemas/accountKinds';
import { useAccountTradingType } from '@/store/customer/customer';
import { WithAccountTradingData } from './AccountTable';
import { HomeAdvancedModeCryptoPendingOrdersTable, HomeAdvancedModeEquityPendingOrdersTable } from './AssetPendingOrdersTables';

/**
 * Built at module level so that the lazy component keeps its identity between renders; one created
 * while rendering would remount each time.
 */
const tables: Partial<Record<TradingType, ComponentType>> = {
  CFD: lazy<object>(() => import('./HomeAdvancedModeCfdPendingOrdersTable').then((module) => module.HomeAdvancedModeCfdPendingOrdersTable)),
  EQUITY: HomeAdvancedModeEquityPendingOrdersTable,
  ISA: HomeAdvancedModeEquityPendingOrdersTable,
  SIPP: HomeAdvancedModeEquityPendingOrdersTable,
  CRYPTO: HomeAdvancedModeCryptoPendingOrdersTable,
};

export function HomeAdvancedModePendingOrdersTable() {
  // An undefined type reads the 'UNKNOWN' key, which has no entry here, so nothing is drawn.
  const Table = tables[useAccountTradingType() ?? 'UNKNOWN'];
  if (!Table) return null;
  return (
    <WithAccountTradingData>
      <Table />
    </WithAccountTradingData>
  );
}
