/*
 * Takes a code from the authenticator app and switches the second factor on with it. A valid code
 * is sent as soon as it is typed, without a button. On success the new backup code is kept and
 * shown on a page that replaces all others. After a failure the input is emptied and shaken, and
 * the error either shows as a line below it or is handled elsewhere. The failure state also tells
 * the next attempt that the one before may have worked.
 */
import { useRef, useState } from 'react';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreView } from '@/core/ui/CoreView';
import { Loader } from '@/core/ui/Loader';
import { useBusy } from '@/core/util/hooks';
import { useVerifyAuthorization } from '@/features/verification/useVerifyAuthorization';
import { isSetUpExpired, useSwitchAuthAppPreference } from '../twoFactorPreference';
import { enable2FASuccessScreen } from '../twoFactorSettingsScreens';
import { CodeInput, type CodeInputHandle } from './CodeInput';
import { CodePage } from './CodePage';
import { RefusedCodeText } from './RefusedCodeText';
import { isWrongAnswer } from './twoFactorQuestion';
import { keepNewBackupCode } from './unreadBackupCode';

/** Proves that the authenticator app has the key. */
export function Enable2FAEnterCodeContent({ token, navigation }: ScreenProps<{ token: string }>) {
  const translate = useTranslate();
  const input = useRef<CodeInputHandle>(null);
  const [failure, setFailure] = useState<'refused' | 'unanswered'>();
  const [isLoading, activate] = useBusy(async (authenticationCode: string) => {
    // True if the last attempt got no answer, so the factor may be active with a backup code that
    // nobody has seen.
    const mayBeActive = failure === 'unanswered';
    setFailure(undefined);
    // Takes the token as an argument, because the same code may be sent again with a fresh one.
    const send = (proof: string) => useSwitchAuthAppPreference.execute({ body: { authenticationCode, token: proof } });
    let result = await send(token);
    // For example, the first attempt gets no answer and the second is told that the set-up has
    // expired. Then a fresh token is fetched and the second code is sent once more with it. If no
    // token comes, the expired error stands and is dealt with below.
    if (mayBeActive && !result.ok && isSetUpExpired(result.error)) {
      // Nobody can start again with what is active: without its backup code they would have to prove who they are.
      const fresh = await useVerifyAuthorization.execute({ body: { reason: 'MFA_SWITCH_TO_AUTH_APP' } });
      if (fresh.ok) result = await send(fresh.data.token);
    }
    // Nothing leads back to a used code.
    if (result.ok) {
      // Kept before the success page opens. That page clears it again when it is left within the
      // same session.
      const { backupCode } = result.data;
      keepNewBackupCode({ code: backupCode, mode: 'enable' });
      return enable2FASuccessScreen.open({ backupCode }, { behaviour: 'replace-all' });
    }
    input.current?.reset();
    input.current?.shake();
    if (isWrongAnswer(result.error)) return setFailure('refused');
    // It may be active: only another activation brings a backup code then.
    if (isOutcomeUnknown(result.error)) return setFailure('unanswered');
    // This token is of no more use here, so the page closes before the error is handled.
    if (isSetUpExpired(result.error)) navigation?.close();
    result.error.handle();
  });
  return (
    <CodePage
      title={translate('TFA.enterCode.title')}
      description={translate('TFA.enterCode.description')}
      code={
        <CodeInput
          ref={input}
          sourceUI="authenticator-app-set-up"
          authenticationType="with-session"
          onCodeChange={(code, isValid) => isValid && !isLoading && activate(code)}
        />
      }
    >
      <RefusedCodeText isRefused={failure !== undefined}>
        {translate(failure === 'unanswered' ? 'TFA.enterCode.unanswered' : 'TFA.code.refused')}
      </RefusedCodeText>
      <CoreView height={40}>{isLoading && <Loader flex="unset" height={40} />}</CoreView>
    </CodePage>
  );
}
