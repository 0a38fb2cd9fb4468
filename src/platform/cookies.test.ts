/** @jest-environment-options {"url": "https://app.zelvio.example/"} */
import { clearCookies, setPlatformCookie } from './cookies';

test('no cookie is left, whichever of its hosts the page set it for', async () => {
  for (const domain of ['app.zelvio.example', 'zelvio.example']) {
    await setPlatformCookie('', { name: `of-${domain}`, value: '1', domain, httpOnly: false, secure: true });
  }
  // Set without a Domain, so only the removal that names none takes it away; the other two go by
  // their own domains.
  document.cookie = 'own=1';
  expect(document.cookie.split('; ')).toHaveLength(3);
  await clearCookies();
  expect(document.cookie).toBe('');
});
