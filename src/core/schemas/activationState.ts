import { z } from 'zod';
import { CustomerActivationStatusSchema } from './customer';
import { safeStringUnion } from './tolerant';

/** Carries its own presence: null stays null, an unknown provider reads as absent. */
export const CustomerIdVerificationProviderSchema = z.enum(['FOURTHLINE', 'ONFIDO', 'WEB_ID']).nullish().catch(undefined);

export const CustomerBankAccountVerificationProviderSchema = z.enum(['FOURTHLINE', 'ZELV']);
export type CustomerBankAccountVerificationProvider = z.infer<typeof CustomerBankAccountVerificationProviderSchema>;

export const CustomerDocumentTypeSchema = z.enum(['ID', 'POA', 'SOW', 'PAYMENT_METHOD_VERIFICATION', 'CARD_VERIFICATION']);
export type CustomerDocumentType = z.infer<typeof CustomerDocumentTypeSchema>;

export const CustomerDocumentSubtypeSchema = safeStringUnion([
  'BANK_STATEMENT',
  'CREDIT_CARD_STATEMENT',
  'BANK_CERTIFICATE',
  'UTILITY_BILL',
  'TELECOM_BILL',
  'TAX_BILL',
  'COUNCIL_TAX_BILL',
  'DRIVING_LICENCE',
  'NATIONAL_ID_CARD',
  'ADDRESS_CERTIFICATE',
  'RESIDENCE_PERMIT',
  'INTERNATIONAL_PASSPORT',
  'MONTHLY_STATEMENT',
  'PENSION_STATEMENT',
  'PAYSLIP',
  'CONFIRMATION_LETTER',
  'EMPLOYERS_CONFIRMATION_LETTER',
  'BENEFITS_STATEMENT',
  'LETTER_FROM_EXECUTOR',
  'COPY_OF_RELEVANT_WILL',
  'COMPLETION_STATEMENT_FROM_SOLICITOR',
  'PURCHASE_AGREEMENT',
  'COMPANY_HOUSE_CONFIRMATION',
  'WINNINGS_RECEIPT',
  'LANDLINE_BILL',
  'MORTGAGE_STATEMENT',
  'VOTER_REGISTRATION',
  'PASSPORT_CARD',
  'REVOLUT_STATEMENT',
  'TRANSACTION_STATEMENT',
  'CARD_PHOTOS',
  'OTHER',
  'RENTAL_CONTRACT',
  'TAX_RETURN',
  'INVESTMENT_ACCOUNT_STATEMENT',
  'LOAN_AGREEMENT',
  'AWARD_CERTIFICATE',
  'DIVIDENDS_STATEMENT',
]);
export type CustomerDocumentSubtype = z.infer<typeof CustomerDocumentSubtypeSchema>;

/** A document that identity verification accepts. */
export const CustomerDocumentConfigSchema = z.object({
  id: z.number(),
  name: CustomerDocumentSubtypeSchema,
  format: z.enum(['a4', 'card']),
  backSideRequired: z.boolean(),
});
export type CustomerDocumentConfig = z.infer<typeof CustomerDocumentConfigSchema>;

const DocumentStatusSchema = z.enum(['REQUIRED', 'PROVIDED', 'VERIFIED', 'NOT_INTERESTED']);

const DocumentStateSchema = z.object({
  uploadedDocumentSubtype: CustomerDocumentSubtypeSchema.nullish(),
  status: DocumentStatusSchema,
  feedback: z.string().nullish(),
  expiresSoon: z.boolean(),
  expiryDate: z.string().nullish(),
});

const SourceOfWealthStateSchema = DocumentStateSchema.extend({
  status: z.enum([...DocumentStatusSchema.options, 'SOW_ADDITIONAL_DOCUMENTS_REQUIRED']),
});

export const CustomerActivationStateSchema = z.object({
  status: CustomerActivationStatusSchema,
  feedback: z.string().nullish(),
  documents: z.object({
    id: DocumentStateSchema.nullish(),
    /** Proof of address. */
    poa: DocumentStateSchema.nullish(),
    /** The tax form for investments in the United States. */
    w8: DocumentStateSchema.nullish(),
    selfie: DocumentStateSchema.nullish(),
    /** Document verification service. */
    dvs: DocumentStateSchema.nullish(),
    /** Source of wealth. */
    sow: SourceOfWealthStateSchema.nullish(),
    /** Whom uploaded registration documents and the provider's session belong to. */
    destinationCustomerId: z.number().nullish(),
  }),
  idProvider: CustomerIdVerificationProviderSchema,
  activeIdVerifications: z
    .array(
      z.discriminatedUnion('type', [
        z.object({ type: z.literal('BANK_ACCOUNT_VERIFICATION'), provider: CustomerBankAccountVerificationProviderSchema }),
        z.object({ type: z.literal('QUALIFIED_ELECTRONIC_SIGNATURE') }),
        z.object({ type: z.literal('IDENTITY_VERIFICATION') }),
      ]),
    )
    .optional(),
});
export type CustomerActivationState = z.infer<typeof CustomerActivationStateSchema>;

type CustomerDocument = { status: string; feedback?: string | null; expiresSoon: boolean; expiryDate?: string | null } | null | undefined;
type IdState = Pick<CustomerActivationState, 'idProvider' | 'documents'> | null | undefined;

export const getIsDocumentRequired = (document: CustomerDocument): boolean =>
  document?.status === 'REQUIRED' || document?.status === 'SOW_ADDITIONAL_DOCUMENTS_REQUIRED';
/** Whoever checked it says what is wrong with it. */
export const getIsDocumentWithFeedback = (document: CustomerDocument): boolean => typeof document?.feedback === 'string';
export const getIsDocumentRequiredOrWithFeedback = (document: CustomerDocument): boolean =>
  getIsDocumentRequired(document) || getIsDocumentWithFeedback(document);

/** By the service's clock. One that is being checked, or has to be sent anyway, doesn't count. */
export const getIsDocumentExpiringSoonOrExpired = (document: CustomerDocument): boolean =>
  Boolean(document?.expiresSoon && document.expiryDate != null) &&
  document?.status !== 'NOT_INTERESTED' &&
  document?.status !== 'PROVIDED' &&
  !getIsDocumentWithFeedback(document);

const ofFourthline =
  (holds: (document: CustomerDocument) => boolean) =>
  (state: IdState): boolean =>
    state?.idProvider === 'FOURTHLINE' && holds(state.documents.id);
export const getIsFourthlineIdDocumentExpiringSoonOrExpired = ofFourthline(getIsDocumentExpiringSoonOrExpired);
export const getIsFourthlineIdRequiredOrWithFeedback = ofFourthline(getIsDocumentRequiredOrWithFeedback);
export const getIsFourthlineIdVerified = ofFourthline((document) => document?.status === 'VERIFIED');
