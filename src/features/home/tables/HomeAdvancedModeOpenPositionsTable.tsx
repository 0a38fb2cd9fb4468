/*
 * Shows the CFD positions table when the account's trading type is CFD, and the equity investments
 * table for any other value, an undefined type included.
 */
import { lazy } from '@/core/layout/lazy';
import { useAccountTradingType } from '@/store/customer/customer';
import { HomeAdvancedModeEquityInvestmentsTable } from './HomeAdvancedModeEquityInvestmentsTable';

const HomeAdvancedModeCfdOpenPositionsTable = lazy<object>(() =>
  import('./HomeAdvancedModeCfdOpenPositionsTable').then((module) => module.HomeAdvancedModeCfdOpenPositionsTable),
);

export const HomeAdvancedModeOpenPositionsTable = () =>
  useAccountTradingType() === 'CFD' ? <HomeAdvancedModeCfdOpenPositionsTable /> : <HomeAdvancedModeEquityInvestmentsTable />;
