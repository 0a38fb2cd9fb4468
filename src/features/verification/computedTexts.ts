export const computedTexts = {
  'identity-verification.rejected.{}': [],
  'identity-check.stand-in.{}': ['done', 'left', 'camera-refused', 'failed'],
  'payments.withdraw.instant-banking.error.{}': ['INTERNAL_ERROR', 'BANK_ACCOUNTS_MISMATCH'],
};
