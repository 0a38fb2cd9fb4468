/*
 * Holds the filters, sortings, chart interval and allocation prices of an account's portfolio and
 * ties them to the account settings. Hydration reads the filters, the investments' sorting and the
 * chart interval into the store. The setAndStore functions change the store first and then write
 * the setting. Filters work in two steps instead: setInvestmentsFilter touches only the store, and
 * storeInvestmentsFilters writes them in a call of its own.
 */
import { Amplitude, AmplitudeLogger } from '@/core/analytics/amplitude';
import type { PerformanceChartInterval } from '@/core/schemas/performanceChart';
import type { EquityInvestmentsFilter, PortfolioInvestmentsSorting } from '@/core/schemas/portfolioSettings';
import { EmptyObject } from '@/core/util/empty';
import { createAccountStore } from '@/core/util/stores';
import { getTradedCategory } from '@/features/instruments/instrumentFacts';
import { getAccountTradingType } from '@/store/customer/customer';
import { getAccountSetting, storeAccountSetting } from './sections/accountSettings';
import { portfolioSectionsLoggingData } from './sections/portfolioSections';

type Filters = Record<EquityInvestmentsFilter, boolean>;
/**
 * Both on means that nothing is filtered out, and useEquityPortfolioHasCustomerSetFilter relies on
 * that.
 */
const DefaultFilters: Filters = { manual: true, pies: true };

type State = {
  investmentsFilters: Filters;
  /** What the allocation's instruments last traded at, by ticker. */
  allocationPrices: Readonly<Record<string, number>>;
  selectedSortingOption: PortfolioInvestmentsSorting;
  selectedAllocationSortingOption: PortfolioInvestmentsSorting;
  selectedChartInterval: PerformanceChartInterval;
  hydrateInvestmentsFilters: (stored: Partial<Filters>) => void;
  setInvestmentsFilter: (filter: EquityInvestmentsFilter, isOn: boolean) => void;
  resetInvestmentsFilters: () => void;
  setAllocationPrices: (prices: Readonly<Record<string, number>>) => void;
  setSelectedSortingOption: (option: PortfolioInvestmentsSorting) => void;
  setSelectedAllocationSortingOption: (option: PortfolioInvestmentsSorting) => void;
  setSelectedChartInterval: (interval: PerformanceChartInterval) => void;
};

/** How the current account's investments are sorted and filtered, and what its charts show. Crypto accounts share it. */
export const useEquityPortfolioTabStore = createAccountStore<State>((set) => ({
  investmentsFilters: DefaultFilters,
  allocationPrices: EmptyObject,
  selectedSortingOption: 'value',
  selectedAllocationSortingOption: 'value',
  selectedChartInterval: 'ALL',
  // Stored filters may be partial: a key missing in them falls back to its default, not to the
  // current value. A stored { pies: false } gives { manual: true, pies: false }.
  hydrateInvestmentsFilters: (stored) => set({ investmentsFilters: { ...DefaultFilters, ...stored } }),
  // Copies the record instead of changing it, which also leaves the shared DefaultFilters as they
  // are.
  setInvestmentsFilter: (filter, isOn) =>
    set(({ investmentsFilters }) => ({ investmentsFilters: { ...investmentsFilters, [filter]: isOn } })),
  resetInvestmentsFilters: () => set({ investmentsFilters: DefaultFilters }),
  // Merges by ticker: a new price replaces the old one of the same ticker, and tickers absent from
  // the call keep theirs.
  setAllocationPrices: (prices) => set(({ allocationPrices }) => ({ allocationPrices: { ...allocationPrices, ...prices } })),
  setSelectedSortingOption: (selectedSortingOption) => set({ selectedSortingOption }),
  setSelectedAllocationSortingOption: (selectedAllocationSortingOption) => set({ selectedAllocationSortingOption }),
  setSelectedChartInterval: (selectedChartInterval) => set({ selectedChartInterval }),
}));
/**
 * For the functions below, which run outside of rendering and so can't use the store as a hook.
 */
const { getState } = useEquityPortfolioTabStore;

/** Without an account's own choice the store keeps what it has. */
export function hydrateEquityPortfolioTabStore(): void {
  const filters = getAccountSetting('equityInvestmentsFilterByAccountId_v2');
  // Goes through the store's own setter and not through the storing functions, so hydrating
  // doesn't write the settings back.
  if (filters) getState().hydrateInvestmentsFilters(filters);
  const sorting = getAccountSetting('equityInvestmentsSortingOptionByAccountId');
  if (sorting) getState().setSelectedSortingOption(sorting);
  const interval = getAccountSetting('portfolioChartIntervalByAccountId');
  if (interval) {
    getState().setSelectedChartInterval(interval);
    Amplitude.setUserProperties({ investPortfolioChartInterval: interval });
  }
}

// The customer's choices, kept for the account

export function setAndStoreSortingOption(option: PortfolioInvestmentsSorting): void {
  getState().setSelectedSortingOption(option);
  storeAccountSetting('equityInvestmentsSortingOptionByAccountId', option);
}

export function setAndStoreAllocationSortingOption(option: PortfolioInvestmentsSorting): void {
  getState().setSelectedAllocationSortingOption(option);
  storeAccountSetting('equityAllocationSortingOptionByAccountId', option);
}

export function setAndStoreChartInterval(interval: PerformanceChartInterval): void {
  getState().setSelectedChartInterval(interval);
  storeAccountSetting('portfolioChartIntervalByAccountId', interval);
  // Hydration sets the same property, so it follows the interval whether that was loaded or
  // chosen.
  Amplitude.setUserProperties({ investPortfolioChartInterval: interval });
}

/**
 * Writes the whole record as it stands in the store at the time of the call, so it must come after
 * the setInvestmentsFilter calls it is to save.
 */
export const storeInvestmentsFilters = (): void =>
  storeAccountSetting('equityInvestmentsFilterByAccountId_v2', getState().investmentsFilters);

/** @public */
export const useEquityPortfolioSetAndStoreSortingOption = () => setAndStoreSortingOption;
/** @public */
export const useEquityPortfolioTabSaveFiltersInLocalStorage = () => storeInvestmentsFilters;

export const useEquityPortfolioFilters = (): Filters => useEquityPortfolioTabStore(({ investmentsFilters }) => investmentsFilters);
/**
 * True as soon as one of the two is off. Switching it back on gives false again, since only the
 * values count and not that they were touched.
 */
export const useEquityPortfolioHasCustomerSetFilter = (): boolean =>
  useEquityPortfolioTabStore(({ investmentsFilters: { manual, pies } }) => !manual || !pies);

/** Tells how the customer has arranged the portfolio. */
export function logEquityPortfolioOptions(sourceUI: string): void {
  const { investmentsFilters, selectedSortingOption } = getState();
  const { sectionOrders, collapsibleSectionsMapped } = portfolioSectionsLoggingData();
  // The two filter properties are logged for the EQUITY category only. Otherwise the spread of
  // false adds no keys to the event.
  const hasFilters = getTradedCategory(getAccountTradingType()) === 'EQUITY';
  AmplitudeLogger.logEvent('invest-portfolio-options', {
    ...(hasFilters && { filterManualInvestments: investmentsFilters.manual, filterPies: investmentsFilters.pies }),
    sorting: selectedSortingOption,
    ...sectionOrders,
    ...collapsibleSectionsMapped,
    sourceUI,
  });
}
