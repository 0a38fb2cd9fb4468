import { type ReactNode, useId } from 'react';
import Svg, { Circle, Defs, G, Path, RadialGradient, Rect, Stop, Text } from 'react-native-svg';
import type { AnyPaymentMethodType } from '@/core/schemas/paymentMethods';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import type { ColorName } from '@/core/ui/palettes';
import { useTheme } from '@/core/ui/theme';

// Drawn simply, so that each is known at a glance; brands have the shape of a card, 3 to 2.

const Word = ({
  children,
  fill,
  size = 24,
  x = 45,
  italic,
}: {
  children: string;
  fill: string;
  size?: number;
  x?: number;
  italic?: boolean;
}) => (
  <Text
    x={x}
    y={30 + size * 0.35}
    fill={fill}
    fontSize={size}
    fontWeight="700"
    fontStyle={italic ? 'italic' : 'normal'}
    fontFamily="ZelvioSans600, sans-serif"
    textAnchor="middle"
  >
    {children}
  </Text>
);

const Discs = ({ left, right, middle }: { left: string; right: string; middle: string }) => (
  <G>
    <Circle cx={34} cy={30} r={18} fill={left} />
    <Circle cx={56} cy={30} r={18} fill={right} />
    <Path d="M45 15.8a18 18 0 0 1 0 28.4a18 18 0 0 1 0-28.4Z" fill={middle} />
  </G>
);

function CartesBancaires() {
  const id = useId();
  return (
    <G>
      <Defs>
        <RadialGradient id={id} cx="20%" cy="20%" r="100%">
          <Stop offset="0" stopColor="#00A26C" />
          <Stop offset="1" stopColor="#0B4EA2" />
        </RadialGradient>
      </Defs>
      <Rect width={90} height={60} rx={8} fill={`url(#${id})`} />
      <Word fill="#FFFFFF">CB</Word>
    </G>
  );
}

/** `text` is the colour of letters that follow the theme. */
const brandMarks: Partial<Record<AnyPaymentMethodType, (text: string, isOnLight: boolean) => ReactNode>> = {
  VISA: (text, isOnLight) => (
    <Word italic size={30} fill={isOnLight ? '#1A1F71' : text}>
      VISA
    </Word>
  ),
  MC: () => <Discs left="#EB001B" right="#F79E1B" middle="#FF5F00" />,
  MAESTRO: () => <Discs left="#EB001B" right="#00A2E5" middle="#7375CF" />,
  CARTES_BANCAIRES: () => <CartesBancaires />,
  APPLE_PAY: (text) => (
    <G>
      <Circle cx={18} cy={31} r={9} fill={text} />
      <Path d="M18 20c0-4 3-7 6-7 0 4-3 7-6 7Z" fill={text} />
      <Word x={58} fill={text}>
        Pay
      </Word>
    </G>
  ),
  GOOGLE_PAY: (text) => (
    <G>
      <Path d="M27 30a9 9 0 1 1-3-6.7" stroke="#4285F4" strokeWidth={4} fill="none" />
      <Path d="M18 30h9" stroke="#34A853" strokeWidth={4} />
      <Word x={58} fill={text}>
        Pay
      </Word>
    </G>
  ),
  BLIK: (text) => (
    <G>
      <Circle cx={28} cy={18} r={5} fill="#E52F08" />
      <Word size={26} fill={text}>
        blik
      </Word>
    </G>
  ),
  DIRECT_EBANKING: () => (
    <G>
      <Rect width={90} height={60} rx={8} fill="#FFB3C7" />
      <Word size={20} fill="#17120F">
        Klarna.
      </Word>
    </G>
  ),
  ONLINE_BANKING_PL: () => (
    <Word size={30} fill="#D13239">
      P24
    </Word>
  ),
  GIROPAY: () => (
    <G>
      <Rect width={90} height={60} rx={8} fill="#000268" />
      <Word size={20} fill="#FFFFFF">
        giropay
      </Word>
    </G>
  ),
  IDEAL: (text) => (
    <G>
      <Path d="M14 12h34a18 18 0 0 1 0 36H14Z" fill="#CC0066" />
      <Circle cx={23} cy={22} r={5} fill={text} />
      <Rect x={18} y={29} width={10} height={14} fill={text} />
    </G>
  ),
};

/** `accent` is a small sign at its corner: a bolt for what is paid at once. */
const genericMarks: Partial<Record<AnyPaymentMethodType, { icon: string; accent?: { icon: string; color: ColorName } }>> = {
  NEW_CARD: { icon: 'card' },
  BANK: { icon: 'bank' },
  INSTANT_BANKING: { icon: 'bank', accent: { icon: 'lightning', color: 'positive' } },
  ACCOUNT_CASH: { icon: 'wallet', accent: { icon: '16-plus', color: 'brand' } },
  MOVE_FUNDS: { icon: 'wallet' },
};

export const getIsBrandMark = (type: AnyPaymentMethodType): boolean => type in brandMarks;

/** The mark of a kind of payment method, as large as fits into the box. */
export function PaymentMethodMark({ type, width, height }: { type: AnyPaymentMethodType; width: number; height: number }) {
  const { contentType, colors } = useTheme();
  const drawBrand = brandMarks[type];
  if (drawBrand) {
    return (
      <Svg width={width} height={height} viewBox="0 0 90 60" aria-hidden>
        {drawBrand(colors.text1, contentType === 'dark')}
      </Svg>
    );
  }
  const { icon, accent } = genericMarks[type] ?? genericMarks.BANK!;
  const size = Math.min(width, height);
  return (
    <CoreView width={width} height={height} alignItems="center" justifyContent="center" aria-hidden>
      <Icon name={icon} size={size * 0.8} color="icon" />
      {accent && (
        <CoreView position="absolute" right={(width - size) / 2} bottom={(height - size) / 2}>
          <Icon name={accent.icon} size={size * 0.4} color={accent.color} />
        </CoreView>
      )}
    </CoreView>
  );
}
