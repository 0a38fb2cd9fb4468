import { waitFor } from '@testing-library/react';
import { getCustomerCountryOfResidence } from '@/store/customer/customer';
import { setUpSession } from '@/store/testing';
import { customerDetails } from './registerCustomerDetails';
import { useGetSettingsPersonalDetailsEndpoint, useSetPersonalDetails } from './settingsDetails';

const session = setUpSession({ features: [customerDetails] });

const read = async () => {
  const details = await useGetSettingsPersonalDetailsEndpoint.execute({});
  return details.ok && [details.data.countryCode, details.data.properties.find(({ key }) => key === 'phone')?.value];
};

test('a changed phone number and country show at once, and everywhere', async () => {
  expect(await read()).toEqual(['GB', '+447911123456']);
  await useSetPersonalDetails.execute({ body: { phone: '+35310000000', address: { countryCode: 'IE' } } });
  expect(useGetSettingsPersonalDetailsEndpoint.getData({})?.properties).toContainEqual(expect.objectContaining({ value: '+35310000000' }));
  expect(getCustomerCountryOfResidence()).toBe('IE');
  await waitFor(async () => expect(await read()).toEqual(['IE', '+35310000000']));
});

test('who has moved, but never got the answer, lives where the service says', async () => {
  await session.service.control('answer', { path: '/rest/customers/v1/personal-details', status: 500, body: {} });
  await session.service.control('answer', {
    path: '/rest/customers/v2/personal-details',
    status: 200,
    body: { properties: [], countryCode: 'DE' },
  });
  const { ok } = await useSetPersonalDetails.execute({ body: { address: { countryCode: 'DE' } } });
  expect(ok).toBe(false);
  await waitFor(() => expect(getCustomerCountryOfResidence()).toBe('DE'));
});
