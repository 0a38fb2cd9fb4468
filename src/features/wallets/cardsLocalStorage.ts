import { z } from 'zod';
import { LocalStorageClient, createLocalStorageEntry, createLocalStorageMap } from '@/core/storage/localStorageClient';
import { getAccountId } from '@/store/customer/customer';

const flagsById = (location: 'cache-dir' | 'document-dir') => createLocalStorageMap(location, z.boolean().optional());

export const CardsLocalStorage = new LocalStorageClient({
  hasEverHadCardByAccountId: flagsById('cache-dir'),
  waitlistJoinedByAccountId: flagsById('cache-dir'),
  /** Of the page with the card's number, as it was the last time. */
  cardInfoWebViewHeight: createLocalStorageEntry({ location: 'cache-dir', schema: z.number(), defaultValue: 195 }),
  isDeliveredCardByCardId: flagsById('document-dir'),
  hasSeenAppleSplashScreenByAccountId: flagsById('cache-dir'),
  hasSeenWalletSplashScreenByAccountId: flagsById('document-dir'),
  hasEverMadeSpendingPotTransferByAccountId: flagsById('cache-dir'),
  isSpendingPotLowBalancePromoShownByAccountId: flagsById('cache-dir'),
});

/** Does nothing while no account is current. */
export function noteForAccount(
  key:
    | 'hasEverHadCardByAccountId'
    | 'waitlistJoinedByAccountId'
    | 'hasSeenAppleSplashScreenByAccountId'
    | 'hasSeenWalletSplashScreenByAccountId'
    | 'hasEverMadeSpendingPotTransferByAccountId'
    | 'isSpendingPotLowBalancePromoShownByAccountId',
  is: boolean,
): void {
  const accountId = getAccountId();
  if (accountId !== undefined) void CardsLocalStorage.update(key, ({ value }) => void (value[accountId] = is));
}
