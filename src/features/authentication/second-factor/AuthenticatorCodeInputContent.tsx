/*
 * Shows the page on which a code from an authenticator app answers a two-factor question.
 * CodeInput reports what is typed to use2FACodeInput, which supplies the handlers and the state of
 * the attempt, and the page turns that state into a refusal text or a loader. The same question is
 * handed on to the backup code flyout.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreView } from '@/core/ui/CoreView';
import { Loader } from '@/core/ui/Loader';
import { dismissKeyboard } from '@/platform/keyboard';
import { CodeInput } from './CodeInput';
import { CodePage } from './CodePage';
import { RefusedCodeText } from './RefusedCodeText';
import type { TwoFactorCodeScreenParams } from './twoFactorCodeScreens';
import { twoFactorUseBackupCodeFlyout } from './twoFactorFlyouts';
import { use2FACodeInput } from './use2FACodeInput';
import { useCloseWithQuestion } from './useCloseWithQuestion';

export function AuthenticatorCodeInputScreenContent({ question, navigation }: ScreenProps<TwoFactorCodeScreenParams>) {
  const translate = useTranslate();
  useCloseWithQuestion(question, navigation?.close);
  // While a code is being sent, the loader takes the place of the link in a row of fixed height.
  // So nothing on the page jumps, and the backup code can't be opened in the middle of an attempt.
  const { input, isSubmittingCode, isRefused, onCodeChange, submitCode } = use2FACodeInput(question);
  return (
    <CodePage
      title={translate('TFA.enterCode.title')}
      description={translate('TFA.enterCode.description')}
      code={
        <CodeInput
          ref={input}
          sourceUI="authenticator-app-code-input"
          authenticationType={question.logInConfig ? 'without-session' : 'with-session'}
          onCodeChange={onCodeChange}
          onSubmit={submitCode}
        />
      }
    >
      <RefusedCodeText isRefused={isRefused}>{translate('TFA.code.refused')}</RefusedCodeText>
      <CoreView height={40} alignItems="center" justifyContent="center">
        {isSubmittingCode ? (
          <Loader flex="unset" />
        ) : (
          <CoreButton.LinkSmall
            text={translate('TFA.lostCodes.title')}
            onPress={() => {
              // The code field would otherwise keep its keyboard up while the flyout opens.
              dismissKeyboard();
              void twoFactorUseBackupCodeFlyout.open({ question });
            }}
          />
        )}
      </CoreView>
    </CodePage>
  );
}
