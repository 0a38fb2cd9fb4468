import { useReduxState } from '@/core/centralStore/centralStore';
import { getOpenUpdateAddressLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { getCountryNameFromCode } from '@/core/l10n/countries';
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { readCalendarDate } from '@/core/util/calendarDate';
import { useOneAtATime } from '@/core/util/hooks';
import { writeOutCode } from '@/core/util/text';
import { delay } from '@/core/util/time';
import { AccountInformationItem, type AccountInformationItemProps } from '@/features/customer-details/AccountInformationItem';
import { personalDetailsUpdateTaxIdScreen } from '@/features/customer-details/personalDetailsUpdateTaxIdScreen';
import { formatPhoneNumber } from '@/features/customer-details/phoneNumbers';
import { type SettingsPersonalDetails, useGetSettingsPersonalDetailsEndpoint } from '@/features/customer-details/settingsDetails';
import { getCountryTaxesConfiguration, useGetCountriesTaxesConfigurations } from '@/features/customer-details/taxConfigurations';
import { useCustomerDealer } from '@/store/customer/customer';
import { openUpdateAddress } from '../address/openUpdateAddress';
import { useIsAddressLetterWanted } from '../address/useIsAddressLetterWanted';
import { AccountInformationList } from './AccountInformationList';
import { updatePhoneNumberScreen } from './updatePhoneNumberScreen';

type Row = AccountInformationItemProps & { testID: string };
type Property = SettingsPersonalDetails['properties'][number];
type TaxCountry = NonNullable<SettingsPersonalDetails['taxCountries']>[number];

/** Between two presses: the second was meant for the first one's row. */
const PAUSE = 400;

function usePersonalDetailsRows(details: SettingsPersonalDetails | null): Row[] {
  const translate = useTranslate();
  const formatDate = useDateFormatter('1 Jan 1970');
  const dealer = useCustomerDealer();
  const { properties = [], taxCountries = [], countryCode } = details ?? {};
  const configurations = useGetCountriesTaxesConfigurations(taxCountries.length > 0 ? { query: { dealer } } : null);
  const isLetterWanted = useIsAddressLetterWanted(details);
  const isOpeningAddress = useReduxState(selectIsLoading(getOpenUpdateAddressLoader('personal-details')));
  const select = useOneAtATime(async (open: () => unknown) => {
    await Promise.all([open(), delay(PAUSE)]);
  });

  const readProperty = ({ key, value }: Property): string => {
    if (!value) return translate('UIControls.notAvailable');
    if (key === 'phone') return formatPhoneNumber(value);
    const birthday = key === 'birthday' && readCalendarDate(value);
    if (birthday) return formatDate(birthday);
    const country = key === 'address' && countryCode && translate(`Country.${countryCode}`);
    return country ? `${value}, ${country}` : value;
  };
  const getPropertyAction = ({ key, status }: Property) => {
    if (key === 'phone') return () => updatePhoneNumberScreen.open();
    return key === 'address' && status !== 'non-editable' ? () => openUpdateAddress(status) : undefined;
  };
  const getTaxAction = (taxData: TaxCountry, isFirst: boolean) => {
    if (dealer !== 'ZELVAU' || taxData.countryCode !== 'AU' || !configurations.data || configurations.error) return undefined;
    const { taxCountryConfiguration: configuration } = getCountryTaxesConfiguration(configurations.data, taxData.countryCode);
    return () =>
      personalDetailsUpdateTaxIdScreen.open({
        taxCountry: taxData.countryCode,
        configuration,
        taxData: taxData.skipReason ? { ...taxData, taxId: '' } : taxData,
        fromType: 'optional-tfn-form',
        shouldDisplayTFNSkipWarning: isFirst,
      });
  };
  const getTaxName = ({ countryCode: code, type }: TaxCountry): string => {
    const kinds = configurations.data && getCountryTaxesConfiguration(configurations.data, code).taxCountryConfiguration.types;
    const kind = kinds?.find((each) => each.type === type);
    return `${translate([`Taxes.id.name.${kind?.descriptionKey}`, 'Taxes.id.name.tax-id'])} - ${getCountryNameFromCode(code, translate)}`;
  };

  const rows: (Row & { action?: () => unknown })[] = [
    ...properties.map((property) => ({
      testID: property.key,
      keyText: translate(`personal-details.item.${property.key}`) ?? writeOutCode(property.key),
      valueText: readProperty(property),
      status: property.key === 'address' && isLetterWanted ? ('warning' as const) : property.status,
      isLoading: property.key === 'address' && isOpeningAddress,
      copyOnLongPress: property.value !== '',
      action: getPropertyAction(property),
    })),
    ...taxCountries.map((taxCountry, index) => ({
      testID: `${taxCountry.type}-${taxCountry.countryCode}`,
      keyText: getTaxName(taxCountry),
      valueText:
        taxCountry.skipReason && taxCountry.skipReason !== 'UNKNOWN'
          ? translate(`personal-details.item.value.${taxCountry.skipReason}`)
          : taxCountry.taxId || translate('UIControls.notAvailable'),
      status: taxCountry.status,
      action: getTaxAction(taxCountry, index === 0),
    })),
  ];
  return rows.map(({ action, ...row }, index) => ({
    ...row,
    onPress: action && (() => select(action)),
    bottomSeparator: index < rows.length - 1,
  }));
}

export function SettingsPersonalDetailsTabScreenContent() {
  const details = useGetSettingsPersonalDetailsEndpoint({});
  return (
    <AccountInformationList query={details}>
      {usePersonalDetailsRows(details.data).map((row) => (
        <AccountInformationItem key={row.testID} {...row} />
      ))}
    </AccountInformationList>
  );
}
