/*
 * Reads the headers inside the handler of the account change itself, which proves that they are
 * right at that moment and not only once the login call has returned.
 */
import { getApiHeaders } from '@/core/api/apiConfiguration';
import { createCentralStore } from '@/core/centralStore/createCentralStore';
import { appSlice } from '@/store/customer/appSlice';
import { type CustomerRecord, customerStateArch, setCustomerLoggedIn } from '@/store/customer/customer';
import { provideApiHeaders } from './apiClient';

test('what is asked for as soon as the account changes names the new one', () => {
  createCentralStore({ slices: [appSlice] });
  provideApiHeaders();
  const clients: string[] = [];
  customerStateArch.on('tradingTypeChanged', () => clients.push(getApiHeaders()['X-Reriva-Client'] ?? ''));
  // The second round replaces an account that is already there, so an id kept from the first would
  // show as 11 twice.
  for (const [id, tradingType] of [
    [11, 'EQUITY'],
    [12, 'CFD'],
  ] as const) {
    setCustomerLoggedIn({ customerId: 1, currentAccount: { id, type: 'LIVE', tradingType, createdDate: '' } } as CustomerRecord);
  }
  expect(clients).toEqual([expect.stringMatching(/accountId=11$/), expect.stringMatching(/accountId=12$/)]);
});
