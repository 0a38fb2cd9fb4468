import { z } from 'zod';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { useBusy } from '@/core/util/hooks';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { executeTrueLayerAuth } from '@/features/payments/executeTrueLayerAuth';
import { handlePaymentMethodVerificationStatusChange } from '@/features/payments/paymentMethodVerification';
import {
  verifyBankAccountOwnershipAutomaticFailScreen,
  verifyBankAccountOwnershipAutomaticSuccessScreen,
} from '@/features/verification/ownershipScreens';

export const TrueLayerVerificationResponseSchema = z.discriminatedUnion('resultCode', [
  z.object({ resultCode: z.literal('VERIFIED') }),
  z.object({ resultCode: z.literal('REFUSED'), refusalReason: z.string().nullish() }),
]);

/** Compares what the bank lets be seen with what is known of the customer. */
export const useVerifyBankAccountWithTrueLayer = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'verifyBankAccountWithTrueLayer',
      method: 'POST',
      path: '/rest/payment-methods/v1/bank-accounts/:bankAccountId/true-layer/automatic-verification',
      payload: { path: { bankAccountId: z.string() } },
      response: TrueLayerVerificationResponseSchema,
    },
    options: { isIdempotent: true },
  },
  onDidExecute({ resultCode }, { path: { bankAccountId } }) {
    if (resultCode === 'VERIFIED') handlePaymentMethodVerificationStatusChange('VERIFIED', bankAccountId, 'BANK');
  },
});

type Account = { bankAccountId: string; providerId: string };

const inPlace = { strategy: 'drill-or-abort', behaviour: 'replace' } as const;

async function verify({ bankAccountId, providerId }: Account): Promise<void> {
  const session = getSessionStamp();
  const authorisation = await executeTrueLayerAuth({ type: 'verify-bank-account', bankAccountId, providerId });
  if (!isCurrentSession(session)) return;
  if (!authorisation.ok) {
    if (authorisation.error !== 'cancel') authorisation.error.handle();
    return;
  }
  const { authorised, refusalReason } = authorisation.data;
  if (authorised !== false) return showWhoseAccountItIs(bankAccountId, { isShown: authorised });
  await verifyBankAccountOwnershipAutomaticFailScreen.open({ bankAccountId, error: refusalReason ?? 'INTERNAL_ERROR' }, inPlace);
}

/**
 * Once the customer has been at their bank; `isShown` where it says that it has let an account be seen. In a modal of its own where the
 * screen that they left from is gone.
 */
export async function showWhoseAccountItIs(bankAccountId: string, { isResumed = false, isShown = false } = {}): Promise<void> {
  const session = getSessionStamp();
  const modal = { strategy: 'modal' } as const;
  const answer = await useVerifyBankAccountWithTrueLayer.execute({ path: { bankAccountId } });
  if (!isCurrentSession(session)) return;
  if (!answer.ok) return answer.error.handle();
  if (answer.data.resultCode === 'REFUSED') {
    const error = answer.data.refusalReason ?? (isShown ? 'BANK_ACCOUNTS_MISMATCH' : 'INTERNAL_ERROR');
    await verifyBankAccountOwnershipAutomaticFailScreen.open({ bankAccountId, error }, isResumed ? modal : inPlace);
  } else {
    await verifyBankAccountOwnershipAutomaticSuccessScreen.open({}, isResumed ? modal : { ...inPlace, behaviour: 'replace-all' });
  }
}

/** Sends the customer to their bank and says what it confirmed. Another press meanwhile does nothing. */
export function useVerifyBankAccountOwnershipWithTrueLayer() {
  const [isLoading, execute] = useBusy((account: Account) => verify(account));
  return { execute, isLoading };
}
