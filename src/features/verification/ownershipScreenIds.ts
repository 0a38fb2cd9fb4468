/** By id alone: these screens lead to each other, and stand in several features. */
export const VerifyBankAccountOwnershipAutomaticScreenIds = [
  'verifyBankAccountOwnershipAutomaticAuth',
  'verifyBankAccountOwnershipAutomaticSuccess',
  'verifyBankAccountOwnershipAutomaticFail',
];
/**
 * The pending screen stands in this list and in the card list, because both kinds of proof end
 * there.
 */
export const VerifyBankAccountOwnershipManualScreenIds = [
  'verifyBankAccountOwnershipManual',
  'verifyBankAccountOwnershipManualInstructions',
  'verifyBankAccountOwnershipManualUploadDocument',
  'verifyPaymentMethodOwnershipPending',
];
/**
 * Joins the entry screen with both ways of proving an account: 1 + 3 + 4 = 8 ids.
 */
export const VerifyBankAccountOwnershipScreenIds = [
  'verifyBankAccountOwnership',
  ...VerifyBankAccountOwnershipAutomaticScreenIds,
  ...VerifyBankAccountOwnershipManualScreenIds,
];
/**
 * Plain strings, so a renamed screen must be renamed here too.
 */
export const VerifyCardOwnershipScreenIds = [
  'verifyCardOwnership',
  'verifyCardOwnershipBankStatement',
  'verifyCardOwnershipBankStatementUpload',
  'verifyCardOwnershipCardPhotos',
  'verifyCardOwnershipCardPhotoSelect',
  'verifyPaymentMethodOwnershipPending',
];
