import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import { useColors } from '@/core/ui/theme';
import { PaymentMethodAvatar } from './PaymentMethodAvatar';
import { getFormattedPaymentMethodName } from './paymentMethodNames';

/** A connected bank account, in the middle of what is said about it. */
export function TrueLayerBankAccountInfo({ providerLogoUrl, name }: { providerLogoUrl: string | null; name: string }) {
  const { altBackground } = useColors();
  const translate = useTranslate();
  return (
    <CoreRow alignSelf="stretch" height={60} justifyContent="center" gap={10}>
      <PaymentMethodAvatar paymentMethodType="INSTANT_BANKING" logoUrl={providerLogoUrl} size={50} backgroundColor={altBackground} />
      <CoreText.ContentTitle plain monospacedDigits numberOfLines={1} ellipsizeMode="middle" flexShrink={1}>
        {getFormattedPaymentMethodName('INSTANT_BANKING', name, translate)}
      </CoreText.ContentTitle>
    </CoreRow>
  );
}
