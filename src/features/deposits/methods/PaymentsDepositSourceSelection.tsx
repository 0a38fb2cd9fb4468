/*
 * Shows the deposit's payment method as a logo and a name, with a button for changing it. The
 * optional name and image describe a saved method; without them both the logo and the text come
 * from the method's type.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { DepositMethodType } from '@/core/schemas/depositMethods';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreImage } from '@/core/ui/CoreImage';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import type { PressAction } from '@/core/ui/pressAction';
import { HorizontalSeparator } from '@/core/ui/separators';
import { PaymentMethodLogo } from '@/features/payments/PaymentMethodDetails';
import { getFormattedPaymentMethodName, getPaymentMethodTypeName } from '@/features/payments/paymentMethodNames';

type Props = {
  style?: StyleProp<ViewStyle>;
  paymentMethodType: DepositMethodType;
  /**
   * Also decides the test id around the logo: with a name it is "deposit-method-saved-" and that
   * name, without one "deposit-method-type-" and the type.
   */
  paymentMethodName?: string;
  /**
   * Used only together with a name; an image alone still gives the type's logo.
   */
  paymentMethodImageUrl?: string | null;
  /**
   * Affects the change button only; the method stays on display meanwhile.
   */
  isLoading?: boolean;
  onChangePress: PressAction;
  noBottomSeparator?: boolean;
};

/** What the deposit is paid with, and the way to another method. */
export function PaymentsDepositSourceSelection({
  style,
  paymentMethodType: type,
  paymentMethodName: name,
  paymentMethodImageUrl,
  isLoading,
  onChangePress,
  noBottomSeparator,
}: Props) {
  const t = useTranslate();
  // Serves twice: in place of an image, and as the fallback handed to the image component.
  const Logo = () => <PaymentMethodLogo paymentMethodType={type} />;
  // A bank account is shown by the name of its type even when it has a name of its own; other
  // named methods show their formatted name.
  return (
    <CoreView style={style}>
      <CoreText.Caption>{t('SelectPaymentMethod.deposit')}</CoreText.Caption>
      <CoreRow gap={12} marginTop={5} marginBottom={15} testID="deposit-source">
        <CoreView width={50} alignItems="center" testID={name ? `deposit-method-saved-${name}` : `deposit-method-type-${type}`}>
          {paymentMethodImageUrl && name ? (
            <CoreImage source={paymentMethodImageUrl} width={32} height={32} resizeMode="contain" Fallback={Logo} />
          ) : (
            <Logo />
          )}
        </CoreView>
        <CoreText.DescriptionRegular
          plain
          flex={1}
          numberOfLines={1}
          adjustsFontSizeToFit
          monospacedDigits
          lineHeight="compact"
          testID="deposit-method-name"
        >
          {name && type !== 'BANK' ? getFormattedPaymentMethodName(type, name, t) : getPaymentMethodTypeName(type, t)}
        </CoreText.DescriptionRegular>
        <CoreButton.SecondaryTiny
          text={t('UIControls.change')}
          loading={isLoading}
          onPress={onChangePress}
          testID="deposit-method-change-button"
        />
      </CoreRow>
      {!noBottomSeparator && <HorizontalSeparator />}
    </CoreView>
  );
}
