import { useRef, useState } from 'react';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreView } from '@/core/ui/CoreView';
import { Loader } from '@/core/ui/Loader';
import { isSetUpExpired, useSwitchAuthAppPreference } from '../twoFactorPreference';
import { enable2FASuccessScreen } from '../twoFactorSettingsScreens';
import { CodeInput, type CodeInputHandle } from './CodeInput';
import { CodePage } from './CodePage';
import { RefusedCodeText } from './RefusedCodeText';
import { isWrongAnswer } from './twoFactorQuestion';

/** Proves that the authenticator app has the key. */
export function Enable2FAEnterCodeContent({ token, navigation }: ScreenProps<{ token: string }>) {
  const translate = useTranslate();
  const input = useRef<CodeInputHandle>(null);
  const { execute, isLoading } = useSwitchAuthAppPreference();
  const [failure, setFailure] = useState<'refused' | 'unanswered'>();
  const activate = async (authenticationCode: string) => {
    setFailure(undefined);
    const result = await execute({ body: { authenticationCode, token } });
    // Nothing leads back to a used code.
    if (result.ok) return enable2FASuccessScreen.open({ backupCode: result.data.backupCode }, { behaviour: 'replace-all' });
    input.current?.reset();
    input.current?.shake();
    if (isWrongAnswer(result.error)) return setFailure('refused');
    // It may be active: only another activation brings a backup code then.
    if (isOutcomeUnknown(result.error)) return setFailure('unanswered');
    if (isSetUpExpired(result.error)) navigation?.close();
    result.error.handle();
  };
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
