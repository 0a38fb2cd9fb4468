import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import type { Translate } from '@/core/l10n/translate';
import { CustomerDocumentSubtypeSchema } from '@/core/schemas/activationState';
import { isCardPaymentMethodType, isWalletPaymentMethodType } from '@/core/schemas/depositMethods';
import { type AnyPaymentMethodType, StoredPaymentMethodTypeSchema } from '@/core/schemas/paymentMethods';
import type { ColorCode } from '@/core/ui/palettes';
import { useColors } from '@/core/ui/theme';
import { useGetPaymentMethodDetails, useGetPaymentMethods } from './customerPaymentMethods';
import { type PaymentMethodVerificationStatus, PaymentMethodVerificationStatusSchema, useGetWithdrawalMethods } from './withdrawalMethods';

// Customers show that a card or a bank account is their own, so that it takes any amount.

export type PaymentMethodVerificationType = 'CARD' | 'BANK';

export const getPaymentMethodTypeForVerification = (type: AnyPaymentMethodType): PaymentMethodVerificationType =>
  isCardPaymentMethodType(type) || isWalletPaymentMethodType(type) ? 'CARD' : 'BANK';

/** Of the document that was sent last. */
export const PaymentMethodVerificationDocumentSummarySchema = z.object({
  verificationStatus: PaymentMethodVerificationStatusSchema,
  documentType: CustomerDocumentSubtypeSchema.nullable().default(null),
  /** Why it was refused. */
  feedback: z.string().nullable().default(null),
  name: z.string().nullable().default(null),
  type: StoredPaymentMethodTypeSchema.nullable().default(null),
  documentsRequested: z.boolean().optional(),
});
export type PaymentMethodVerificationDocumentSummary = z.infer<typeof PaymentMethodVerificationDocumentSummarySchema>;

const payload = { path: { id: z.string() } };
const response = PaymentMethodVerificationDocumentSummarySchema;
/** Nothing was sent yet. */
const logging = { error: ({ statusCode }: { statusCode: number | null }) => statusCode !== 404 };

export const useGetAdyenVerificationDocumentSummary = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getAdyenVerificationDocumentSummary',
      method: 'GET',
      path: '/rest/customer-adyen-accounts/:id/documents/last-uploaded-summary',
      payload,
      response,
    },
    logging,
  },
});

export const useGetBankAccountVerificationDocumentSummary = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getBankAccountVerificationDocumentSummary',
      method: 'GET',
      path: '/rest/payment-methods/v1/bank-accounts/:id/documents/last-uploaded-summary',
      payload,
      response,
    },
    logging,
  },
});

export const useGetPaymentMethodVerificationDocumentSummary = {
  CARD: useGetAdyenVerificationDocumentSummary,
  BANK: useGetBankAccountVerificationDocumentSummary,
};

/** Shows the new status wherever the method is on display. One that is verified takes any amount. */
export function handlePaymentMethodVerificationStatusChange(
  verificationStatus: PaymentMethodVerificationStatus,
  id: string,
  type: PaymentMethodVerificationType,
): void {
  const isIt = (method: { id: string; type: AnyPaymentMethodType }) =>
    method.id === id && getPaymentMethodTypeForVerification(method.type) === type;
  useGetPaymentMethods.updateData({}, (methods) => {
    const method = methods.find(isIt);
    if (method) method.verificationStatus = verificationStatus;
  });
  const isVerified = verificationStatus === 'VERIFIED';
  useGetWithdrawalMethods.updateData(
    () => true,
    (methods) => {
      const method = methods.find(isIt);
      if (method) Object.assign(method, { verificationStatus }, isVerified && { withdrawalLimit: null });
    },
  );
  useGetPaymentMethodVerificationDocumentSummary[type].invalidate({ path: { id } });
  if (!isVerified) return;
  const isOfMethod = ({ path }: { path: { id: string } }) => path.id === id;
  useGetPaymentMethodDetails.updateData(isOfMethod, (details) => void (details.withdrawalLimit = null));
  useGetPaymentMethodDetails.invalidate(isOfMethod);
  useGetWithdrawalMethods.invalidate(() => true);
}

type StatusText = (status: PaymentMethodVerificationStatus, type: PaymentMethodVerificationType, translate: Translate) => string;
export const getTitleForVerificationStatus: StatusText = (status, type, translate) =>
  translate(`payments.verification.${type}.${status}.title`) ?? '';
export const getDescriptionForVerificationStatus: StatusText = (status, type, translate) =>
  translate(`payments.verification.${type}.${status}.description`) ?? '';

export function usePaymentMethodVerificationStatusTextColor(status: PaymentMethodVerificationStatus): ColorCode {
  const { positive, warning } = useColors();
  return status === 'VERIFIED' ? positive : warning;
}
