import {
  useGetSettingsPersonalDetailsEndpoint,
  useGetUpdateAddressConfiguration,
  useSetPersonalDetails,
} from '@/features/customer-details/settingsDetails';
import type { Service } from '../service';

/** What the settings show of a customer, and let them change. */
export function answerCustomerDetails(service: Service): void {
  service.answer(useGetSettingsPersonalDetailsEndpoint, ({ customer: { firstName, lastName, phone, countryCode } }) => ({
    properties: [
      { key: 'name', value: `${firstName} ${lastName}`, status: 'non-editable' as const },
      { key: 'birthday', value: '1990-05-17', status: 'non-editable' as const },
      { key: 'phone', value: phone, status: 'editable' as const },
      { key: 'address', value: '12 Harbour Lane, Northwick', status: 'editable' as const },
    ],
    countryCode,
    taxCountries: [{ countryCode, taxId: 'AB123456C', type: 'NINO', status: 'editable' as const }],
  }));
  service.answer(useSetPersonalDetails, ({ customer, body: { phone, address } }) => {
    customer.phone = phone ?? customer.phone;
    customer.countryCode = address?.countryCode ?? customer.countryCode;
  });
  service.answer(useGetUpdateAddressConfiguration, ({ customer }) => ({
    currentResidencyCode: customer.countryCode,
    countriesInfo: ['GB', 'IE', 'DE', 'FR', 'SE'].map((countryCode, priority) => ({ countryCode, supported: true, priority })),
  }));
}
