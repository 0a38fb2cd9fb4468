import QRCode from 'react-native-qrcode-svg';
import { useSecureScreen } from '@/core/ui/components/secureScreen';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useIsTextLarge } from '@/core/ui/fontScale';
import { getCustomerEmail } from '@/store/customer/customer';

/** In groups that can be read off and typed. */
export function SecretKey({ secret }: { secret: string }) {
  const isTextLarge = useIsTextLarge();
  const groups = secret.match(/.{1,4}/g) ?? [];
  useSecureScreen({ isSecureScreenEnabled: groups.length > 0 });
  if (groups.length === 0) return null;
  return (
    <CoreView
      flexDirection="row"
      flexWrap="wrap"
      width="100%"
      maxWidth={350}
      rowGap={12}
      paddingVertical={20}
      paddingHorizontal={10}
      borderRadius={20}
      backgroundColor="highlightBrand"
    >
      {groups.map((group, index) => (
        <CoreView key={index} width={isTextLarge ? '50%' : '25%'} alignItems="center">
          <CoreText.Subheading plain lineHeight="compact" color="brand" monospacedDigits>
            {group}
          </CoreText.Subheading>
        </CoreView>
      ))}
    </CoreView>
  );
}

/** What authenticator apps read. Some of them know no encoded "@". */
export const buildOtpauthUri = (email: string, secret: string): string =>
  `otpauth://totp/${encodeURIComponent(email).replaceAll('%40', '@')}?secret=${encodeURIComponent(secret)}&issuer=Zelvio`;

export function Scan2FASecretQRCode({ secret }: { secret: string }) {
  return (
    // Cameras want it dark on white, in every theme.
    <CoreView padding={12} borderWidth={1} borderColor="stroke" borderRadius={20} backgroundColor="white">
      <QRCode value={buildOtpauthUri(getCustomerEmail() ?? '', secret)} size={240} backgroundColor="white" />
    </CoreView>
  );
}
