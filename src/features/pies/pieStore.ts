import type { PieId, PieResult, PieUpdate } from '@/core/schemas/pies';
import type { RecurringInterval } from '@/core/schemas/recurringPayments';
import { EmptyArray } from '@/core/util/empty';
import { notBuilt } from '@/core/util/notBuilt';

/** The pie's money figures as they are now. */
export const usePieResult = (_pieId: PieId | undefined): PieResult | undefined => notBuilt("a pie's result, for its chart", undefined);

/** Enough to know what is in it. */
export const usePieSlicesWithPercentsOnly = (_pieId: PieId | undefined): readonly { ticker: string }[] =>
  notBuilt('what a pie is made of', EmptyArray);

export type Pie = PieUpdate & {
  settings: { name: string; icon?: string; iconType?: 'ICON' | 'TICKER'; creationDate: string };
};

/** Of the current account. */
export const useAllPies = (): readonly Pie[] => notBuilt("the account's pies", EmptyArray);
export const usePiesCount = (): number => useAllPies().length;
export const useHasFetchedAllPies = (): boolean => notBuilt("the account's pies", false);
export const getHasFetchedAllPies = (): boolean => notBuilt("the account's pies", false);
/** After every answer with all of them. Gives what ends it. */
export const onAllPiesFetched = (_listener: () => void): (() => void) => notBuilt("news of the account's pies", () => {});
export const usePie = (_pieId: PieId | undefined): Pie | undefined => notBuilt('a pie', undefined);

/** With the cash that waits in it. */
export const extractPieTotalValue = ({ result }: Pie): number => result.cash + result.priceAvgValue;
export const extractPriceAvgResultForPie = ({ result }: Pie): number => result.priceAvgResult;

/** Follows the request for all pies. `isLoadingWithNoData` is false for an account that has none. */
export const useFetchAllPies = () =>
  notBuilt("fetching the account's pies", { isLoading: false, isLoadingWithNoData: false, error: null as unknown, refresh: () => {} });

/** Whether the account had pies when the device last knew. */
export const useShouldHavePortfolioPies = (): boolean => notBuilt('whether the account had pies', false);
export const useUpdateShouldHavePies = (): void => notBuilt('remembering whether the account has pies');

/** A pie is about to be opened through the portfolio's tab. */
export const useHasPendingPieNavigation = (): boolean => notBuilt('a way to a pie', false);

// What its row in the portfolio says of it

export const usePieHasMissingPaymentMethod = (_pieId: PieId): boolean => notBuilt("how a pie's plan is paid", false);
export const useHasPieInstrumentsIssues = (_pieId: PieId): boolean => notBuilt("problems of a pie's instruments", false);
export const usePieBalanceStateTagStatus = (_pieId: PieId): 'SLIGHTLY_UNBALANCED' | 'VERY_UNBALANCED' | undefined =>
  notBuilt("a pie's balance", undefined);
export const usePieRecurringInterval = (_pieId: PieId): RecurringInterval | undefined =>
  notBuilt("how often a pie's plan pays in", undefined);
export const usePieAutoInvestAmount = (_pieId: PieId): number | undefined => notBuilt("what a pie's plan pays in", undefined);
export const useIsPieAutoInvestActive = (_pieId: PieId): boolean => notBuilt("whether a pie's plan runs", false);
