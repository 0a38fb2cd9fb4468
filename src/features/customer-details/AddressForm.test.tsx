import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import type { CustomerAddress } from '@/core/schemas/customer';
import { useIsPressCovered } from '@/core/util/unansweredPresses';
import { holdAnswer, press, renderInApp, setUpSession } from '@/store/testing';
import { AddressForm } from './AddressForm';
import { type AddressLookupConfig, fetchAddressLookupConfig } from './addressLookup';
import { BeneficiaryAddressInput } from './BeneficiaryAddressInput';
import { customerDetails } from './registerCustomerDetails';
import { useGetCountries } from './useGetCountries';

const session = setUpSession({ features: [customerDetails] });

const lookup: AddressLookupConfig = { states: [], enabled: true, debounceInterval: 20 };
const sent: CustomerAddress[] = [];
const draw = (config: AddressLookupConfig = lookup) => {
  sent.length = 0;
  return renderInApp(<AddressForm countryCode="GB" addressLookupConfig={config} onSubmit={(address) => void sent.push(address)} />);
};
const wait = (ms: number) => act(() => new Promise((resolve) => setTimeout(resolve, ms)));
const type = (id: string, text: string) => fireEvent.change(screen.getByTestId(id), { target: { value: text } });
const search = (text: string) => type('address-form-search-bar', text);
const read = (field: string) => (screen.getByTestId(`input-address-${field}`) as HTMLInputElement).value;

test('an address is found, looked over and sent', async () => {
  draw();
  search('14 harbour r');
  await press(await screen.findByText(/ow, Leeds, LS1 4XY/));
  expect(await screen.findByText('Is this right?')).toBeTruthy();
  expect([read('street'), read('city'), read('zipCode')]).toEqual(['14 Harbour Row', 'Leeds', 'LS1 4XY']);
  type('input-address-addressLine2', 'Flat 2 ');
  await press(screen.getByText('Confirm address'));
  expect(sent).toEqual([
    { street: '14 Harbour Row', building: '', addressLine2: 'Flat 2', city: 'Leeds', zipCode: 'LS1 4XY', state: '', countryCode: 'GB' },
  ]);
});

test.each([
  ['nothing matches', 'Nowhere'],
  ['the search fails', 'offline'],
])('where %s, the address is typed, and sent once it is complete', async (_, query) => {
  draw();
  search(query);
  await waitFor(() => expect(screen.queryByTestId('search-no-results') ?? screen.queryByRole('alert')).toBeTruthy());
  await press(screen.getByText('Enter it yourself'));
  type('input-address-street', '1 New Road');
  type('input-address-city', 'Otley');
  await press(screen.getByText('Confirm address'));
  expect(await screen.findByText('Some of the address is missing')).toBeTruthy();
  expect(sent).toEqual([]);
  type('input-address-zipCode', 'LS21');
  await press(screen.getByText('Confirm address'));
  expect(sent).toEqual([expect.objectContaining({ street: '1 New Road', city: 'Otley', zipCode: 'LS21' })]);
});

test('where there is no search, or the service can’t say, the form begins with the fields', async () => {
  await session.service.control('answer', { path: '/rest/address-lookup/v1/config', status: 500, body: {} });
  const config = await fetchAddressLookupConfig('GB');
  draw(config.ok ? config.data : undefined);
  expect([screen.queryByTestId('address-form-search-bar'), read('street')]).toEqual([null, '']);
});

test('a late address leaves alone what is typed meanwhile', async () => {
  draw();
  search('14 harbury');
  const hit = await screen.findByText(/Lane, Otley/);
  await session.service.control('delay', { path: '/rest/address-lookup/v1/addresses/address', ms: 1200 });
  await press(hit);
  await press(screen.getByText('Enter it yourself'));
  type('input-address-street', 'My own street');
  await wait(1500);
  expect(read('street')).toBe('My own street');
});

test('a late search leaves the fields that are typed in meanwhile', async () => {
  draw();
  await press(screen.getByText('Enter it yourself'));
  const answer = holdAnswer('/rest/address-lookup/v1/addresses', true);
  search('14 har');
  await answer.isHeld();
  type('input-address-street', 'My own street');
  answer.letThrough();
  await wait(50);
  expect(read('street')).toBe('My own street');
});

test('who asks for an address before the countries are there sees that they are on their way', async () => {
  const path = '/rest/v6/countries';
  useGetCountries.reset();
  const countries = holdAnswer(path, true);
  renderInApp(<BeneficiaryAddressInput address={{}} value="" onAddressChange={() => {}} />);
  await press('input-address');
  await waitFor(() => expect(useIsPressCovered.getState()).toBe(true));
  await countries.isHeld();
  countries.letThrough();
  expect(await screen.findByTestId('screen-personalDetailsAddressCountry')).toBeTruthy();
  expect(useIsPressCovered.getState()).toBe(false);
  // The country that is chosen from the start is in view.
  expect(screen.getAllByRole('radio')[0]!.textContent).toBe('United Kingdom');
});

test('nothing is lost where a phone fills in several fields at once', () => {
  const fillIn = () => {
    type('input-address-street', '1 New Road');
    type('input-address-city', 'Otley');
    type('input-address-zipCode', 'LS21');
  };
  // Within one press nothing is drawn between the changes, as on a phone.
  renderInApp(
    <div data-testid="phone" onClick={fillIn}>
      <AddressForm countryCode="GB" addressLookupConfig={{ enabled: false, states: [] }} onSubmit={() => {}} />
    </div>,
  );
  fireEvent.click(screen.getByTestId('phone'));
  expect([read('street'), read('city'), read('zipCode')]).toEqual(['1 New Road', 'Otley', 'LS21']);
});
