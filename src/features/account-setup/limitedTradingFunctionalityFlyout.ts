import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import { Time, delay } from '@/core/util/time';
import { useGetCloseOnlyRestrictions } from '@/store/onboarding/useGetCloseOnlyRestrictions';

export type LimitedTradingFunctionalityFlyoutProps = {
  /** Holdings may be sold in part; otherwise positions can only be closed. */
  allowReducing: boolean;
  /** The reason that is known may be out of date. */
  forceRefetchReason: boolean;
};

/** Tells a customer who may open no new positions why, what they can still do, and how they get out of it. */
export const limitedTradingFunctionalityFlyout = registerFlyout<LimitedTradingFunctionalityFlyoutProps>({
  id: 'limitedTradingFunctionality',
  content: lazy(() =>
    import('./limited-trading/LimitedTradingFunctionalityFlyoutContent').then((module) => module.LimitedTradingFunctionalityFlyoutContent),
  ),
  async onWillOpen({ forceRefetchReason }) {
    const reason = useGetCloseOnlyRestrictions.execute({ query: {} }, forceRefetchReason ? { staleAfterMs: 0 } : undefined);
    // The general text says enough to somebody with a slow connection.
    await Promise.race([reason, delay(Time.SECOND)]);
    return { continue: true };
  },
});
