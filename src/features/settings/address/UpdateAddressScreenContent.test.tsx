import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { customerDetails } from '@/features/customer-details/registerCustomerDetails';
import { useSetPersonalDetails } from '@/features/customer-details/settingsDetails';
import { useUpdateAddressStore } from '@/features/customer-details/updateAddressStore';
import { press, renderInApp, setUpSession } from '@/store/testing';
import { SettingsPersonalDetailsTabScreenContent } from '../my-account/SettingsPersonalDetailsTabScreenContent';
import { openUpdateAddress } from './openUpdateAddress';
import { UpdateAddressScreenContent } from './UpdateAddressScreenContent';

const session = setUpSession({ features: [customerDetails] });

test('who moves abroad is always asked where they pay taxes, however late that question comes', async () => {
  const path = '/rest/v6/countries/settings/registration';
  await session.service.control('answer', { path, status: 500, body: {} });
  useUpdateAddressStore.getState().setCountryCode('DE');
  renderInApp(<UpdateAddressScreenContent />);
  const retry = await screen.findByText('Try again');
  expect(screen.queryByTestId('next-button')).toBeNull();
  await session.service.control('answer', { path });
  fireEvent.click(retry);
  await waitFor(() => expect(screen.getByTestId('input-tax-country')).toBeTruthy());
});

test('who chooses the same tax country once more keeps the number that they have entered for it', async () => {
  const { setCountryCode, setTaxCountryCode, setTaxConfiguration } = useUpdateAddressStore.getState();
  setCountryCode('DE');
  setTaxCountryCode('DE');
  setTaxConfiguration({ countryCode: 'DE', taxId: '12345678911' });
  renderInApp(<UpdateAddressScreenContent />);
  fireEvent.click(await screen.findByTestId('input-tax-country'));
  const list = await screen.findByRole('dialog');
  fireEvent.click(await within(list).findByText('Germany'));
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
  expect(useUpdateAddressStore.getState().taxConfiguration?.taxId).toBe('12345678911');
});

test('an address that was refused isn’t lost without a question', async () => {
  renderInApp(<></>);
  void openUpdateAddress('editable');
  for (const [field, value] of Object.entries({ street: '1 Quay', city: 'Leeds', zipCode: 'LS1 4DY' }))
    fireEvent.change(await screen.findByTestId(`input-address-${field}`), { target: { value } });
  const path = '/rest/customers/v1/personal-details';
  await session.service.control('answer', { path, status: 409, body: { code: 'Refused' } });
  await press('next-button');
  await press(await screen.findByText('OK'));
  await session.service.control('answer', { path });
  await press('screen-header-close-button');
  await screen.findByText('Leave');
  await press(screen.getByText('Cancel'));
  await press('next-button');
  // Once it is sent, nothing is lost.
  await waitFor(() => expect(screen.queryByTestId('next-button')).toBeNull());
  expect(screen.queryByText('Leave')).toBeNull();
});

test('a new address is being checked until the service wants a letter for it', async () => {
  renderInApp(<SettingsPersonalDetailsTabScreenContent />);
  await screen.findByTestId('address');
  await act(() => useSetPersonalDetails.execute({ body: { address: { street: '1 Quay', city: 'Cork', countryCode: 'IE' } } }));
  expect(await screen.findByText('Being checked')).toBeTruthy();
  await waitFor(() => expect(screen.queryByText('Being checked')).toBeNull());
});

test('who practises is told that their new address is being checked', async () => {
  await session.logIn('finn@example.com');
  renderInApp(<></>);
  void openUpdateAddress('pending');
  expect(await screen.findByText(/We’ll write to you as soon as/)).toBeTruthy();
});
