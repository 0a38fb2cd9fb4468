import type { ReactNode } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { AnyPaymentMethodType } from '@/core/schemas/paymentMethods';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { PressableCard, PressableCardTitle } from '@/core/ui/PressableCard';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { HorizontalSeparator } from '@/core/ui/separators';
import { Skeleton } from '@/core/ui/Skeleton';
import { useColors } from '@/core/ui/theme';
import { PaymentMethodAvatar } from './PaymentMethodAvatar';
import { getFormattedPaymentMethodName } from './paymentMethodNames';

type Props = {
  type: AnyPaymentMethodType;
  name: string;
  logoUrl?: string | null;
  highlight?: boolean;
  faded?: boolean;
  disabled?: boolean;
  bottomSeparator?: boolean;
  onPress: () => void;
  /** Under the name. */
  details?: ReactNode;
  /** At the row's end: a button of its own. */
  right?: ReactNode;
  testID?: string;
};

const AVATAR_SIZE = 50;

/** One payment method to choose among several; the chosen one has a tick on its mark. */
export function PaymentMethodRow({
  type,
  name,
  logoUrl,
  highlight = false,
  faded,
  disabled,
  bottomSeparator,
  onPress,
  details,
  right,
  testID,
}: Props) {
  const t = useTranslate();
  const { mainBackground, altBackground } = useColors();
  return (
    <>
      <PressableCard
        flexDirection="row"
        alignItems="center"
        gap={12}
        minHeight={72}
        paddingHorizontal={DefaultScrollViewPadding}
        paddingVertical={10}
        backgroundColor={highlight ? 'highlightBrand' : 'mainBackground'}
        hoverPressBaseColor={highlight ? undefined : 'hover'}
        disabled={disabled}
        onPress={onPress}
        testID={testID}
      >
        <CoreView opacity={faded ? 0.5 : 1}>
          <PaymentMethodAvatar
            paymentMethodType={type}
            logoUrl={logoUrl}
            size={AVATAR_SIZE}
            backgroundColor={highlight ? mainBackground : altBackground}
          />
          {highlight && (
            <Icon
              name="tick"
              size={16}
              color="mainBackground"
              containerSize={22}
              position="absolute"
              right={-4}
              bottom={-4}
              borderWidth={2}
              borderColor="highlightBrand"
              backgroundColor="brand"
            />
          )}
        </CoreView>
        <PressableCardTitle flex={1} role="radio" aria-checked={highlight} opacity={faded ? 0.5 : 1}>
          <CoreText.DescriptionRegular plain monospacedDigits numberOfLines={1} adjustsFontSizeToFit lineHeight="compact">
            {getFormattedPaymentMethodName(type, name, t)}
          </CoreText.DescriptionRegular>
          {details}
        </PressableCardTitle>
        {right}
      </PressableCard>
      {bottomSeparator && <HorizontalSeparator marginLeft={DefaultScrollViewPadding + AVATAR_SIZE + 12} />}
    </>
  );
}

export const PaymentMethodRowSkeleton = () => (
  <CoreRow gap={12} height={72} paddingHorizontal={DefaultScrollViewPadding}>
    <Skeleton.Bone width={AVATAR_SIZE} height={AVATAR_SIZE} borderRadius={15} />
    <Skeleton.Bone width={160} height={16} />
  </CoreRow>
);
