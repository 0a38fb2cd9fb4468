import { translate } from '@/core/l10n/translate';
import type { SavedDepositMethod } from '@/core/schemas/depositMethods';
import {
  type DepositMethodChoice,
  formatDepositMethodNameLong,
  formatDepositMethodNameShort,
  getDepositMethodId,
} from './depositMethodChoice';
import { getTrueLayerProviderAssetUrl } from './instant-banking/getTrueLayerProviderAssetUrl';

test.each([
  ['VISA', '4242', 'Visa •••• 4242', '•• 4242'],
  ['GOOGLE_PAY', '1881', '•••• •••• •••• 1881', '•• 1881'],
  ['BANK', 'GB29NWBK60161331926819', 'GB29NWBK60161331926819', 'GB••••••6819'],
  ['INSTANT_BANKING', 'Main account', 'Main account', 'Main account'],
  ['INSTANT_BANKING', 'USD savings', 'USD savings', 'USD savings'],
  ['ACCOUNT_CASH', 'x', 'Account cash', 'Account cash'],
] as const)('%s %s is called %s, or %s for short', (type, name, long, short) => {
  const method: SavedDepositMethod = { providerId: 3, id: 'abc', type, name, providerLogoUrl: null, expired: false };
  const choice: DepositMethodChoice = { type: 'saved', method, supportsRecurring: false };
  expect([formatDepositMethodNameLong(choice, translate), formatDepositMethodNameShort(choice, translate)]).toEqual([long, short]);
  expect(getDepositMethodId(choice)).toBe(`3-${type}-abc`);
});

test.each([
  ['de-xs2a-ing', '/xs2a-ing-germany/icon.svg'],
  ['uk-es-santander', '/es-santander/icon.svg'],
  ['ob-monzo', '/ob-monzo/icon.svg'],
  ['../secret', '/..%2Fsecret/icon.svg'],
])('the picture of %s lies at %s', (providerId, path) => {
  expect(getTrueLayerProviderAssetUrl({ providerId, asset: { type: 'icon' } })).toBe(path);
});
