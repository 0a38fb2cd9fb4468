/*
 * Tells customers how the proof that a payment method is theirs stands, on request or when a proof
 * that was being looked at comes back refused. Updated payment and withdrawal lists go to
 * `follow`, which compares them with the keys stored for the customer, opens the status screen for
 * a refusal and writes the changed set back. The stored set has to be loaded before the lists are
 * followed, because `follow` can only notice a refusal for a key it already holds.
 * `refreshCheckedPaymentMethods` asks for new lists only while such keys exist.
 */
import { z } from 'zod';
import type { OpenOptions } from '@/core/layout/screenProps';
import { LocalStorageClient, createLocalStorageEntry } from '@/core/storage/localStorageClient';
import { startGlobalLoader, stopGlobalLoader } from '@/core/ui/components/globalLoader';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { spawnSafe } from '@/core/util/spawnSafe';
import { type CustomerPaymentMethod, useGetPaymentMethodDetails, useGetPaymentMethods } from '@/features/payments/customerPaymentMethods';
import {
  type PaymentMethodVerificationType,
  getPaymentMethodTypeForVerification,
  useGetPaymentMethodVerificationDocumentSummary,
} from '@/features/payments/paymentMethodVerification';
import { useGetWithdrawalMethods } from '@/features/payments/withdrawalMethods';
import { getCustomerUuid } from '@/store/customer/customer';
import { verifyPaymentMethodOwnershipStatusScreen } from './ownershipScreens';

const scheduled: OpenOptions['modalLayerPriority'] = {
  schedule: 'when-free',
  importance: 'normal',
  id: 'payment-method-verification-reupload',
};

type Request = { isUserInitiated: boolean; paymentMethodTypeForVerification: PaymentMethodVerificationType; paymentMethodId: string };

/** Says what became of the proof that a card or an account is the customer's, and offers another try. */
export async function openVerifyPaymentMethodWithCurrentStatus({
  isUserInitiated,
  paymentMethodTypeForVerification: type,
  paymentMethodId,
}: Request): Promise<void> {
  // Taken before the request: an answer that arrives after the session has changed is dropped, so
  // one customer's proof isn't shown to the next.
  const stamp = getSessionStamp();
  if (isUserInitiated) startGlobalLoader('with-mask');
  try {
    const payload = { path: { id: paymentMethodId } };
    const summary = await useGetPaymentMethodVerificationDocumentSummary[type].execute(payload, { staleAfterMs: 0 });
    if (!isCurrentSession(stamp)) return;
    // A failed request is only shown to a customer who asked. One started by `follow` ends
    // silently.
    if (summary.ok) {
      const modalLayerPriority = isUserInitiated ? undefined : scheduled;
      const params = { type, paymentMethodId, summary: summary.data };
      await verifyPaymentMethodOwnershipStatusScreen.open(params, { strategy: 'modal', modalLayerPriority });
    } else if (isUserInitiated) summary.error.handle();
  } finally {
    // Another's loader stays: the screen beneath may be paying.
    if (isUserInitiated) stopGlobalLoader('with-mask');
  }
}

/** After a payment method's proof may have been looked at. */
export function invalidatePaymentMethodsRelatedData(): void {
  useGetPaymentMethods.invalidate({});
  useGetWithdrawalMethods.invalidate(() => true);
  useGetPaymentMethodDetails.invalidate(() => true);
  for (const summary of Object.values(useGetPaymentMethodVerificationDocumentSummary)) summary.invalidate(() => true);
}

/** Whose proof is being looked at, by customer. That takes days, and the app is closed meanwhile. */
const storage = new LocalStorageClient({
  checkedPaymentMethodsByCustomer: createLocalStorageEntry({
    location: 'document-dir',
    schema: z.record(z.string(), z.array(z.string()).optional()),
    defaultValue: {},
  }),
});
/**
 * Gives an empty list both when nobody is logged in and when nothing is stored. The default is
 * worked out at each call, so it follows the current customer.
 */
const getChecked = (uuid = getCustomerUuid()): readonly string[] => (uuid && storage.get('checkedPaymentMethodsByCustomer')[uuid]) || [];

/**
 * Looks only at the methods it is handed. Keys of other methods stay stored, which matters because
 * two different lists report here.
 */
function follow(methods: readonly Pick<CustomerPaymentMethod, 'id' | 'type' | 'verificationStatus'>[]): void {
  const uuid = getCustomerUuid();
  if (!uuid) return;
  const before = getChecked(uuid);
  const checked = new Set(before);
  for (const { id: paymentMethodId, type, verificationStatus } of methods) {
    const paymentMethodTypeForVerification = getPaymentMethodTypeForVerification(type);
    const key = `${paymentMethodTypeForVerification} ${paymentMethodId}`;
    // `delete` is true only if the key was there, so a refusal counts only after a VERIFYING seen
    // earlier. With a stored key, UNVERIFIED removes it and opens the screen; without one,
    // UNVERIFIED does nothing. Any other status just drops the key.
    if (verificationStatus === 'VERIFYING') checked.add(key);
    else if (checked.delete(key) && verificationStatus === 'UNVERIFIED') {
      const request = { isUserInitiated: false, paymentMethodTypeForVerification, paymentMethodId };
      spawnSafe('Refused proof of a payment method', () => openVerifyPaymentMethodWithCurrentStatus(request));
    }
  }
  const now = [...checked];
  // A set keeps its insertion order, so unchanged keys join to the same text and the write is
  // skipped.
  if (now.join() === before.join()) return;
  void storage.update('checkedPaymentMethodsByCustomer', ({ value }) => void (value[uuid] = now.length > 0 ? now : undefined));
}

/** Tells customers whose proof was refused. Called once. */
export async function startFollowingOwnershipProofs(): Promise<void> {
  await storage.reload('checkedPaymentMethodsByCustomer');
  useGetPaymentMethods.onDataUpdated(follow);
  useGetWithdrawalMethods.onDataUpdated(follow);
}

/** They may have been away because a letter said so. */
export const refreshCheckedPaymentMethods = (): void => {
  // Without a proof under way there is nothing to learn, and no request is made.
  if (getChecked().length === 0) return;
  invalidatePaymentMethodsRelatedData();
  void useGetPaymentMethods.execute({}, { staleAfterMs: 0 });
};
