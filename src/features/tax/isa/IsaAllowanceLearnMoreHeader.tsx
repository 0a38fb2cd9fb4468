import { useTranslate } from '@/core/l10n/useTranslate';
import { ScreenHeaderDefaultTitleText } from '@/core/layout/ScreenHeader';
import { BrandHeaderBackground } from '@/core/ui/components/BrandHeaderBackground';
import { getToday } from '@/core/util/calendarDate';
import { getUkTaxYear } from '@/core/util/ukTaxYear';

export const IsaTaxYearAllowanceLearnMoreScreenTitle = () => (
  <ScreenHeaderDefaultTitleText textAlign="center" color="white">
    {useTranslate()('isa.tax-year', { taxYear: getUkTaxYear(getToday()) })}
  </ScreenHeaderDefaultTitleText>
);

export const HeaderBackground = () => <BrandHeaderBackground debugID="isa-tax-year-allowance-learn-more-screen" />;
