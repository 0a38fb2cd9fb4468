import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';

export const FeeFreeBadge = () => (
  <CoreText.Caption color="positive" textAlign="right" numberOfLines={1} adjustsFontSizeToFit maxWidth={60}>
    {useTranslate()('Deposit.fee.free')}
  </CoreText.Caption>
);

/** A tab on the card below it. */
export function RecommendedBadge() {
  return (
    <CoreView
      alignSelf="flex-end"
      marginRight={15}
      height={25}
      paddingHorizontal={10}
      justifyContent="center"
      borderTopLeftRadius={5}
      borderTopRightRadius={5}
      backgroundColor="positive"
    >
      <CoreText.Caption color="mainBackground" lineHeight="compact">
        {useTranslate()('SelectPaymentMethod.TRUELAYER.recommendedBadge')}
      </CoreText.Caption>
    </CoreView>
  );
}
