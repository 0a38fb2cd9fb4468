import { dispatch } from '@/core/centralStore/centralStore';
import { createCentralStore } from '@/core/centralStore/createCentralStore';
import { translate } from '@/core/l10n/translate';
import { appSlice } from '@/store/customer/appSlice';
import { store } from '@/store/registerStore';
import { getDeviceDescription } from './DeviceItem';

beforeAll(() => {
  createCentralStore(store);
  dispatch(appSlice.actions.initialize({ deviceId: 'this', userAgent: '', storeVersion: '' }));
});

test.each([
  ['this', false, null, 'This device'],
  ['this', true, 'Leeds', 'This device\n<ab>Trusted</ab>'],
  ['other', false, null, '23 Dec 2026, 04:58'],
  ['other', true, 'Leeds', 'Leeds - 23 Dec 2026, 04:58\n<ab>Trusted</ab>'],
])('of device "%s", trusted: %s, in %s', (id, trusted, location, description) => {
  const lastLoginEvent = { date: new Date(2026, 11, 23, 4, 58).getTime(), ip: '192.0.2.1', location };
  expect(getDeviceDescription({ id, model: null, type: 'ios', trusted, lastLoginEvent }, translate, 'en')).toBe(description);
});
