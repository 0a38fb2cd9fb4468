import { settings } from '@/core/util/buildSettings';
import { buildRemoteAvatarUrl, getCurrencyAvatarUrl, sanitizeImagePath } from './RemoteAvatar';

beforeAll(() => void (settings.imageHostUrl = 'https://images.example'));
afterAll(() => void (settings.imageHostUrl = ''));

test.each([
  ['Foo & Bar Ltd.', 'foo_bar_ltd'],
  [' - ABC - ', 'abc'],
  ['Café  1', 'caf_1'],
])('%j is named %j', (text, name) => {
  expect(sanitizeImagePath(text)).toBe(name);
});

test('addresses pictures on the image host', () => {
  expect([
    buildRemoteAvatarUrl('a b'),
    buildRemoteAvatarUrl('a b', { sanitizePath: true }),
    buildRemoteAvatarUrl('A/B', { prefix: 'pies/' }),
    getCurrencyAvatarUrl({ currencyCode: 'GBP' }),
    getCurrencyAvatarUrl({ currencyCode: 'GBP', secondaryCurrencyCode: 'USD', imageSourceType: 'squared' }),
  ]).toEqual(['a%20b', 'a_b', 'pies/A%2FB', 'currency-GBP', 'currency-GBPUSD-square'].map((name) => `https://images.example/${name}.png`));
  settings.imageHostUrl = '';
  expect(buildRemoteAvatarUrl('a')).toBe('');
});
