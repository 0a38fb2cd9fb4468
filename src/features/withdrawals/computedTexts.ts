import { WithdrawalStatusSchema } from './activeWithdrawals';
import { WithdrawalRequestStatusSchema } from './withdrawalRequests';

export const computedTexts = {
  'withdrawal.verification-status.{}': ['UNVERIFIED', 'VERIFYING', 'VERIFIED'],
  'NewBankAccount.{}': ['TRUE_LAYER', 'MANUAL_BANK_ACCOUNT'],
  'NewBankAccount.{}.description': ['TRUE_LAYER', 'MANUAL_BANK_ACCOUNT'],
  // A kind of document that has no name goes without.
  'identity-verification.{}': ['BANK_STATEMENT', 'BANK_CERTIFICATE', 'TRANSACTION_STATEMENT', 'CARD_PHOTOS'],
  // Any other reason gets the general text.
  'payments.withdraw.verification.feedback.{}': ['NAME_MISMATCH', 'UNREADABLE', 'EXPIRED'],
  'withdrawal.status.{}': WithdrawalStatusSchema.options,
  'withdrawal.request-status.{}': WithdrawalRequestStatusSchema.options,
};
