import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

export type ChangeCurrencyFilterProps = {
  currencyCodes: readonly string[];
  selectedCurrencyCode?: string;
  /** Without one for all currencies. */
  onCurrencySelect: (currencyCode?: string) => void;
};

export const changeCurrencyFilterFlyout = registerFlyout<ChangeCurrencyFilterProps>({
  id: 'changeCurrencyFilter',
  header: { getTitle: (translate) => translate('cards.transactions.currency-filter-flyout.title') },
  content: lazy(() => import('./ChangeCurrencyFilterFlyoutContent').then((module) => module.ChangeCurrencyFilterFlyoutContent)),
});
