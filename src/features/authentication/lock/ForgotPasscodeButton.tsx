import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { useIsMounted } from '@/core/util/hooks';
import { logInAgainByPassword } from './attempts';
import { openForgotPasscodeIntroFlyout } from './forgottenPasscode';
import { useResetPasscodeFlow } from './useResetPasscodeFlow';

const StrongText = (props: CoreTextProps) => <CoreText.ContentStrong {...props} />;

/** The way to a new passcode for who doesn't know theirs. It stands out once that is likely. */
export function ForgotPasscodeButton({ isSuggested }: { isSuggested: boolean }) {
  const translate = useTranslate();
  const isMounted = useIsMounted();
  const reset = useResetPasscodeFlow({
    // The service wants more than the session, which a locked app has too.
    async onWillStartReverification({ isRetry }) {
      if (isRetry) return { continue: true };
      const way = isMounted() ? await openForgotPasscodeIntroFlyout() : undefined;
      if (way === 'password') await logInAgainByPassword();
      return { continue: way === 'identity-check' };
    },
  });
  const onPress = () => {
    AmplitudeLogger.logEvent('passcode-forgot-passcode-button-pressed');
    // Above the lock, which may have asked.
    void reset.open({ reason: 'reset' }, { zIndex: 9 });
  };
  return isSuggested ? (
    <CoreButton.SecondarySmall text={translate('passcode.forgotten-passcode.action.set-new')} loading={reset.isLoading} onPress={onPress} />
  ) : (
    <CoreButton.TextMedium
      text={translate('passcode.forgotten-passcode.title')}
      TextComponent={StrongText}
      textColor="text1"
      loading={reset.isLoading}
      onPress={onPress}
    />
  );
}
