/*
 * Tells the CFD history screens below it whose records they show and in which currency. The
 * provider joins what the screen was opened with to the fetched migration and the customer's
 * currency, and passes the currency on through a second context as well.
 */
import { type ReactNode, createContext, useContext, useMemo } from 'react';
import { CfdHistoryCurrencyContext } from '@/core/l10n/useBgnEurConversion';
import { useCustomerFact } from '@/core/util/customerFacts';
import { useGetCfdHistoryDealerMigration } from '../cfdHistoryEndpoints';
import type { CfdHistoryDealerMigrationResponse } from './cfdHistoryDealerMigration';
import type { CfdHistorySource } from './cfdHistoryScreens';

type CfdHistory = CfdHistorySource & {
  /** Of the amounts. */
  currency?: string;
  /** The account that the customer had before a move to another dealer. */
  migration?: CfdHistoryDealerMigrationResponse;
};

/**
 * Used where no provider stands above: the present account, with no currency or migration.
 */
const CfdHistoryContext = createContext<CfdHistory>({ sourceUI: 'more', isShowingMigratedAccountData: false });
export const useCfdHistoryContext = () => useContext(CfdHistoryContext);

export function CfdHistoryContextProvider({
  sourceUI,
  isShowingMigratedAccountData,
  children,
}: CfdHistorySource & { children?: ReactNode }) {
  const migration = useGetCfdHistoryDealerMigration({}).data ?? undefined;
  const accountCurrency = useCustomerFact('currencyCode');
  // The earlier account's currency counts only while its data is shown. If that account was in EUR
  // and the present one is in USD, migrated data reads EUR; until the migration has loaded, it is
  // USD.
  const currency = (isShowingMigratedAccountData && migration?.currencyCode) || accountCurrency;
  const value = useMemo(
    () => ({ sourceUI, isShowingMigratedAccountData, currency, migration }),
    [sourceUI, isShowingMigratedAccountData, currency, migration],
  );
  return (
    <CfdHistoryContext.Provider value={value}>
      <CfdHistoryCurrencyContext.Provider value={currency}>{children}</CfdHistoryCurrencyContext.Provider>
    </CfdHistoryContext.Provider>
  );
}
