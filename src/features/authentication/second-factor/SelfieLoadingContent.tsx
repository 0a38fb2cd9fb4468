import { useEffect, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { LoadingImage } from '@/core/ui/images/outcomeImages';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { useEventCallback } from '@/core/util/hooks';
import { submitSelfieCheck } from './selfieSteps';
import { type SelfieLoadingParams, twoFactorSelfieAuthenticationPendingVerificationScreen } from './twoFactorSelfieScreens';
import { useCloseWithQuestion } from './useCloseWithQuestion';

export function SelfieLoadingContent({ question, selfieCheckReference, navigation }: ScreenProps<SelfieLoadingParams>) {
  const translate = useTranslate();
  useCloseWithQuestion(question, navigation?.close);
  const [hasFailed, setHasFailed] = useState(false);
  const submit = useEventCallback(async () => {
    setHasFailed(false);
    const result = await submitSelfieCheck(question, selfieCheckReference);
    if (result.ok && !result.data) {
      return void twoFactorSelfieAuthenticationPendingVerificationScreen.open({}, { behaviour: 'replace-all' });
    }
    if (!result.ok) result.error.handle();
    // Its end closes this screen.
    const isOver = result.ok && ['passed', 'left'].includes(await question.answer('identity'));
    if (!isOver) setHasFailed(true);
  });
  useEffect(() => void submit(), [submit]);
  return (
    <CoreScrollView contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }}>
      {hasFailed ? (
        <Retry flex="unset" message={translate('identity-check.not-submitted')} onRetry={submit} />
      ) : (
        <>
          <PresentationView ImageComponent={LoadingImage} title={translate('identity-check.submitting')} />
          <Loader flex="unset" height={60} />
        </>
      )}
    </CoreScrollView>
  );
}
