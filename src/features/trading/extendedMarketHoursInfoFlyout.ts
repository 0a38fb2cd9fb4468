import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** What trading outside the regular hours is, and where the customer agrees to it. */
export const extendedMarketHoursInfoFlyout = registerFlyout<{
  /** For whose sake it was opened. */
  ticker?: string;
  onTradingConsentAccepted?: () => void;
}>({
  id: 'extendedMarketHoursInfo',
  header: { getTitle: (translate) => translate('extended-hours.flyout.title') },
  content: lazy(() =>
    import('./extended-hours/ExtendedMarketHoursInfoFlyoutContent').then((module) => module.ExtendedMarketHoursInfoFlyoutContent),
  ),
  scrollable: false,
});
