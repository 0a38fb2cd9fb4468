/*
 * Hands over the secret for an authenticator app, as text with a button to copy it and, in a wide
 * window, as a QR code too. The secret goes no further than this page, while the token travels on
 * to the page that asks for the first code. No request is made here, and Continue doesn't depend
 * on the key having been copied.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { useWindowDimensions } from '@/core/layout/windowMetrics';
import { copyToClipboard } from '@/core/ui/components/copyToClipboard';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { enable2FAEnterCodeScreen } from '../twoFactorSettingsScreens';
import { Scan2FASecretQRCode, SecretKey } from './SecretKey';

/** A phone can't scan itself. */
const LEAST_WIDTH_TO_SCAN = 690;

export function Enable2FAAuthenticatorKeyContent({ secret, token }: ScreenProps<{ secret: string; token: string }>) {
  const translate = useTranslate();
  // Comes from a hook, so the title, the description and the QR code switch together when the
  // window is resized. The limit itself counts as wide: 690 shows the QR code, 689 doesn't.
  const canBeScanned = useWindowDimensions().width >= LEAST_WIDTH_TO_SCAN;
  // Only the token is passed on, as the next page sends it together with a code and has no use for
  // the secret.
  const next = enable2FAEnterCodeScreen.useOpen({ token });
  // The event is logged without properties, so the key goes to the clipboard but not into the
  // analytics.
  const copy = () => {
    AmplitudeLogger.logEvent('2fa-setup-key-copied', {});
    copyToClipboard(secret);
  };
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, alignItems: 'center', paddingTop: 20, paddingHorizontal: 20 }}
      bottomActionsProps={{ primaryButton: { text: translate('UIControls.continue'), onPress: next } }}
    >
      <CoreText.Heading role="heading" lineHeight="compact" textAlign="center">
        {translate(canBeScanned ? 'TFA.yourKey.scan.title' : 'TFA.yourKey.title')}
      </CoreText.Heading>
      <CoreText.ContentLight lineHeight="compact" textAlign="center" color="text2" marginTop={5}>
        {translate(canBeScanned ? 'TFA.yourKey.scan.description' : 'TFA.yourKey.description')}
      </CoreText.ContentLight>
      <CoreView flexGrow={1} width="100%" alignItems="center" justifyContent="center" gap={20} marginTop={20}>
        {canBeScanned && <Scan2FASecretQRCode secret={secret} />}
        <SecretKey secret={secret} />
        <CoreButton.SecondarySmall hug icon="copy" text={translate('TFA.yourKey.copy')} onPress={copy} />
      </CoreView>
    </CoreScrollView>
  );
}
