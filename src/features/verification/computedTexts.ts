import { SupportedDvsCheckDocumentSchema, australianMedicareCardColors } from './dvsCheck';
import { w8CountryAnswers } from './w8Form';

const documents = ['BANK_STATEMENT', 'BANK_CERTIFICATE'];
/** Of those that customers choose from; the service may have more. */
const documentNames = [
  ...documents,
  'TRANSACTION_STATEMENT',
  'CARD_PHOTOS',
  'INTERNATIONAL_PASSPORT',
  'DRIVING_LICENCE',
  'NATIONAL_ID_CARD',
  'RESIDENCE_PERMIT',
  'UTILITY_BILL',
  'COUNCIL_TAX_BILL',
];

export const computedTexts = {
  'identity-verification.rejected.{}': [],
  'identity-check.stand-in.{}': ['done', 'left', 'camera-refused', 'failed'],
  'identity-verification.{}': documentNames,
  'identity-verification.id-upload.{}': ['valid-document', 'well-lit-room', 'use-your-camera'],
  'identity-verification.{}.instructions': ['INTERNATIONAL_PASSPORT'],
  // The service has more of them, by the customer's dealer and the side of the document.
  'identity-verification.{}.instructions.{}': [],
  'identity-verification.verify-bank-account.{}-bank-transfer.title': ['instant', 'standard'],
  'identity-verification.verify-bank-account.{}-bank-transfer.description': ['instant', 'standard'],
  'identity-verification.dvs-check.{}': [
    ...SupportedDvsCheckDocumentSchema.options,
    'issuing-country',
    'issuing-state',
    'document-number',
    'driving-licence-number',
    'reference-number',
    'card-colour',
    'date-of-expiry',
  ],
  'identity-verification.dvs-check.{}.{}': [
    ['driving-licence', 'document-number'],
    ['medicare-card', 'document-number'],
  ],
  'identity-verification.dvs-check.card-colour.{}': australianMedicareCardColors,
  'identity-verification.sign-w8.select-country.{}': w8CountryAnswers,
  'identity-verification.document-feedback.{}': ['id', 'poa'],
  // The service may have more reasons than these.
  'identity-verification.document-feedback.{}.{}': [],
  'identity-verification.document-feedback.{}.{}.{}': [],
  'identity-verification.PAYMENT_METHOD_VERIFICATION.instructions.{}': documents,
  'identity-verification.unsupported-format.{}': ['image-required', 'image-or-pdf-required'],
  'identity-verification.document-select.{}.hint': ['FRONT', 'BACK'],
  'identity-verification.document-select.{}.hint.web-desktop': ['FRONT', 'BACK'],
  'identity-verification.document-select.hint{}.web-desktop': ['', '.image-or-pdf'],
  'identity-verification.document-select.qr-flow-hint.{}': ['image', 'image-or-pdf'],
  'identity-verification.send-document.{}.title': ['sent', 'arrived', 'over', 'not-yours'],
  'identity-verification.send-document.{}.description': ['sent', 'late', 'arrived', 'over', 'not-yours'],
  'payments.verification.{}.VERIFYING.title': ['CARD', 'BANK'],
  'payments.verification.card-ownership.{}': ['TRANSACTION_STATEMENT', 'CARD_PHOTOS'],
  // The service may have more reasons than these.
  'file-upload-error.{}': [],
  'payments.withdraw.instant-banking.error.{}': ['INTERNAL_ERROR', 'BANK_ACCOUNTS_MISMATCH'],
};
