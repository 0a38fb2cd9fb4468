/*
 * Runs one identity check on the platform, inside `runUnlocked` with `LONGEST_CHECK` as its limit,
 * and gives back the outcome. A check that rejects is reported and becomes 'failed', so callers
 * can go by the outcome alone.
 */
import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { translate } from '@/core/l10n/translate';
import { showAlert, showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { buildRecord } from '@/core/util/buildRecord';
import { reportError } from '@/core/util/reportError';
import { type IdentityCheck, type IdentityCheckOutcome, runIdentityCheck } from '@/platform/identityCheck';
import { LONGEST_CHECK, runUnlocked } from '../runUnlocked';

/** Runs a provider's check over the app. Who couldn't finish it is told why, unless the caller shows a failure itself. */
export async function runCheck(check: IdentityCheck, { isFailureShown = false } = {}): Promise<IdentityCheckOutcome> {
  const settings = { isSandbox: buildRecord.variant === 'internal', languageCode: getCurrentTranslationLanguageCode() };
  const outcome = await runUnlocked(() => runIdentityCheck(check, settings), LONGEST_CHECK).catch((error) => {
    reportError(error, 'Identity check');
    return 'failed' as const;
  });
  // Shown even when the caller set `isFailureShown`, which silences only the alert for 'failed'.
  // Neither 'done' nor 'left' shows anything.
  if (outcome === 'camera-refused') showAlert(translate('onfido.error-no-camera.message') ?? '');
  if (outcome === 'failed' && !isFailureShown) showSomethingWentWrongAlert();
  return outcome;
}
