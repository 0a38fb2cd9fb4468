import { type ReactNode, useEffect, useState } from 'react';
import { Loader } from '@/core/ui/Loader';
import { withTwoFactorAuthenticationHandling } from '@/features/authentication/twoFactorProcedure';
import { useCheckTwoFactorAuthenticationStatus } from '@/features/authentication/twoFactorStatus';
import { VerifyTwoFactorAuthentication } from '@/features/authentication/VerifyTwoFactorAuthentication';
import { useGetFinancialDetailsQuestionsEndpoint } from '@/features/customer-details/financialDetails';
import { useGetSettingsAccountDetailsEndpoint, useGetSettingsPersonalDetailsEndpoint } from '@/features/customer-details/settingsDetails';
import { useMyAccountAccess } from './myAccountAccess';

/** What was refused before is asked for again. */
function grant(): void {
  useGetSettingsPersonalDetailsEndpoint.reset();
  useGetSettingsAccountDetailsEndpoint.reset();
  useGetFinancialDetailsQuestionsEndpoint.reset();
  useMyAccountAccess.setState({ isGranted: true });
}

/** The check lets practice accounts pass, whose details the service may guard all the same. */
async function grantOnceReadable(): Promise<void> {
  const details = await withTwoFactorAuthenticationHandling(() => useGetSettingsPersonalDetailsEndpoint.execute({}, { staleAfterMs: 0 }));
  if (details.ok || details.error.type !== 'TwoFactorAuthenticationRequired') grant();
}

/** Asks for the second factor only whom the service asks, and not before they press. */
export function MyAccountGuard({ children }: { children: ReactNode }) {
  const isGranted = useMyAccountAccess((state) => state.isGranted);
  // Once: whoever is refused after it would be let in and refused for ever.
  const [isChecking, setIsChecking] = useState(!isGranted);
  useEffect(() => {
    if (!isChecking) return;
    const check = async () => {
      const result = await useCheckTwoFactorAuthenticationStatus.execute(
        { query: { action: 'my-account', skipCodeGeneration: true } },
        { staleAfterMs: 0 },
      );
      if (result.ok) grant();
      setIsChecking(false);
    };
    void check();
  }, [isChecking]);
  if (isGranted) return children;
  return isChecking ? <Loader /> : <VerifyTwoFactorAuthentication onSuccessfulVerification={grantOnceReadable} />;
}
