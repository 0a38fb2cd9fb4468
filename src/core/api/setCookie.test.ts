import { settings } from '@/core/util/buildSettings';
import { setBaseURL } from './apiConfiguration';
import { setCookie } from './setCookie';

test('a cookie goes to both sub-systems, over https alone where they have it', async () => {
  jest.spyOn(console, 'log').mockImplementation(() => {});
  const set = jest.spyOn(document, 'cookie', 'set').mockImplementation(() => {});
  for (const url of ['https://live.zelvio.example/api', 'http://localhost:4010/live']) {
    settings.serviceUrls.public = url;
    setBaseURL('public', 'LIVE');
    await setCookie('consent', 'yes');
  }
  expect(set.mock.calls.flat()).toEqual([
    'consent=yes; Domain=live.zelvio.example; Path=/; SameSite=Lax; Secure',
    'consent=yes; Domain=demo.zelvio.example; Path=/; SameSite=Lax; Secure',
    'consent=yes; Domain=localhost; Path=/; SameSite=Lax',
    'consent=yes; Domain=localhost; Path=/; SameSite=Lax',
  ]);
});
