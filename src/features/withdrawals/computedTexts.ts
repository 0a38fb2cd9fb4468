import { WithdrawalStatusSchema } from './activeWithdrawals';
import { WithdrawalRequestStatusSchema } from './withdrawalRequests';

export const computedTexts = {
  'withdrawal.verification-status.{}': ['UNVERIFIED', 'VERIFYING'],
  'NewBankAccount.{}': ['TRUE_LAYER', 'MANUAL_BANK_ACCOUNT'],
  'NewBankAccount.{}.description': ['TRUE_LAYER', 'MANUAL_BANK_ACCOUNT'],
  'withdrawal.status.{}': WithdrawalStatusSchema.options,
  'withdrawal.request-status.{}': WithdrawalRequestStatusSchema.options,
};
