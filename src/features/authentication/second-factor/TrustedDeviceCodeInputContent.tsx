import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { showToast } from '@/core/ui/components/showToast';
import { CoreButton, CoreButtonSmallText } from '@/core/ui/CoreButton';
import type { CoreTextProps } from '@/core/ui/CoreText';
import { dismissKeyboard } from '@/platform/keyboard';
import { useOnCustomerDeviceInfoEvent } from '../trustedDeviceEvents';
import { CodeInput } from './CodeInput';
import { CodePage } from './CodePage';
import { RefusedCodeText } from './RefusedCodeText';
import type { TwoFactorCodeScreenParams } from './twoFactorCodeScreens';
import { trustedDevicesListFlyout } from './twoFactorFlyouts';
import { startTwoFactorSelfieAuthenticationFlow } from './twoFactorSelfieScreens';
import { use2FACodeInput } from './use2FACodeInput';
import { useCloseWithQuestion } from './useCloseWithQuestion';

const CapitalText = (props: CoreTextProps) => <CoreButtonSmallText {...props} textTransform="uppercase" />;

export function TrustedDeviceCodeInputContent({ question, navigation }: ScreenProps<TwoFactorCodeScreenParams>) {
  const translate = useTranslate();
  useCloseWithQuestion(question, navigation?.close);
  const { input, isCodeFullyEntered, isSubmittingCode, isRefused, onCodeChange, submitCode } = use2FACodeInput(question);
  const [canStartSelfieCheck, setCanStartSelfieCheck] = useState(true);
  const { devices } = question.demand;
  const openDevices = trustedDevicesListFlyout.useOpen(() => ({ devices }));

  useOnCustomerDeviceInfoEvent(({ shouldCloseTwoFactorAuthSubmissionScreen }) => {
    if (!shouldCloseTwoFactorAuthSubmissionScreen) return;
    showToast(translate('TFA.trustedDevice.refused'));
    question.leave();
  });

  return (
    <CodePage
      title={translate('TFA.trustedDevice.enterCode.title')}
      description={translate('TFA.trustedDevice.enterCode.description')}
      code={
        <CodeInput
          ref={input}
          sourceUI="trusted-device-code-input"
          authenticationType={question.logInConfig ? 'without-session' : 'with-session'}
          onCodeChange={onCodeChange}
          onSubmit={submitCode}
        />
      }
      bottomActionsProps={{
        primaryButton: {
          text: translate('UIControls.continue'),
          faded: !isCodeFullyEntered,
          loading: isSubmittingCode,
          onPress: submitCode,
        },
        tertiaryButton: {
          text: translate(canStartSelfieCheck ? 'TFA.trustedDevice.verifyItsYou.caption' : 'TFA.trustedDevice.verifyItsYou.contactUs'),
          TextComponent: CapitalText,
          onPress() {
            dismissKeyboard();
            const onInitError = question.logInConfig && (() => setCanStartSelfieCheck(false));
            return startTwoFactorSelfieAuthenticationFlow(question, { onInitError });
          },
        },
      }}
    >
      <RefusedCodeText isRefused={isRefused}>{translate('TFA.trustedDevice.code.refused')}</RefusedCodeText>
      {devices.length > 0 && <CoreButton.LinkSmall text={translate('TFA.trustedDevice.list.open')} onPress={openDevices} />}
    </CodePage>
  );
}
