import { registerNamedFlyout } from '@/core/layout/flyouts/registerNamedFlyout';
import { lazy } from '@/core/layout/lazy';
import type { TradingType } from '@/core/schemas/accountKinds';

registerNamedFlyout('USPersonDescription', {
  header: {},
  getLabel: (translate) => translate('USPerson.description'),
  content: lazy(() => import('../screens/UsPersonFlyoutContents').then((module) => module.USPersonDescriptionContent)),
});

/** Who is one can't have an account with real money. */
registerNamedFlyout<{ tradingType: TradingType }>('USPersonNotAllowed', {
  getLabel: (translate) => translate('USPersonBlocked.title'),
  content: lazy(() => import('../screens/UsPersonFlyoutContents').then((module) => module.USPersonNotAllowedFlyoutContent)),
});
