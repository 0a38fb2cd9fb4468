import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { ScrolledTitle } from '@/core/ui/pages/pageTitle';
import { startSpouseDetails } from './spouseDetailsStore';

// With whom the customer shares an order: asked one by one at first, changed all together afterwards

const header = { getTitle: (translate: (key: string) => string | undefined) => translate('label.spouse-personal-details') };

export const taxExemptionSpouseNameScreen = registerScreen({
  id: 'taxExemptionSpouseName',
  header,
  layouts: LayoutPresets.SingleColumn(['taxExemptionSpouseBirthday', 'taxExemptionSpouseTaxId', 'taxExemptionSpousePersonalDetails']),
  content: lazy(() => import('./SpouseNameScreenContent').then((module) => module.TaxExemptionSpouseNameScreenContent)),
  onWillOpen: startSpouseDetails,
  onDidOpen: () => AmplitudeLogger.logEvent('tax-overview-spouse-name-screen-opened'),
});

export const taxExemptionSpouseBirthdayScreen = registerScreen({
  id: 'taxExemptionSpouseBirthday',
  header,
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() => import('./SpouseBirthdayScreenContent').then((module) => module.TaxExemptionSpouseBirthdayScreenContent)),
  onDidOpen: () => AmplitudeLogger.logEvent('tax-overview-spouse-birthday-screen-opened'),
});

export const taxExemptionSpouseTaxIdScreen = registerScreen({
  id: 'taxExemptionSpouseTaxId',
  header,
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() => import('./SpouseTaxIdScreenContent').then((module) => module.TaxExemptionSpouseTaxIdScreenContent)),
  onDidOpen: () => AmplitudeLogger.logEvent('tax-overview-spouse-tax-id-screen-opened'),
});

export const taxExemptionSpousePersonalDetailsScreen = registerScreen({
  id: 'taxExemptionSpousePersonalDetails',
  header: { ...header, TitleComponent: ScrolledTitle },
  layouts: LayoutPresets.SingleColumn(['taxExemptionSpouseTaxId']),
  content: lazy(() => import('./SpousePersonalDetailsScreenContent').then((module) => module.TaxExemptionSpousePersonalScreenContent)),
  onWillOpen: startSpouseDetails,
  onDidOpen: () => AmplitudeLogger.logEvent('tax-overview-spouse-details-screen-opened'),
});
