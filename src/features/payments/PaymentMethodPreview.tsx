import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { ThemeOverride, useColors } from '@/core/ui/theme';
import type { CustomerPaymentMethod } from './customerPaymentMethods';
import { PaymentMethodAvatar } from './PaymentMethodAvatar';
import { PaymentMethodLogo } from './PaymentMethodDetails';
import { getFormattedPaymentMethodName, getPaymentMethodTypeName } from './paymentMethodNames';

type Props = {
  paymentMethod: Pick<CustomerPaymentMethod, 'type' | 'name' | 'expired' | 'expiryDate' | 'providerLogoUrl'>;
  width: number;
};

/** As the customer knows it: a card. */
export const PaymentMethodPreview = (props: Props) => (
  <ThemeOverride themeName="dark">
    <Card {...props} />
  </ThemeOverride>
);

function Card({ paymentMethod: { type, name, expired, expiryDate, providerLogoUrl }, width }: Props) {
  const t = useTranslate();
  const { brandBackground, invertedBackground, white } = useColors();
  const expiry = expired ? t('SavedPaymentMethods.expired') : expiryDate;
  return (
    <CoreView
      width={width}
      aspectRatio={1.7}
      padding={20}
      borderRadius={20}
      justifyContent="space-between"
      backgroundColor={brandBackground}
      opacity={expired ? 0.6 : 1}
      testID="payment-method-preview"
    >
      <CoreRow justifyContent="space-between">
        <CoreText.DescriptionRegular color={white} lineHeight="compact" flexShrink={1}>
          {type === 'BANK' || type === 'INSTANT_BANKING' ? t('payments.bank-account') : getPaymentMethodTypeName(type, t)}
        </CoreText.DescriptionRegular>
        {providerLogoUrl ? (
          <PaymentMethodAvatar paymentMethodType={type} logoUrl={providerLogoUrl} size={40} backgroundColor={invertedBackground} />
        ) : (
          <PaymentMethodLogo paymentMethodType={type} />
        )}
      </CoreRow>
      <CoreView gap={5}>
        <CoreText.ContentStrong plain monospacedDigits numberOfLines={1} adjustsFontSizeToFit lineHeight="compact" color={white}>
          {getFormattedPaymentMethodName(type, name, t)}
        </CoreText.ContentStrong>
        {expiry ? (
          <CoreText.DescriptionRegular plain lineHeight="compact" color={white}>
            {expiry}
          </CoreText.DescriptionRegular>
        ) : null}
      </CoreView>
    </CoreView>
  );
}
