import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { BackupCodeForm } from './BackupCodeForm';
import { RefusedCodeText } from './RefusedCodeText';
import type { TwoFactorQuestion } from './twoFactorQuestion';
import { startTwoFactorSelfieAuthenticationFlow } from './twoFactorSelfieScreens';
import { useCloseWithQuestion } from './useCloseWithQuestion';

export function TwoFactorAuthenticationUseBackupCodeFlyoutContent({
  question,
  close,
}: FlyoutContentProps<{ question: TwoFactorQuestion }>) {
  const translate = useTranslate();
  useCloseWithQuestion(question, close);
  const insets = useContainerSafeAreaInsets();
  const state = question.useState();
  const [isRefused, setIsRefused] = useState(false);
  const [hasSelfieFailed, setHasSelfieFailed] = useState(false);
  return (
    <CoreView paddingHorizontal={20} paddingTop={10} paddingBottom={getFooterBottomOffset(insets)}>
      <CoreText.Heading role="heading" lineHeight="compact" textAlign="center">
        {translate('TFA.enterBackupCode')}
      </CoreText.Heading>
      <CoreText.ContentLight lineHeight="compact" textAlign="center" color="text2" marginTop={5} marginBottom={20}>
        {translate('TFA.lostCodes.description')}
      </CoreText.ContentLight>
      <BackupCodeForm
        isLoading={state === 'checking'}
        isRefused={isRefused}
        onSubmit={async (backupCode) => {
          setIsRefused(false);
          setIsRefused((await question.answer({ backupCode })) === 'refused');
        }}
      />
      {isRefused && <RefusedCodeText isRefused>{translate('TFA.backupCode.refused')}</RefusedCodeText>}
      {question.demand.isSelfieVerificationAllowed ? (
        <CoreButton.LinkSmall
          alignSelf="center"
          marginTop={10}
          text={translate(hasSelfieFailed ? 'TFA.lostBackupCode.caption' : 'TFA.lostBackupCode.verify')}
          onPress={() =>
            startTwoFactorSelfieAuthenticationFlow(question, { onInitError: question.logInConfig && (() => setHasSelfieFailed(true)) })
          }
        />
      ) : (
        <CoreText.DescriptionRegular lineHeight="compact" textAlign="center" marginTop={15}>
          {translate('TFA.lostBackupCode.contactUs.v2')}
        </CoreText.DescriptionRegular>
      )}
    </CoreView>
  );
}
