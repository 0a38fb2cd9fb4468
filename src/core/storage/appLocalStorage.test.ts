import { z } from 'zod';
import {
  DefaultCfdInstrumentScreenSectionsOrder,
  DefaultCryptoInstrumentScreenSectionsOrder,
  DefaultEquityInstrumentScreenSectionsOrder,
} from '@/core/schemas/instrumentScreenSections';
import { SearchMetadataResponseSchema } from '@/core/schemas/searchFolders';
import * as files from '@/platform/files';
import { openSecureStore } from '@/platform/secureStore';
import { InstrumentScreenSectionsOrderStorageKey, appLocalStorage } from './appLocalStorage';
import { initLocalStorage } from './localStorageClient';
import { LocalStorageEngine } from './localStorageEngine';
import { migrateInstrumentSectionsOrderTo_2025_06_05, migrateInstrumentSectionsOrderTo_2025_07_24 } from './migrateInstrumentSectionsOrder';

beforeAll(initLocalStorage);

test.each([
  ['with "stats"', ['about', 'stats', 'investment'], ['about', 'spendAndInvest', 'stats', 'investment']],
  ['without "stats"', ['about'], ['about', 'spendAndInvest']],
  ['that was never changed', undefined, DefaultEquityInstrumentScreenSectionsOrder],
] as const)('an order of equity sections %s comes through both migrations', async (_, stored, expected) => {
  await appLocalStorage.set('instrumentScreenSectionsOrder-v-2025-05-22', { EQUITY: stored && [...stored], CRYPTO: ['about'] });
  for (let run = 0; run < 2; run++) {
    // The second reads what the first writes, without waiting for it.
    await Promise.all([migrateInstrumentSectionsOrderTo_2025_06_05(), migrateInstrumentSectionsOrderTo_2025_07_24()]);
  }
  expect(appLocalStorage.get(InstrumentScreenSectionsOrderStorageKey)).toEqual({
    EQUITY: expected,
    CFD: DefaultCfdInstrumentScreenSectionsOrder,
    CRYPTO: DefaultCryptoInstrumentScreenSectionsOrder,
  });
  expect(appLocalStorage.getIsDefaultValue('instrumentScreenSectionsOrder-v-2025-05-22')).toBe(true);
  expect(appLocalStorage.getIsDefaultValue('instrumentScreenSectionsOrder-v-2025-06-05')).toBe(true);
});

test('a stored order without one for equity gets the default one', async () => {
  await appLocalStorage.set('instrumentScreenSectionsOrder-v-2025-06-05', { CFD: ['about'] });
  await migrateInstrumentSectionsOrderTo_2025_07_24();
  expect(appLocalStorage.get(InstrumentScreenSectionsOrderStorageKey)).toEqual({
    EQUITY: DefaultEquityInstrumentScreenSectionsOrder,
    CFD: ['about'],
  });
});

test('the cached log-in never keeps the token and the backup code', async () => {
  const loginResponse = {
    accountSession: 'A',
    customerSession: 'C',
    backupCode: 'SECRET-1',
    loginToken: 'SECRET-2',
    serverTimestamp: '2026-01-01T00:00:00Z',
    sessionValiditySeconds: 60,
    customer: { id: 1, uuid: 'u', email: 'a@b.c', dealer: 'KORA', lang: 'en', timezone: 'UTC', registerDate: '2026-01-01' },
    account: {
      id: 2,
      createdDate: '2026-01-01',
      type: 'LIVE',
      tradingType: 'EQUITY',
      currencyCode: 'EUR',
      readyToTrade: true,
      status: 'ACTIVE',
    },
  } as const;
  await appLocalStorage.set('cachedLoginResponse', { validUntil: 1, loginResponse });
  const restarted = new LocalStorageEngine({ ...files, openSecureStore });
  await restarted.init();
  restarted.addEntry('cachedLoginResponse', { location: 'secure', schema: z.unknown(), defaultValue: null });
  const { backupCode: _code, loginToken: _token, ...kept } = loginResponse;
  expect(restarted.get('cachedLoginResponse')).toEqual({ validUntil: 1, loginResponse: kept });
});

test('search metadata without categories yields nothing', () => {
  expect(SearchMetadataResponseSchema.parse({ instruments: { type: {} } })).toBeUndefined();
});
