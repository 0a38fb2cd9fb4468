/*
 * Remembers which proofs of payment methods are being checked and tells the customer when one
 * comes back refused. Updates of the payment and withdrawal methods run through follow, which
 * stores the keys of proofs under way and collects those that have become UNVERIFIED. Their status
 * pages are then shown in turn, and a key is forgotten only once its page has been shown. The same
 * opening function also serves customers who ask for the status themselves.
 */
import { z } from 'zod';
import type { ScreenRoute } from '@/core/layout/places';
import type { OpenOptions } from '@/core/layout/screenProps';
import { LocalStorageClient, createLocalStorageMap } from '@/core/storage/localStorageClient';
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
import { verifyPaymentMethodOwnershipStatusScreen } from '../ownershipScreens';

/**
 * For pages that nobody asked for; a page the customer requested is opened without this priority.
 */
const scheduled: OpenOptions['modalLayerPriority'] = {
  schedule: 'when-free',
  importance: 'normal',
  id: 'payment-method-verification-reupload',
};

type Request = { isUserInitiated: boolean; paymentMethodTypeForVerification: PaymentMethodVerificationType; paymentMethodId: string };

/**
 * Says what became of the proof that a card or an account is the customer's, and offers another try. Gives the page, once it is shown;
 * nothing when it isn't.
 */
export async function openVerifyPaymentMethodWithCurrentStatus({
  isUserInitiated,
  paymentMethodTypeForVerification: type,
  paymentMethodId,
}: Request): Promise<ScreenRoute | undefined> {
  // Taken before the request, so that a summary arriving after a change of session isn't shown to
  // the next customer.
  const stamp = getSessionStamp();
  if (isUserInitiated) startGlobalLoader('with-mask');
  try {
    const payload = { path: { id: paymentMethodId } };
    const summary = await useGetPaymentMethodVerificationDocumentSummary[type].execute(payload, { staleAfterMs: 0 });
    if (!isCurrentSession(stamp)) return undefined;
    if (!summary.ok) {
      // Only a customer who asked hears of the failure. In the background the key stays stored,
      // and a later update of the methods tries again.
      if (isUserInitiated) summary.error.handle();
      return undefined;
    }
    const modalLayerPriority = isUserInitiated ? undefined : scheduled;
    const params = { type, paymentMethodId, summary: summary.data };
    const page = await verifyPaymentMethodOwnershipStatusScreen.open(params, { strategy: 'modal', modalLayerPriority });
    return page.ok ? page.data.route : undefined;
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
  checkedPaymentMethodsByCustomer: createLocalStorageMap('document-dir', z.array(z.string()).optional()),
});
/**
 * Without a customer, or with nothing stored for them, the list is empty rather than undefined.
 */
const getChecked = (uuid = getCustomerUuid()): readonly string[] => (uuid && storage.get('checkedPaymentMethodsByCustomer')[uuid]) || [];

function setChecked(uuid: string, next: readonly string[]): void {
  // follow runs on each update of two lists, mostly without a change, and this spares the write.
  // Comparing joined strings works because a Set keeps its insertion order.
  if (next.join() === getChecked(uuid).join()) return;
  void storage.update('checkedPaymentMethodsByCustomer', ({ value }) => void (value[uuid] = next.length > 0 ? [...next] : undefined));
}

type Refusal = { key: string; request: Request };
let isTelling = false;

/** One after the other. What the customer hasn't seen is told another time. */
async function tellOfRefusals(uuid: string, refusals: readonly Refusal[]): Promise<void> {
  // A second call while pages are being shown is dropped, not queued. Its refusals aren't lost:
  // their keys are still stored, and the next update finds them again.
  if (isTelling || refusals.length === 0) return;
  isTelling = true;
  const stamp = getSessionStamp();
  try {
    for (const { key, request } of refusals) {
      if (!isCurrentSession(stamp)) return;
      const page = await openVerifyPaymentMethodWithCurrentStatus(request);
      if (!page) continue;
      // Removed as soon as the page is shown, not when it is closed, so an app that ends meanwhile
      // doesn't tell the same thing twice. The list is read anew because follow may have changed
      // it while the page was opening.
      setChecked(
        uuid,
        getChecked(uuid).filter((other) => other !== key),
      );
      // Holds back the next refusal until this page is closed.
      await page.hasGone;
    }
  } finally {
    isTelling = false;
  }
}

function follow(methods: readonly Pick<CustomerPaymentMethod, 'id' | 'type' | 'verificationStatus'>[]): void {
  const uuid = getCustomerUuid();
  if (!uuid) return;
  const checked = new Set(getChecked(uuid));
  const refusals: Refusal[] = [];
  for (const { id: paymentMethodId, type, verificationStatus } of methods) {
    const paymentMethodTypeForVerification = getPaymentMethodTypeForVerification(type);
    // The type is part of the key, so a card and an account that share the id 7 stay apart as
    // "CARD 7" and "BANK 7".
    const key = `${paymentMethodTypeForVerification} ${paymentMethodId}`;
    // Say "CARD 7" is stored. If card 7 is still VERIFYING nothing changes; once VERIFIED, the key
    // goes without a word; if UNVERIFIED, it becomes a refusal and stays stored until told. An
    // UNVERIFIED card that was never seen VERIFYING is passed over, as no proof of it was refused.
    if (verificationStatus === 'VERIFYING') checked.add(key);
    else if (verificationStatus === 'VERIFIED') checked.delete(key);
    else if (checked.has(key))
      refusals.push({ key, request: { isUserInitiated: false, paymentMethodTypeForVerification, paymentMethodId } });
  }
  // Stored before the telling starts, since tellOfRefusals reads the stored list and takes its
  // keys out of it.
  setChecked(uuid, [...checked]);
  spawnSafe('Refused proofs of payment methods', () => tellOfRefusals(uuid, refusals));
}

/** Tells customers whose proof was refused. Called once. */
export async function startFollowingOwnershipProofs(): Promise<void> {
  // Must come before the subscriptions: follow builds on the stored keys and writes its result
  // back.
  await storage.reload('checkedPaymentMethodsByCustomer');
  useGetPaymentMethods.onDataUpdated(follow);
  useGetWithdrawalMethods.onDataUpdated(follow);
}

/** They may have been away because a letter said so. */
export const refreshCheckedPaymentMethods = (): void => {
  // With no proof under way there is nothing to learn, so no request is made.
  if (getChecked().length === 0) return;
  invalidatePaymentMethodsRelatedData();
  void useGetPaymentMethods.execute({}, { staleAfterMs: 0 });
};
