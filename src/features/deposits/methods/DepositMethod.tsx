/*
 * Draws the pill that shows the deposit's payment method and currency. The avatar and the short
 * name both come from the chosen method, and a press is handed to the caller.
 */
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import type { PressAction } from '@/core/ui/pressAction';
import { useColors } from '@/core/ui/theme';
import { type DepositMethodChoice, getDepositMethodType, useDepositMethodNameFormatter } from '@/features/payments/depositMethodChoice';
import { PaymentMethodAvatar } from '@/features/payments/PaymentMethodAvatar';

/**
 * The handler may be undefined but can't be left out, so each caller has to decide whether the
 * method can be changed.
 */
type Props = { depositMethod: DepositMethodChoice; currency: string; onChangeDepositMethodPress: PressAction | undefined };

/** What the deposit is paid with; a press changes it. */
export function DepositMethod({ depositMethod, currency, onChangeDepositMethodPress }: Props) {
  const { transparent } = useColors();
  const formatName = useDepositMethodNameFormatter('short');
  // Only a saved method can bring a provider logo; a new one relies on its type. The name may
  // shrink and is cut to one line while the currency never shrinks, so a long name can't push "•
  // EUR" out of the pill. The currency text starts with a non-breaking space, which isn't
  // collapsed at the start of a text as a plain one can be.
  return (
    <CoreRow
      gap={6}
      height={40}
      maxWidth="100%"
      paddingLeft={8}
      paddingRight={15}
      borderRadius={20}
      borderWidth={1}
      borderColor="stroke"
      onPress={onChangeDepositMethodPress}
      testID="deposit-method"
    >
      <PaymentMethodAvatar
        paymentMethodType={getDepositMethodType(depositMethod)}
        logoUrl={depositMethod.type === 'saved' ? depositMethod.method.providerLogoUrl : undefined}
        size={30}
        backgroundColor={transparent}
      />
      <CoreRow flexShrink={1}>
        <CoreText.DescriptionRegular plain monospacedDigits numberOfLines={1} lineHeight="compact" flexShrink={1}>
          {formatName(depositMethod)}
        </CoreText.DescriptionRegular>
        <CoreText.DescriptionRegular
          numberOfLines={1}
          lineHeight="compact"
          flexShrink={0}
        >{`\u00a0• ${currency}`}</CoreText.DescriptionRegular>
      </CoreRow>
      <Icon name="direction-direction-down-thickness-default" size={14} color="altIcon" />
    </CoreRow>
  );
}
