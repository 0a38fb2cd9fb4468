/*
 * Lets a screen send its recovery e-mail again, with the address and source taken from that
 * screen's own parameters. A success is told by a toast and logged, a failure is left to the
 * error's own handling.
 */
import { useState } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { translate } from '@/core/l10n/translate';
import { useScreenProps } from '@/core/layout/screenProps';
import { showToast } from '@/core/ui/components/showToast';
import { useDebouncedEventCallback } from '@/core/util/hooks';
import { sendRecoveryEmail } from '../passwordRecovery';

/** Sends the e-mail of the surrounding screen once more, and not again for a press that follows at once. */
export function useResendEmail(): { execute: () => void; isLoading: boolean } {
  const { email, sourceUI } = useScreenProps<{ email: string; sourceUI: string }>();
  const [isLoading, setIsLoading] = useState(false);
  const resend = async () => {
    setIsLoading(true);
    const result = await sendRecoveryEmail(email);
    // Comes before the look at the result, so that loading ends after a failure, too.
    setIsLoading(false);
    if (!result.ok) return result.error.handle();
    showToast(translate('PasswordRecovery.resendSuccessMessage'));
    AmplitudeLogger.logEvent('password-recovery-email-resent', { sourceUI });
  };
  // The first press sends at once and those that follow within the 3000 ms are dropped, not made
  // up for later: three quick presses give one e-mail.
  return { execute: useDebouncedEventCallback(() => void resend(), { wait: 3000, leading: true, trailing: false }), isLoading };
}
