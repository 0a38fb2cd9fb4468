import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { awaitBriefly } from '@/core/util/time';
import { getInstrumentBaseLoggingPropsForTicker } from '@/features/instruments/instrumentsStore';
import { getEquityPositionForInstrument, getEquityPositionSellableQuantityForInstrument } from '@/store/account/positions';

type Props = {
  ticker: string;
  /** Says why it doesn't open: true when absent. */
  shouldHandleErrorOnOpen?: boolean;
  shouldInvalidateCachedDataOnOpen?: boolean;
};

export async function fetchAssetLockedQuantities(ticker: string, isFetchedAnew: boolean) {
  const { getLockedQuantitiesEndpoint } = await import('./useLockedQuantities');
  return getLockedQuantitiesEndpoint().execute({ query: { ticker } }, isFetchedAnew ? { staleAfterMs: 0 } : {});
}

/** Which parts of a holding can't be sold now, and why. It never opens without any. */
export const instrumentLockedQuantitiesFlyout = registerFlyout<Props>({
  id: 'instrumentLockedQuantities',
  header: { getTitle: (translate) => translate('locked-quantities.title') },
  content: lazy(() => import('./InstrumentLockedQuantitiesFlyoutContent').then((module) => module.InstrumentLockedQuantitiesFlyoutContent)),
  async onWillOpen({ ticker, shouldHandleErrorOnOpen = true, shouldInvalidateCachedDataOnOpen = false }) {
    const quantities = fetchAssetLockedQuantities(ticker, shouldInvalidateCachedDataOnOpen);
    const result = await (shouldHandleErrorOnOpen ? coverWhileSlow(quantities) : awaitBriefly(quantities));
    if (result?.ok && result.data.length > 0) return { continue: true };
    if (shouldHandleErrorOnOpen) (result && !result.ok ? result.error.handle : showSomethingWentWrongAlert)();
    return { continue: false };
  },
  onDidOpen: ({ ticker }) => AmplitudeLogger.logEvent('locked-quantities-flyout-open', getInstrumentBaseLoggingPropsForTicker(ticker)),
});

/** Who sells what they hold and can't sell must learn why. */
export const getShouldDisplayAssetLockedQuantities = (ticker: string, direction: TradingDirection | undefined): boolean =>
  direction === 'sell' && getEquityPositionForInstrument(ticker) !== undefined;

/** Beside the amount. */
export const getShouldDisplayAssetTradeOrderLockedQuantities = (
  lockedQuantity: number | undefined,
  direction: TradingDirection | undefined,
): boolean => direction === 'sell' && (lockedQuantity ?? 0) > 0;

/** Says whether it is shown; it doesn't wait for its end. */
export async function maybeShowLockedQuantitiesFlyoutOnAssetTradeOpen(ticker: string, direction?: TradingDirection): Promise<boolean> {
  if (!getShouldDisplayAssetLockedQuantities(ticker, direction)) return false;
  if ((getEquityPositionSellableQuantityForInstrument(ticker) ?? 0) > 0) return false;
  return instrumentLockedQuantitiesFlyout.open({ ticker, shouldHandleErrorOnOpen: false, shouldInvalidateCachedDataOnOpen: true });
}
