/*
 * Shows the customer's email on one line as the title, in size 15 instead of 17 beyond 30
 * characters; an unknown email gives an empty title.
 */
import { CoreText } from '@/core/ui/CoreText';
import { MostFontScaleInBars } from '@/core/ui/fontScale';
import { useCustomerEmail } from '@/store/customer/customer';

export function MoreScreenHeaderTitle() {
  const email = useCustomerEmail() ?? '';
  return (
    <CoreText.Master
      plain
      minWidth="100%"
      paddingHorizontal={2}
      numberOfLines={1}
      textAlign="center"
      fontSize={email.length > 30 ? 15 : 17}
      maxFontSizeMultiplier={MostFontScaleInBars}
      weight={500}
      testID="navigation-header-title"
    >
      {email}
    </CoreText.Master>
  );
}
