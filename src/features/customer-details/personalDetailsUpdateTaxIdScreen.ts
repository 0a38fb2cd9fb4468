/*
 * Registers the screen for updating a customer's tax identifier in one country, and defines what
 * its opener must hand over. The content is imported lazily, so its code loads apart from this
 * registration.
 */
import { getCountryNameFromCode } from '@/core/l10n/countries';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { ScrolledTitle } from '@/core/ui/pages/pageTitle';
import type { SettingsPersonalDetails } from './settingsDetails';
import type { TaxCountryConfiguration } from './taxConfigurations';
import type { TaxIdFormType } from './taxIdentifiers';

export type UpdateTaxIdParams = {
  /**
   * A country code, not a name: the header turns it into the name in the current language.
   */
  taxCountry: string;
  configuration: TaxCountryConfiguration;
  /**
   * One entry of the customer's tax countries. The list itself may be absent, hence the
   * `NonNullable`.
   */
  taxData: NonNullable<SettingsPersonalDetails['taxCountries']>[number];
  fromType: TaxIdFormType;
  /** Whether to warn who leaves out their Australian tax file number. */
  shouldDisplayTFNSkipWarning: boolean;
};

export const personalDetailsUpdateTaxIdScreen = registerScreen<UpdateTaxIdParams>({
  id: 'personalDetailsUpdateTaxId',
  header: { getTitle: (translate, { taxCountry }) => getCountryNameFromCode(taxCountry, translate), TitleComponent: ScrolledTitle },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() =>
    import('./tax-ids/PersonalDetailsTaxIdUpdateScreenContent').then((module) => module.PersonalDetailsTaxIdUpdateScreenContent),
  ),
});
