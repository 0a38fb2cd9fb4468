import { useTranslate } from '@/core/l10n/useTranslate';
import type { AnyPaymentMethodType } from '@/core/schemas/paymentMethods';
import { CoreImage } from '@/core/ui/CoreImage';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { PaymentMethodMark, getIsBrandMark } from './methods/PaymentMethodMark';
import { getFormattedPaymentMethodName } from './paymentMethodNames';

type Size = { width: number; height: number };
type Place = 'row' | 'button';
const brandSizes: Record<Place, Size> = { row: { width: 48, height: 32 }, button: { width: 75, height: 50 } };

/** Brands have the shape of a card, the others that of an icon. */
export const getPaymentMethodLogoSize = (type: AnyPaymentMethodType, place: Place = 'row'): Size =>
  getIsBrandMark(type) ? brandSizes[place] : { width: 32, height: 32 };

export const PaymentMethodLogo = ({ paymentMethodType, place }: { paymentMethodType: AnyPaymentMethodType; place?: Place }) => (
  <PaymentMethodMark type={paymentMethodType} {...getPaymentMethodLogoSize(paymentMethodType, place)} />
);

/** In the title of a debit card. */
export const CardBrandLogo = ({ paymentMethodType, width = 42 }: { paymentMethodType: AnyPaymentMethodType; width?: number }) => (
  <PaymentMethodMark type={paymentMethodType} width={width} height={(width * 2) / 3} />
);

type DetailsProps = {
  paymentMethodType: AnyPaymentMethodType;
  paymentMethodName: string;
  paymentMethodProviderLogoUrl?: string | null;
  paymentMethodExpired?: boolean;
  faded?: boolean;
  noLogo?: boolean;
};

/** A payment method in one line. */
export function PaymentMethodDetails({
  paymentMethodType,
  paymentMethodName,
  paymentMethodProviderLogoUrl: logoUrl,
  paymentMethodExpired,
  faded,
  noLogo,
}: DetailsProps) {
  const translate = useTranslate();
  const Logo = () => <PaymentMethodLogo paymentMethodType={paymentMethodType} />;
  const name = getFormattedPaymentMethodName(paymentMethodType, paymentMethodName, translate);
  // Of a card's or an account's number nothing is cut, and it stays on one line.
  const isNumber = name.startsWith('•') || !name.includes(' ');
  const fit = isNumber ? ({ adjustsFontSizeToFit: true } as const) : ({ ellipsizeMode: 'middle' } as const);
  return (
    <CoreRow minHeight={60} gap={12} opacity={faded ? 0.5 : 1}>
      {!noLogo && (
        <CoreView width={48} alignItems="center">
          {logoUrl ? <CoreImage source={logoUrl} width={32} height={32} resizeMode="contain" Fallback={Logo} /> : <Logo />}
        </CoreView>
      )}
      <CoreView flex={1} gap={2} alignItems="flex-start">
        <CoreText.DescriptionRegular plain monospacedDigits numberOfLines={1} lineHeight="compact" {...fit}>
          {name}
        </CoreText.DescriptionRegular>
        {paymentMethodExpired && (
          <CoreView backgroundColor="warning" borderRadius={10} paddingHorizontal={8}>
            <CoreText.Caption color="mainBackground">{translate('SavedPaymentMethods.expired')}</CoreText.Caption>
          </CoreView>
        )}
      </CoreView>
    </CoreRow>
  );
}

type TileProps = {
  type: AnyPaymentMethodType;
  name: string;
  logoUrl?: string | null;
  expired?: boolean;
  selected?: boolean;
  onPress: () => void;
};

/** One of several saved methods to choose from. */
export function DepositMethodTile({ type, name, logoUrl, expired, selected, onPress }: TileProps) {
  return (
    <CoreView
      role="radio"
      aria-checked={selected}
      borderWidth={1}
      borderRadius={10}
      paddingHorizontal={12}
      borderColor={selected ? 'brand' : 'stroke'}
      backgroundColor={selected ? 'highlightBrand' : 'mainBackground'}
      disabled={selected || expired}
      onPress={onPress}
    >
      <PaymentMethodDetails
        paymentMethodType={type}
        paymentMethodName={name}
        paymentMethodProviderLogoUrl={logoUrl}
        paymentMethodExpired={expired}
        faded={expired}
      />
    </CoreView>
  );
}
