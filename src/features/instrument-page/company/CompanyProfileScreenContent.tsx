/*
 * Shows a company's profile: names and avatar at the top, then its general facts as rows and its
 * description. The names come from the instrument store and the rest from a request, so each part
 * appears once its own source has something.
 */
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useGetCompanyGeneralInfo } from '../companyDetails';
import { CompanyDetailsRowItem } from './CompanyDetailsRowItem';
import { extractShouldShowCompanyProfileSection } from './extractShouldShowCompanyProfileSection';

export function CompanyProfileScreenContent({ ticker }: { ticker: string }) {
  // It may be missing, which the optional chaining below allows for: the names are blank then,
  // while the avatar still gets the ticker.
  const instrument = useInstrument(ticker);
  // A hook can't be called conditionally, so the condition sits in its argument, which is null for
  // an instrument that should have no profile section.
  const { data } = useGetCompanyGeneralInfo(extractShouldShowCompanyProfileSection(instrument) ? { query: { ticker } } : null);
  // Loading and failure have no view of their own here: without `data` only the head is drawn.
  return (
    <CoreScrollView>
      <CoreView
        flexDirection="row"
        alignItems="flex-start"
        justifyContent="space-between"
        gap={10}
        paddingHorizontal={20}
        paddingTop={15}
        paddingBottom={25}
      >
        <CoreView flex={1} gap={7}>
          <CoreText.FinePrintStrong plain lineHeight="compact">
            {instrument?.shortName}
          </CoreText.FinePrintStrong>
          <CoreText.Heading plain lineHeight="compact">
            {instrument?.fullName}
          </CoreText.Heading>
        </CoreView>
        <InstrumentAvatar ticker={ticker} size={60} />
      </CoreView>
      <CoreView paddingHorizontal={20}>
        {data?.rows?.map((row) => (
          <CompanyDetailsRowItem key={row.title} row={row} variant="compact" />
        ))}
      </CoreView>
      {data?.description && (
        <CoreText.DescriptionLight plain selectable color="text2" paddingHorizontal={20} marginTop={20}>
          {data.description}
        </CoreText.DescriptionLight>
      )}
    </CoreScrollView>
  );
}
