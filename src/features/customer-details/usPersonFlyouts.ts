import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { TradingType } from '@/core/schemas/accountKinds';

export const usPersonDescriptionFlyout = registerFlyout({
  id: 'USPersonDescription',
  header: {},
  getLabel: (translate) => translate('USPerson.description'),
  content: lazy(() => import('./tax-ids/UsPersonFlyoutContents').then((module) => module.USPersonDescriptionContent)),
});

/** A US person can't have an account with real money. */
export const usPersonNotAllowedFlyout = registerFlyout<{ tradingType: TradingType }>({
  id: 'USPersonNotAllowed',
  shouldAvoidKeyboard: true,
  getLabel: (translate) => translate('USPersonBlocked.title'),
  content: lazy(() => import('./tax-ids/UsPersonFlyoutContents').then((module) => module.USPersonNotAllowedFlyoutContent)),
});
