/*
 * Starts the set-up of an authenticator app: Continue trades the token for a secret and opens the
 * key page with both. If the set-up has expired, the page closes before the error is handled;
 * after other errors it stays open for another try.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { SecuritySecurityLockImage } from '@/core/ui/images/securityImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';
import { useIsMounted } from '@/core/util/hooks';
import { isSetUpExpired, useGetAuthAppSecret } from '../twoFactorPreference';
import { enable2FAAuthenticatorKeyScreen } from '../twoFactorSettingsScreens';

export function Enable2FAIntroContent({ token, navigation }: ScreenProps<{ token?: string }>) {
  const translate = useTranslate();
  const { execute, isLoading } = useGetAuthAppSecret();
  const isMounted = useIsMounted();
  const getKey = async () => {
    if (!token) return;
    const result = await execute({ body: { token } });
    // The customer may have left during the request. A late answer then opens no key page and
    // shows no error.
    if (!isMounted()) return;
    // The token goes along because the code page needs it to activate the app.
    if (result.ok) return void (await enable2FAAuthenticatorKeyScreen.open({ secret: result.data.secret, token }));
    if (isSetUpExpired(result.error)) navigation?.close();
    result.error.handle();
  };
  return (
    <PresentationPage
      ImageComponent={SecuritySecurityLockImage}
      title={translate('TFA.download.title')}
      subtitle={translate('TFA.download.description.android')}
      primaryButton={{ text: translate('UIControls.continue'), loading: isLoading, disabled: isLoading, onPress: getKey }}
    />
  );
}
