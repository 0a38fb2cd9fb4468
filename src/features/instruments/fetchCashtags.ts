import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import type { InstrumentCategory } from '@/core/schemas/instrumentCategory';
import { LocalStorageClient, createLocalStorageEntry, waitForLocalStorageInit } from '@/core/storage/localStorageClient';
import { filterFalsy } from '@/core/util/collections';
import { repeatUntilDone } from '@/core/util/keepTrying';
import { ServerTime } from '@/core/util/serverTime';
import { getAccountTradingType } from '@/store/customer/customer';
import { getInstrumentCategoryForTradingType } from './instrumentFacts';
import { resetCashtagsConfig, updateCashtagsConfig } from './instrumentsStore';

/** By which name, without its "$", posts speak of a company and its instruments. */
export const CashtagConfigSchema = z.object({
  id: z.number(),
  cashtag: z.string(),
  primaryEquityTicker: z.string().nullish(),
  primaryCfdTicker: z.string().nullish(),
  primaryCryptoTicker: z.string().nullish(),
  associatedTickers: z.array(z.string()),
});
export type CashtagConfig = z.infer<typeof CashtagConfigSchema>;

/** What has changed since that time. */
export const getCashtagsConfigEndpoint = createEndpoint({
  access: 'read',
  route: {
    name: 'getCashtagsConfig',
    method: 'GET',
    path: '/instrumentarium/v1/cashtag-configurations/:timestamp',
    payload: { path: { timestamp: z.number() } },
    response: z.any(),
  },
  options: { isForEverybody: true },
});

const cashtagsLocalStorage = new LocalStorageClient({
  cashtagsV2: createLocalStorageEntry({ location: 'own-file', schema: z.array(CashtagConfigSchema).optional(), defaultValue: undefined }),
  /** When the service was last asked, by its clock. */
  cashtagsVersionV2: createLocalStorageEntry({ location: 'document-dir', schema: z.number().optional(), defaultValue: undefined }),
  // Of earlier versions of the app.
  cashtags: createLocalStorageEntry({ location: 'own-file', schema: z.unknown(), defaultValue: undefined }),
  cashtagsVersion: createLocalStorageEntry({ location: 'document-dir', schema: z.unknown(), defaultValue: undefined }),
});

/** A tag leads to what the account's kind trades, if the company has that; all of its instruments lead back to it. */
export function getCashtagMaps(configs: readonly CashtagConfig[], category: InstrumentCategory) {
  const tickersByCashtag: Record<string, string> = {};
  const cashtagsByTicker: Record<string, string> = {};
  for (const { cashtag, primaryEquityTicker, primaryCfdTicker, primaryCryptoTicker, associatedTickers } of configs) {
    const primary = { EQUITY: primaryEquityTicker, CFD: primaryCfdTicker, CRYPTO: primaryCryptoTicker };
    const tickers = filterFalsy([primary[category], ...Object.values(primary), ...associatedTickers]);
    if (tickers[0]) tickersByCashtag[cashtag] = tickers[0];
    for (const ticker of tickers) cashtagsByTicker[ticker] = cashtag;
  }
  return { tickersByCashtag, cashtagsByTicker };
}

const getStored = () => cashtagsLocalStorage.get('cashtagsV2') ?? [];
const apply = () => updateCashtagsConfig(getCashtagMaps(getStored(), getInstrumentCategoryForTradingType(getAccountTradingType())));

let latestRun = 0;

/** With every log-in, since the account decides where a tag leads. After a failure it goes on by itself. */
export async function fetchCashtags(): Promise<void> {
  await waitForLocalStorageInit();
  void cashtagsLocalStorage.resetToDefault('cashtags');
  void cashtagsLocalStorage.resetToDefault('cashtagsVersion');
  if (getStored().length > 0) apply();
  const run = ++latestRun;
  if (!(await fetchChanges())) void repeatUntilDone(async () => run !== latestRun || fetchChanges());
}

async function fetchChanges(): Promise<boolean> {
  const askedAt = ServerTime.now();
  // What is gone from the device isn't among the changes.
  const version = getStored().length > 0 && cashtagsLocalStorage.get('cashtagsVersionV2');
  const result = await getCashtagsConfigEndpoint.execute({ path: { timestamp: version || 0 } });
  if (!result.ok) return false;
  if (!Array.isArray(result.data)) return true;
  const changed = result.data.flatMap((config) => CashtagConfigSchema.safeParse(config).data ?? []);
  const byId = new Map([...getStored(), ...changed].map((config) => [config.id, config]));
  void cashtagsLocalStorage.set('cashtagsV2', [...byId.values()]);
  void cashtagsLocalStorage.set('cashtagsVersionV2', askedAt);
  apply();
  return true;
}

/** Another environment has its own. */
export function resetCashtagsState(): void {
  resetCashtagsConfig();
  void cashtagsLocalStorage.resetToDefault('cashtagsV2');
}
