import { AmplitudeLogger } from '@/core/analytics/amplitude';
import type { Translate } from '@/core/l10n/translate';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

const outcomeIds = ['updateAddressLoading', 'updateAddressPending', 'updateAddressSuccess'];
const untitled = { getLabel: (translate: Translate) => translate('UIControls.updateAddress') };

export const updateAddressScreen = registerScreen({
  id: 'updateAddress',
  header: { getTitle: untitled.getLabel },
  layouts: LayoutPresets.SingleColumn(['updateAddressTaxId', 'updateAddressSecondTaxId', ...outcomeIds]),
  content: lazy(() => import('./UpdateAddressScreenContent').then((module) => module.UpdateAddressScreenContent)),
});

/** While the service checks the address that it has just got. */
export const updateAddressLoadingScreen = registerScreen({
  id: 'updateAddressLoading',
  header: untitled,
  layouts: LayoutPresets.SingleColumn(outcomeIds),
  onDidOpen: () => AmplitudeLogger.logEvent('update-address-loading-screen'),
  content: lazy(() => import('./updateAddressOutcomes').then((module) => module.UpdateAddressLoading)),
});

/** The check takes longer than anybody waits for. */
export const updateAddressPendingScreen = registerScreen({
  id: 'updateAddressPending',
  header: untitled,
  layouts: LayoutPresets.ShortModal(),
  onDidOpen: () => AmplitudeLogger.logEvent('update-address-pending-screen'),
  content: lazy(() => import('./updateAddressOutcomes').then((module) => module.UpdateAddressPending)),
});

export const updateAddressSuccessScreen = registerScreen({
  id: 'updateAddressSuccess',
  header: untitled,
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./updateAddressOutcomes').then((module) => module.UpdateAddressSuccess)),
});
