import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { SecuritySecurityLockImage } from '@/core/ui/images/securityImages';
import { isSetUpExpired, useGetAuthAppSecret } from '../twoFactorPreference';
import { enable2FAAuthenticatorKeyScreen } from '../twoFactorSettingsScreens';

export function Enable2FAIntroContent({ token, navigation }: ScreenProps<{ token?: string }>) {
  const translate = useTranslate();
  const { execute, isLoading } = useGetAuthAppSecret();
  const getKey = async () => {
    if (!token) return;
    const result = await execute({ body: { token } });
    if (result.ok) return void (await enable2FAAuthenticatorKeyScreen.open({ secret: result.data.secret, token }));
    if (isSetUpExpired(result.error)) navigation?.close();
    result.error.handle();
  };
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }}
      bottomActionsProps={{
        primaryButton: { text: translate('UIControls.continue'), loading: isLoading, disabled: isLoading, onPress: getKey },
      }}
    >
      <PresentationView
        ImageComponent={SecuritySecurityLockImage}
        title={translate('TFA.download.title')}
        subtitle={translate('TFA.download.description.android')}
      />
    </CoreScrollView>
  );
}
