import { getCountryNameFromCode } from '@/core/l10n/countries';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { ScrolledTitle } from '@/core/ui/pages/pageTitle';
import type { TaxCountryConfiguration } from '../taxConfigurations';

export type UpdateAddressTaxIdParams = { taxCountry: string; configuration: TaxCountryConfiguration };

const secondId = 'updateAddressSecondTaxId';

// Link both where the address is asked for.

export const updateAddressTaxIdScreen = registerScreen<UpdateAddressTaxIdParams>({
  id: 'updateAddressTaxId',
  header: { getTitle: (translate, { taxCountry }) => getCountryNameFromCode(taxCountry, translate), TitleComponent: ScrolledTitle },
  layouts: LayoutPresets.SingleColumn([secondId]),
  content: lazy(() => import('./UpdateAddressTaxIdScreenContents').then((module) => module.UpdateAddressTaxIdScreenContent)),
});

export const updateAddressSecondTaxIdScreen = registerScreen<UpdateAddressTaxIdParams>({
  id: secondId,
  header: { getTitle: (translate, { taxCountry }) => getCountryNameFromCode(taxCountry, translate), TitleComponent: ScrolledTitle },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() => import('./UpdateAddressTaxIdScreenContents').then((module) => module.UpdateAddressSecondTaxIdScreenContent)),
});
