import { createWorkflow } from '@/core/centralStore/createWorkflow';
import { customerEmailVerificationSlice } from '@/store/customer/customerEmailVerificationSlice';

const { resendVerificationEmail, changeEmailAndResendVerification } = customerEmailVerificationSlice.actions;

export const emailVerificationWorkflow = createWorkflow({
  on: [resendVerificationEmail, changeEmailAndResendVerification],
  policy: 'first-only',
  load: async () => (await import('./sendVerificationEmail')).sendVerificationEmail,
});
