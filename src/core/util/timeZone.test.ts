import { getDeviceTimeZone } from '@/platform/timeZone';
import { getDidTimeZoneChange } from './timeZone';

test('reports a change of time zone once', () => {
  const home = getDeviceTimeZone();
  expect([home, 'Asia/Kathmandu', 'Asia/Kathmandu', home].map(getDidTimeZoneChange)).toEqual([false, true, false, true]);
});
