import { z } from 'zod';
import { LocalStorageClient, createLocalStorageMap, useLocalStorageValue } from '@/core/storage/localStorageClient';
import { createCustomerStore } from '@/core/util/stores';
import { getCustomerEmail, getCustomerId, useCustomerEmail, useCustomerId } from '@/store/customer/customer';

/** Whoever goes to their mail for the link may find the app started anew, with the address of their log-in. */
const storage = new LocalStorageClient({
  emailToVerifyByCustomerId: createLocalStorageMap('document-dir', z.string().optional()),
});

/** With the address of the log-in: who has changed it again elsewhere, and logs in with that, goes by that. */
const toKey = (customerId = getCustomerId(), logInEmail = getCustomerEmail()): string => `${customerId} ${logInEmail}`;

/** What the customer has changed their address to, until that is verified. */
export const getEmailToVerify = (): string | undefined => storage.get('emailToVerifyByCustomerId')[toKey()];

/** Of any customer of this device: they may have logged out since. */
export const isEmailToVerify = (email: string | undefined): boolean =>
  Object.values(storage.get('emailToVerifyByCustomerId')).includes(email);

export function setEmailToVerify(email: string | undefined): void {
  const key = toKey();
  void storage.update('emailToVerifyByCustomerId', ({ value }) => void (value[key] = email));
}

/** What they may have changed it to: no answer came. */
export const useUnansweredEmail = createCustomerStore<{ email?: string }>(() => ({}));

export function useUnverifiedEmail(): string {
  const logInEmail = useCustomerEmail();
  const key = toKey(useCustomerId(), logInEmail);
  return useLocalStorageValue(storage, 'emailToVerifyByCustomerId')[key] ?? logInEmail ?? '';
}
