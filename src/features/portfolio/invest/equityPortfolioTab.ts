/*
 * Hooks behind the equity portfolio tab: which layout it takes, the chart's live point, restoring
 * stored arrangements, opening instruments and remembering whether there were investments. The
 * layout combines emptiness, readiness to trade, window width and the loading state of suggested
 * pies. Restoring is tied to the session stamp, so it runs again when that changes. The remembered
 * flag goes the other way, from the positions and orders into the account's settings.
 */
import { useLayoutEffect, useMemo } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useIsDetached } from '@/core/layout/layoutContexts';
import { useWindowDimensions } from '@/core/layout/windowMetrics';
import { TabletLayoutDimensionsConstraint } from '@/core/layout/windowThresholds';
import { useEventCallback, useValueDidUpdate } from '@/core/util/hooks';
import { useSessionStamp } from '@/core/util/session';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { useGetSuggestedPiesData } from '@/features/pie-creation/useGetSuggestedPiesData';
import { useUpdateShouldHavePies } from '@/features/pies/pieStore';
import { useCashTotal, useEquityCurrentResult, useEquityNetDeposit } from '@/store/account/cash';
import { useHasManualPendingOrders } from '@/store/account/pendingOrders';
import { useHasManualPositions } from '@/store/account/positions';
import { getAccountId, useIsAccountReadyToTrade } from '@/store/customer/customer';
import { hydrateEquityPortfolioTabStore, logEquityPortfolioOptions } from '../equityPortfolioTabStore';
import { useAreEquityPortfolioInvestmentsAndOrdersEmpty } from '../holdings/loading';
import { hydratePortfolioSectionsDataV2 } from '../second-generation/portfolioSectionsV2';
import { getAccountSetting, storeAccountSetting } from '../sections/accountSettings';
import { hydratePortfolioSectionData } from '../sections/portfolioSections';

/** "multi-column" has the list beside what is opened from it. */
export type PortfolioLayout = 'empty' | 'single-column' | 'multi-column';

/** By the window's width, wherever there is something to list. */
export function usePortfolioLayout({ isEmpty, isReadyToTrade }: { isEmpty: boolean; isReadyToTrade: boolean }): PortfolioLayout {
  const { width } = useWindowDimensions();
  // Emptiness is decided before width: a ready account with nothing in it gets a single column
  // even in a wide window, and "empty" is kept for accounts not yet ready to trade.
  if (isEmpty) return isReadyToTrade ? 'single-column' : 'empty';
  // A window exactly as wide as the minimum already gets several columns.
  return width < TabletLayoutDimensionsConstraint.minWidth ? 'single-column' : 'multi-column';
}

/** Of the ready-made pies that a portfolio without anything offers. */
export function useEquityPortfolioEmptyState(): { isLoading: boolean; shouldShowRetry: boolean } {
  // An account ready to trade never gets the "empty" layout, so the requests for its pies are
  // switched off.
  const { isLoadingWithNoData, shouldShowRetry } = useGetSuggestedPiesData({ disableRequests: useIsAccountReadyToTrade() });
  return { isLoading: isLoadingWithNoData, shouldShowRetry };
}

/**
 * Takes the "empty" layout only when it has something to show. Until then the portfolio passes for
 * one that is not empty, and the width decides.
 */
export function useEquityPortfolioLayout(): PortfolioLayout {
  const isEmpty = useAreEquityPortfolioInvestmentsAndOrdersEmpty();
  const isReadyToTrade = useIsAccountReadyToTrade();
  const { isLoading, shouldShowRetry } = useEquityPortfolioEmptyState();
  // For an empty account that is not ready, loading pies give "single-column" or "multi-column".
  // Once they have arrived, or a retry is due, it becomes "empty". A failure therefore ends the
  // waiting even if isLoading is still true.
  const isAwaited = !isReadyToTrade && isLoading && !shouldShowRetry;
  return usePortfolioLayout({ isEmpty: isEmpty && !isAwaited, isReadyToTrade });
}

/** The chart's last point: what the account is worth now. */
export function useEquityPortfolioChartRealTimeSelection(mwrr: number | null) {
  // Without a total there is no point at all, while a missing deposit or result counts as 0. The
  // memo keeps the same object as long as the four values stay equal, so consumers comparing by
  // identity see no change.
  const totalValue = useCashTotal();
  const netDeposit = useEquityNetDeposit() ?? 0;
  const result = useEquityCurrentResult() ?? 0;
  return useMemo(
    () => (totalValue === undefined ? undefined : { totalValue, netDeposit, result, mwrr }),
    [totalValue, netDeposit, result, mwrr],
  );
}

/** Arranges the portfolio as the customer left it, for each account that comes on display. */
export function useHydrateEquityPortfolioData(): void {
  const session = useSessionStamp();
  // A layout effect runs before the browser paints or the native view is shown, so the default
  // arrangement does not flash up first. The logging comes last, after the three stores have been
  // hydrated.
  useLayoutEffect(() => {
    hydratePortfolioSectionData();
    hydratePortfolioSectionsDataV2();
    hydrateEquityPortfolioTabStore();
    logEquityPortfolioOptions('portfolio-loaded');
  }, [session]);
}

/**
 * The first step of the hydration above on its own, for a place that needs the sections without
 * the tab's options and without logging a loaded portfolio.
 */
export function useHydratePortfolioSectionData(): void {
  const session = useSessionStamp();
  useLayoutEffect(hydratePortfolioSectionData, [session]);
}

/** Beside the list there is room for one thing; else it comes on top. */
export const useDetachedRelatedOpenScreenBehaviour = (): 'reset' | 'push' => (useIsDetached() ? 'reset' : 'push');

/**
 * The returned function opens the instrument first and then, if a search led there, logs its
 * success. A missing or empty query logs nothing, and an instrument not found in the store is
 * logged with an empty name.
 */
export function useOpenInstrumentFromEquityPortfolio(searchQuery?: string): (ticker: string, sourceUI: string) => void {
  const behaviour = useDetachedRelatedOpenScreenBehaviour();
  return useEventCallback((ticker: string, sourceUI: string) => {
    void instrumentScreen.open({ ticker, sourceUI, mode: 'trading', shouldShowEnjoyingTheApp: true }, { behaviour });
    if (!searchQuery) return;
    AmplitudeLogger.logEvent('invest-portfolio-search-successful', {
      query: searchQuery,
      instrumentCode: ticker,
      instrumentName: getInstrument(ticker)?.fullName ?? '',
    });
  });
}

/** Remembers what the next start should make room for. */
export function useUpdateHasInvestmentsAndPiesLS(): void {
  useUpdateShouldHavePies();
  // Positions and pending orders weigh the same: when the last position is sold while an order is
  // still pending, the value stays true and nothing is stored.
  const hasPositions = useHasManualPositions();
  const hasOrders = useHasManualPendingOrders();
  useValueDidUpdate(hasPositions || hasOrders, (hasInvestments) => {
    // Without an account there is nowhere to file the value, and an equal one is not written
    // again. A setting never stored is undefined, which differs from false, so a first false is
    // written as well.
    if (getAccountId() === undefined || getAccountSetting('hasManualInvestmentsByAccountId') === hasInvestments) return;
    storeAccountSetting('hasManualInvestmentsByAccountId', hasInvestments);
  });
}
