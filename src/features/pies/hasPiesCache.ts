import { z } from 'zod';
import { LocalStorageClient, createLocalStorageMap, useLocalStorageValue } from '@/core/storage/localStorageClient';
import { getAccountId, useAccountId } from '@/store/customer/customer';

/** So that a first screen can tell a list of pies that is still loading from an account without any. */
const storage = new LocalStorageClient({
  hasPiesByAccountId: createLocalStorageMap('cache-dir', z.boolean().optional()),
});

const toKey = (accountId: number | undefined): string => String(accountId ?? 0);

export function rememberWhetherAccountHasPies(hasPies: boolean): void {
  const key = toKey(getAccountId());
  if (storage.get('hasPiesByAccountId')[key] === hasPies) return;
  void storage.update('hasPiesByAccountId', ({ value }) => void (value[key] = hasPies));
}

/** Whether the account had pies when the device last knew; nothing when it never did. */
export function useHadPies(): boolean | undefined {
  const accountId = useAccountId();
  return useLocalStorageValue(storage, 'hasPiesByAccountId')[toKey(accountId)];
}
