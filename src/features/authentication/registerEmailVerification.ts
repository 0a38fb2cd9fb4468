import type { Feature } from '@/core/centralStore/feature';
import { spawnSafe } from '@/core/util/spawnSafe';
import { setCustomerEmail } from '@/store/customer/customer';
import { setCustomerCallbacks } from '@/store/customer/customerCallbacks';
import { accountProgressWsClient, useGetAccountProgress } from '@/store/onboarding/accountProgress';
import { emailVerificationWorkflow } from './email-verification/emailVerificationWorkflow';
import { verifyEmailScreen } from './verifyEmailScreen';

/** For who is logged in: the form to log in with does without it. */
export const emailVerification: Feature = {
  workflows: [emailVerificationWorkflow],
  start() {
    // Whoever has changed it meanwhile goes by the new one from now on, also where they confirm their password.
    const adoptVerifiedEmail = () =>
      spawnSafe('Verified address', async () => {
        const { getEmailToVerify, setEmailToVerify } = await import('./email-verification/emailToVerify');
        const email = getEmailToVerify();
        if (!email) return;
        setEmailToVerify(undefined);
        setCustomerEmail(email);
      });
    accountProgressWsClient.subscribe('customer-email-verified', adoptVerifiedEmail);
    // Nobody heard that while the app was in the background.
    useGetAccountProgress.onDataUpdated((progress) => progress.emailVerificationStatus === 'VERIFIED' && adoptVerifiedEmail());
    setCustomerCallbacks({ openEmailVerification: () => void verifyEmailScreen.open({}, { strategy: 'modal' }) });
  },
};
