import { z } from 'zod';
import type { prefsSlice } from '@/core/flags/prefsSlice';
import { LocalStorageClient, createLocalStorageEntry, waitForLocalStorageInit } from '@/core/storage/localStorageClient';
import { getAccountTradingType, getCustomerId } from '@/store/customer/customer';
import { useIsSocialVisibleStore } from '@/store/customer/useIsSocialVisibleStore';

/** How many in a hundred CFD customers see the social area: as of the last start, since that is asked for late. */
export const SocialCfdDistributionLocalStorage = new LocalStorageClient({
  prevSocialCfdDistributionPercent: createLocalStorageEntry({ location: 'document-dir', schema: z.number(), defaultValue: 100 }),
});

const everybody: readonly unknown[] = [undefined, 'EQUITY', 'ISA', 'CASH_ISA', 'SIPP', 'CRYPTO'];

export async function setupSocialVisibility(): Promise<void> {
  await waitForLocalStorageInit();
  const customerId = getCustomerId();
  const isVisible =
    everybody.includes(getAccountTradingType()) ||
    !customerId ||
    customerId % 100 < SocialCfdDistributionLocalStorage.get('prevSocialCfdDistributionPercent');
  useIsSocialVisibleStore.setState(isVisible, true);
}

/** A new share counts from the next log-in on. */
export function onPreferenceSet({ payload: { type, key, value } }: ReturnType<typeof prefsSlice.actions.set>): void {
  if (type !== 'firebase' || key !== 'social_cfd_distribution_percent' || value === undefined) return;
  const entry = 'prevSocialCfdDistributionPercent';
  if (value !== SocialCfdDistributionLocalStorage.get(entry)) void SocialCfdDistributionLocalStorage.set(entry, value).catch(() => {});
}
