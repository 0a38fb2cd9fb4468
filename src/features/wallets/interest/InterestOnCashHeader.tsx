/*
 * Supplies the centred white title and the branded background for the interest on cash header, as
 * two separate components that share no state.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { ScreenHeaderDefaultTitleText } from '@/core/layout/ScreenHeader';
import { BrandHeaderBackground } from '@/core/ui/components/BrandHeaderBackground';

export const InterestOnCashHeaderTitle = () => (
  <ScreenHeaderDefaultTitleText textAlign="center" color="white">
    {useTranslate()('label.interest-on-cash')}
  </ScreenHeaderDefaultTitleText>
);

export const InterestOnCashHeaderBackground = () => <BrandHeaderBackground debugID="interest-on-cash-new-screen" />;
