import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { useColors } from '@/core/ui/theme';
import type { Instrument } from '@/features/instruments/instrument';
import { InstrumentScreenSection } from '@/features/instruments/InstrumentScreenSection';
import { InstrumentScreenPaddingHorizontal } from '@/features/instruments/instrumentSections';
import { useGetCompanyGeneralInfo } from '../companyDetails';
import { companyProfileScreen } from './companyScreens';
import { extractShouldShowCompanyProfileSection } from './extractShouldShowCompanyProfileSection';

/** The beginning of what a company says of itself. */
export function InstrumentStockGeneralInfoSection({ instrument }: { instrument: Instrument }) {
  const translate = useTranslate();
  const { text2 } = useColors();
  const { ticker } = instrument;
  const { data } = useGetCompanyGeneralInfo(extractShouldShowCompanyProfileSection(instrument) ? { query: { ticker } } : null);
  if (!data?.description) return null;
  return (
    <InstrumentScreenSection
      sectionId="about"
      title={translate('instrument.company-details.section.title')}
      onRightTextPress={() => void companyProfileScreen.open({ ticker })}
    >
      <CoreText.DescriptionLight plain color={text2} numberOfLines={4} marginHorizontal={InstrumentScreenPaddingHorizontal}>
        {data.description}
      </CoreText.DescriptionLight>
    </InstrumentScreenSection>
  );
}
