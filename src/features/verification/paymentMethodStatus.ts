import type { OpenOptions } from '@/core/layout/screenProps';
import { startGlobalLoader, stopGlobalLoader } from '@/core/ui/components/globalLoader';
import { getSessionStamp, isCurrentSession, onCustomerReset } from '@/core/util/session';
import { spawnSafe } from '@/core/util/spawnSafe';
import { type CustomerPaymentMethod, useGetPaymentMethodDetails, useGetPaymentMethods } from '@/features/payments/customerPaymentMethods';
import {
  type PaymentMethodVerificationType,
  getPaymentMethodTypeForVerification,
  useGetPaymentMethodVerificationDocumentSummary,
} from '@/features/payments/paymentMethodVerification';
import { useGetWithdrawalMethods } from '@/features/payments/withdrawalMethods';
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
  const stamp = getSessionStamp();
  if (isUserInitiated) startGlobalLoader('with-mask');
  try {
    const payload = { path: { id: paymentMethodId } };
    const summary = await useGetPaymentMethodVerificationDocumentSummary[type].execute(payload, { staleAfterMs: 0 });
    if (!isCurrentSession(stamp)) return;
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

/** Whose proof is being looked at. */
const checked = new Set<string>();
onCustomerReset(() => checked.clear());

function follow(methods: readonly Pick<CustomerPaymentMethod, 'id' | 'type' | 'verificationStatus'>[]): void {
  for (const { id: paymentMethodId, type, verificationStatus } of methods) {
    const paymentMethodTypeForVerification = getPaymentMethodTypeForVerification(type);
    const key = `${paymentMethodTypeForVerification} ${paymentMethodId}`;
    if (verificationStatus === 'VERIFYING') checked.add(key);
    else if (checked.delete(key) && verificationStatus === 'UNVERIFIED') {
      const request = { isUserInitiated: false, paymentMethodTypeForVerification, paymentMethodId };
      spawnSafe('Refused proof of a payment method', () => openVerifyPaymentMethodWithCurrentStatus(request));
    }
  }
}

/** Tells customers whose proof was refused. Called once. */
export function startFollowingOwnershipProofs(): void {
  useGetPaymentMethods.onDataUpdated(follow);
  useGetWithdrawalMethods.onDataUpdated(follow);
}

/** They may have been away because a letter said so. */
export const refreshCheckedPaymentMethods = (): void => {
  if (checked.size === 0) return;
  invalidatePaymentMethodsRelatedData();
  void useGetPaymentMethods.execute({}, { staleAfterMs: 0 });
};
