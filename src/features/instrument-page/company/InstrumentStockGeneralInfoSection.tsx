/*
 * Previews the company profile within a page about an instrument: up to four lines of the
 * description or, without one, the first few rows of general information. Pressing the text at the
 * right of the title opens the full profile.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import type { Instrument } from '@/features/instruments/instrument';
import { InstrumentScreenSection } from '@/features/instruments/InstrumentScreenSection';
import { InstrumentScreenPaddingHorizontal, MaxItemsPerInstrumentScreenSection } from '@/features/instruments/instrumentSections';
import { useGetCompanyGeneralInfo } from '../companyDetails';
import { CompanyDetailsRowItem } from './CompanyDetailsRowItem';
import { companyProfileScreen } from './companyScreens';
import { extractShouldShowCompanyProfileSection } from './extractShouldShowCompanyProfileSection';

/** The beginning of what a company says of itself, or of what is known of it. */
export function InstrumentStockGeneralInfoSection({ instrument }: { instrument: Instrument }) {
  const translate = useTranslate();
  const { ticker } = instrument;
  // The hook runs on every render, and the check decides only whether it gets a query or null.
  const { data } = useGetCompanyGeneralInfo(extractShouldShowCompanyProfileSection(instrument) ? { query: { ticker } } : null);
  // Covers loading, failure and an empty answer alike, so the section appears only once it has
  // content. Past this line `data` is certainly set, which is why it is read without `?.` below.
  if (!data?.description && !data?.rows?.length) return null;
  // The description wins when both are there. The rows are cut to the shared maximum, and a
  // shorter list is shown whole.
  return (
    <InstrumentScreenSection
      sectionId="about"
      title={translate('instrument.company-details.section.title')}
      onRightTextPress={() => void companyProfileScreen.open({ ticker })}
    >
      {data.description ? (
        <CoreText.DescriptionLight plain color="text2" numberOfLines={4} marginHorizontal={InstrumentScreenPaddingHorizontal}>
          {data.description}
        </CoreText.DescriptionLight>
      ) : (
        <CoreView marginHorizontal={InstrumentScreenPaddingHorizontal}>
          {data.rows?.slice(0, MaxItemsPerInstrumentScreenSection).map((row) => (
            <CompanyDetailsRowItem key={row.title} row={row} variant="compact" />
          ))}
        </CoreView>
      )}
    </InstrumentScreenSection>
  );
}
