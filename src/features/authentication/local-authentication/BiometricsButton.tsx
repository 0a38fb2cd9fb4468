import { useTranslate } from '@/core/l10n/useTranslate';
import { Icon } from '@/core/ui/Icon';
import { LocalAuthentication } from '../localAuthentication';
import type { AuthenticationReason, AuthenticationToken } from '../localAuthenticationEndpoints';

type Props = { reason: AuthenticationReason; onDidComplete: (token: AuthenticationToken) => void };

/** The way back from the password to fingerprint or face. */
export function BiometricsButton({ reason, onDidComplete }: Props) {
  const translate = useTranslate();
  const type = LocalAuthentication.supportedBiometricsType;
  if (!type) return null;
  const onPress = async () => {
    const result = await LocalAuthentication.authenticateWithBiometrics({ reason, enableErrorPrompts: true });
    if (result.ok) onDidComplete(result.data);
  };
  return (
    <Icon
      aria-label={translate('passcode.biometrics.any.action')}
      name={type === 'FACE_ID' ? 'biometrics-property-1-face-id-small' : 'biometrics-property-1-touch-id-small'}
      size={26}
      color="brand"
      testID="from-input-icon"
      onPress={onPress}
    />
  );
}
