/*
 * Offers ways onward from an instrument as cards in a row that scrolls sideways: its key
 * financials, and earning interest by lending its shares. The financials card needs at least one
 * loaded entry, and the lending card needs a stock and an eligible account. Placeholder cards
 * stand in while the first data loads, and the section disappears if neither card applies.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { FinancialsImage } from '@/core/ui/images/investingImages';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Skeleton } from '@/core/ui/Skeleton';
import type { Instrument } from '@/features/instruments/instrument';
import { InstrumentExploreFurtherItem, InstrumentExploreFurtherItemDimensions } from '@/features/instruments/InstrumentExploreFurtherItem';
import { InstrumentScreenSection } from '@/features/instruments/InstrumentScreenSection';
import { InstrumentExploreFurtherEarnInterestItem } from '@/features/share-lending/InstrumentExploreFurtherEarnInterestItem';
import { useIsAccountEligibleForShareLending } from '@/features/share-lending/shareLendingStatus';
import { useGetCompanyFinancials } from '../companyDetails';
import { instrumentFinancialsScreen } from './companyScreens';

/**
 * Shared by the real list and its skeleton, so that the cards keep their places when one replaces
 * the other. `as const` keeps 'row' a literal type, which a flex direction needs.
 */
const row = { flexDirection: 'row', gap: 10, paddingHorizontal: DefaultScrollViewPadding } as const;

export function InstrumentExploreFurtherSection({ instrument }: { instrument: Instrument }) {
  const translate = useTranslate();
  const { data, isLoadingWithNoData } = useGetCompanyFinancials(
    instrument.type === 'STOCK' ? { query: { ticker: instrument.ticker } } : null,
  );
  const hasFinancials = !!data?.length;
  // The hook has to stay on the left of `&&`. On the right it would be skipped for instruments
  // other than stocks, and the order of hooks would change between renders.
  const canBeLent = useIsAccountEligibleForShareLending() && instrument.type === 'STOCK';
  // While loading, the section is kept, since the answer may still bring a card. A stock that
  // can't be lent and gets an empty list loses the section once loading ends.
  if (!isLoadingWithNoData && !hasFinancials && !canBeLent) return null;
  return (
    <InstrumentScreenSection
      sectionId="exploreFurther"
      title={translate('instrument.explore-further.section.title')}
      isLoading={isLoadingWithNoData}
    >
      {isLoadingWithNoData ? (
        <InstrumentExploreFurtherSectionSkeleton />
      ) : (
        <CoreScrollView horizontal flex="unset" contentContainerStyle={row}>
          {hasFinancials && <InstrumentExploreFurtherFinancialsItem instrument={instrument} />}
          {canBeLent && <InstrumentExploreFurtherEarnInterestItem instrument={instrument} />}
        </CoreScrollView>
      )}
    </InstrumentScreenSection>
  );
}

export function InstrumentExploreFurtherFinancialsItem({ instrument: { ticker } }: { instrument: Instrument }) {
  // Two hooks are called right inside the props. That works only as long as nothing above them
  // returns early or branches.
  return (
    <InstrumentExploreFurtherItem
      text={useTranslate()('InstrumentFundamentals.keyFinancials.title')}
      ImageComponent={FinancialsImage}
      imageDimensions={{ width: 59, height: 65 }}
      onPress={instrumentFinancialsScreen.useOpen({ ticker })}
    />
  );
}

/**
 * Shrinking is off, so the cards keep the dimensions of the real items, and what doesn't fit the
 * width is cut off by `overflow`.
 */
export const InstrumentExploreFurtherSectionSkeleton = () => (
  <Skeleton.Container {...row} overflow="hidden">
    {[0, 1, 2].map((index) => (
      <CoreView key={index} flexShrink={0}>
        <Skeleton.Bone {...InstrumentExploreFurtherItemDimensions} borderRadius={20} />
      </CoreView>
    ))}
  </Skeleton.Container>
);
