/*
 * Uploads the documents that prove a card or bank account, through an endpoint for each type. The
 * files are prepared first, and the session is checked again before anything is sent. The upload
 * goes through sendOnce, together with a question to the service whether it already has the proof.
 * On success the new status is passed on and the upload is logged; otherwise the caller gets
 * false.
 */
import { z } from 'zod';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { FormDataFile } from '@/core/api/requestBody';
import { type CustomerDocumentSubtype, CustomerDocumentSubtypeSchema } from '@/core/schemas/activationState';
import { ok } from '@/core/util/result';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import {
  type PaymentMethodVerificationType,
  handlePaymentMethodVerificationStatusChange,
  useGetPaymentMethodVerificationDocumentSummary,
} from '@/features/payments/paymentMethodVerification';
import { type DocumentFile, type DocumentOwner, prepareDocumentsForUpload } from './documentFiles';
import { InvalidFile } from './documents/InvalidFile';
import { sendOnce } from './documents/sendOnce';

const path = { paymentMethodId: z.string() };
const query = { subtype: CustomerDocumentSubtypeSchema };

/**
 * Takes a single file, in the field "file".
 */
export const useUploadBankAccountVerificationDocument = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'uploadBankAccountVerificationDocument',
      method: 'POST',
      path: '/rest/v2/withdraw/verification/documents/:paymentMethodId',
      payload: { path, query, multipartFormData: { file: FormDataFile() } },
      errors: { InvalidFile },
    },
    options: { isIdempotent: true },
  },
});

/**
 * Takes several files under "files", since photos of a card come as a front and a back.
 */
export const useUploadAdyenVerificationDocuments = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'uploadAdyenVerificationDocument',
      method: 'POST',
      path: '/rest/customer-adyen-accounts/:paymentMethodId/verification/v3/documents',
      payload: { path, query, multipartFormData: { files: z.array(FormDataFile()) } },
      errors: { InvalidFile },
    },
    options: { isIdempotent: true },
  },
});

/**
 * Ties each type to the owner its files are stored under. Upload and clean-up must agree on it:
 * UploadPage deletes by this map, and discardCardPhotos passes the same string as CARD has here.
 */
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
  // An empty list of files leaves file undefined and ends below in false, just as a failed
  // preparation does. BANK sends only this first file, CARD all of them.
  const [file] = prepared ?? [];
  // They would go to whoever has logged in meanwhile.
  if (!prepared || !file || !isCurrentSession(stamp)) return false;
  const useGetSummary = useGetPaymentMethodVerificationDocumentSummary[type];
  const summary = { path: { id: paymentMethodId } };
  // Read before the upload, because the check below may fetch a newer summary and the log should
  // name the feedback that this document answers.
  const previousDocumentFeedback = useGetSummary.getData(summary)?.feedback;

  const target = { path: { paymentMethodId }, query: { subtype } };
  const send = () =>
    type === 'BANK'
      ? useUploadBankAccountVerificationDocument.execute({ ...target, multipartFormData: { file } })
      : useUploadAdyenVerificationDocuments.execute({ ...target, multipartFormData: { files: prepared } });
  // The check gives true if the service reports VERIFYING, false for another status or a 404, and
  // passes other errors on. The key names type and payment method, as in "CARD 7".
  const result = await sendOnce(`${type} ${paymentMethodId}`, send, async () => {
    const known = await useGetSummary.execute(summary, { staleAfterMs: 0 });
    // Nothing was ever sent: the first document got lost on its way.
    if (!known.ok && known.error.statusCode === 404) return ok(false);
    return known.ok ? ok(known.data.verificationStatus === 'VERIFYING') : known;
  });
  if (!result.ok) {
    result.error.handle();
    return false;
  }
  // Reached only after success, so the rest of the app never hears of VERIFYING for an upload that
  // failed.
  handlePaymentMethodVerificationStatusChange('VERIFYING', paymentMethodId, type);
  AmplitudeLogger.logEvent('verify-payment-method-document-uploaded', {
    paymentMethodId,
    paymentMethodType: type,
    documentType: subtype,
    previousDocumentFeedback,
  });
  return true;
}
