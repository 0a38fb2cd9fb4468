import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import { TabletLayoutDimensionsConstraint } from '@/core/layout/windowThresholds';

export type SelectCountryParams = {
  /** In the order to show. */
  countries: readonly { id: string; title: string; priority?: number }[];
  selectedCountryCode?: string;
  onCountrySelect: (countryCode: string) => void;
};

export const selectCountryScreen = registerFlyout<SelectCountryParams>({
  id: 'selectCountry',
  shouldAvoidKeyboard: true,
  scrollable: false,
  header: { getTitle: (translate) => translate('Country.choose') },
  layout: {
    type: 'condition',
    if: TabletLayoutDimensionsConstraint,
    then: { type: 'modal', staticHeight: true },
    else: { type: 'flyout', staticHeight: true },
  },
  content: lazy(() => import('./SelectCountryScreenContent').then((module) => module.SelectCountryScreenContent)),
});
