/*
 * Holds what the chart of the cash ISA home shows, in two places with different lifetimes. The
 * point under the finger lives in an account store, while the period goes to local storage.
 * Changing the period also clears the point.
 */
import { LocalStorageClient, createLocalStorageEntry, useLocalStorageValue } from '@/core/storage/localStorageClient';
import { createAccountStore } from '@/core/util/stores';
import { type CashIsaChartPeriod, type CashIsaChartSnapshot, CashIsaChartPeriodSchema } from '@/features/wallets/cashIsaEndpoints';

/** The point of the chart that a finger is on: its figures stand in for those of now. */
export const useCashIsaHomeStore = createAccountStore<{ selectedChartSnapshot?: CashIsaChartSnapshot }>(() => ({}));

/**
 * Passing undefined takes the point away again.
 */
export const setSelectedChartSnapshot = (selectedChartSnapshot: CashIsaChartSnapshot | undefined): void =>
  useCashIsaHomeStore.setState({ selectedChartSnapshot });

export const useSelectedChartSnapshot = () => useCashIsaHomeStore((state) => state.selectedChartSnapshot);

/**
 * Until a period is chosen, LAST_MONTH applies.
 */
const storage = new LocalStorageClient({
  selectedChartPeriod: createLocalStorageEntry<CashIsaChartPeriod>({
    location: 'document-dir',
    schema: CashIsaChartPeriodSchema,
    defaultValue: 'LAST_MONTH',
  }),
});

export const useSelectedChartPeriod = (): CashIsaChartPeriod => useLocalStorageValue(storage, 'selectedChartPeriod');

export function setSelectedChartPeriod(period: CashIsaChartPeriod): void {
  // The point was picked from the line of the period being left.
  setSelectedChartSnapshot(undefined);
  // The write isn't awaited, so callers don't learn when it is done.
  void storage.set('selectedChartPeriod', period);
}
