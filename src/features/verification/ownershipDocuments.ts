import { z } from 'zod';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { FormDataFile } from '@/core/api/requestBody';
import { type CustomerDocumentSubtype, CustomerDocumentSubtypeSchema } from '@/core/schemas/activationState';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import {
  type PaymentMethodVerificationType,
  handlePaymentMethodVerificationStatusChange,
  useGetPaymentMethodVerificationDocumentSummary,
} from '@/features/payments/paymentMethodVerification';
import { type DocumentFile, type DocumentOwner, prepareDocumentsForUpload } from './documentFiles';
import { InvalidFile } from './InvalidFile';

const path = { paymentMethodId: z.string() };
const query = { subtype: CustomerDocumentSubtypeSchema };

export const useUploadBankAccountVerificationDocument = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'uploadBankAccountVerificationDocument',
      method: 'POST',
      path: '/rest/v2/withdraw/verification/documents/:paymentMethodId',
      payload: { path, query, multipartFormData: { file: FormDataFile() } },
      errors: { InvalidFile },
    },
  },
});

export const useUploadAdyenVerificationDocuments = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'uploadAdyenVerificationDocument',
      method: 'POST',
      path: '/rest/customer-adyen-accounts/:paymentMethodId/verification/v3/documents',
      payload: { path, query, multipartFormData: { files: z.array(FormDataFile()) } },
      errors: { InvalidFile },
    },
  },
});

export const documentOwners = { BANK: 'bank-account-ownership', CARD: 'card-ownership' } as const satisfies Record<
  PaymentMethodVerificationType,
  DocumentOwner
>;

type Proof = {
  type: PaymentMethodVerificationType;
  paymentMethodId: string;
  subtype: CustomerDocumentSubtype;
  files: readonly DocumentFile[];
};

/** Says whether the service has them; why it hasn't, the customer is told. */
export async function sendOwnershipDocuments({ type, paymentMethodId, subtype, files }: Proof): Promise<boolean> {
  const stamp = getSessionStamp();
  const prepared = await prepareDocumentsForUpload(documentOwners[type], files);
  const [file] = prepared ?? [];
  // They would go to whoever has logged in meanwhile.
  if (!prepared || !file || !isCurrentSession(stamp)) return false;
  const useGetSummary = useGetPaymentMethodVerificationDocumentSummary[type];
  const summary = { path: { id: paymentMethodId } };
  const previousDocumentFeedback = useGetSummary.getData(summary)?.feedback;

  const target = { path: { paymentMethodId }, query: { subtype } };
  const result =
    type === 'BANK'
      ? await useUploadBankAccountVerificationDocument.execute({ ...target, multipartFormData: { file } })
      : await useUploadAdyenVerificationDocuments.execute({ ...target, multipartFormData: { files: prepared } });
  if (!result.ok) {
    const known = isOutcomeUnknown(result.error) ? await useGetSummary.execute(summary, { staleAfterMs: 0 }) : undefined;
    if (!known?.ok || known.data.verificationStatus !== 'VERIFYING') {
      result.error.handle();
      return false;
    }
  }
  handlePaymentMethodVerificationStatusChange('VERIFYING', paymentMethodId, type);
  AmplitudeLogger.logEvent('verify-payment-method-document-uploaded', {
    paymentMethodId,
    paymentMethodType: type,
    documentType: subtype,
    previousDocumentFeedback,
  });
  return true;
}
