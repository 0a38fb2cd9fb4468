import type { AnyPaymentMethodType } from '@/core/schemas/paymentMethods';
import { AvatarBorderRadius } from '@/core/ui/Avatar';
import { CoreImage } from '@/core/ui/CoreImage';
import { CoreView } from '@/core/ui/CoreView';
import type { ColorCode } from '@/core/ui/palettes';
import { PaymentMethodMark } from './methods/PaymentMethodMark';

type Props = {
  paymentMethodType: AnyPaymentMethodType;
  /** Of the customer's bank, where it is known. */
  logoUrl?: string | null;
  size: number;
  backgroundColor?: ColorCode;
};

/** A payment method in a square: its bank's logo, or the mark of its kind. */
export function PaymentMethodAvatar({ paymentMethodType, logoUrl, size, backgroundColor }: Props) {
  const radius = AvatarBorderRadius(false, size);
  const inner = size - radius;
  const Mark = () => <PaymentMethodMark type={paymentMethodType} width={inner} height={inner} />;
  return (
    <CoreView
      width={size}
      height={size}
      borderRadius={radius}
      backgroundColor={backgroundColor ?? 'mainBackground'}
      alignItems="center"
      justifyContent="center"
      overflow="hidden"
      flexShrink={0}
    >
      {logoUrl ? <CoreImage source={logoUrl} width={inner} height={inner} resizeMode="contain" Fallback={Mark} /> : <Mark />}
    </CoreView>
  );
}
