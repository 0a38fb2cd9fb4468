import { memo, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useScreenProps } from '@/core/layout/screenProps';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import type { Instrument } from '@/features/instruments/instrument';
import { InstrumentScreenSection } from '@/features/instruments/InstrumentScreenSection';
import { getIsAccountEligibleForSuggestedPies, getIsInstrumentEligibleForPies } from '@/features/instruments/pieEligibility';
import { getIsPieCreationInProgress } from '../getIsPieCreationInProgress';
import { useGetSuggestedPiesForInstrument } from '../suggestedPiesForInstrument';
import { SuggestedPiesForInstrumentCardDimensions } from './SuggestedPiesForInstrumentCard';
import { SuggestedPiesForInstrumentContent, SuggestedPiesForInstrumentSkeleton } from './SuggestedPiesForInstrumentContent';

type Props = { instrument: Instrument };

/** Pies that hold the instrument, on its page. */
export const SuggestedPiesForInstrument = memo(function SuggestedPiesForInstrument({ instrument }: Props) {
  const { mode } = useScreenProps<{ mode?: string }>();
  return mode === 'trading' && getIsInstrumentEligibleForPies(instrument) ? <Section instrument={instrument} /> : null;
});

function Section({ instrument }: Props) {
  const translate = useTranslate();
  const [isMakingPie] = useState(getIsPieCreationInProgress);
  const isEligible = getIsAccountEligibleForSuggestedPies() && !isMakingPie;
  const { data, isLoadingWithNoData } = useGetSuggestedPiesForInstrument(isEligible ? { query: { ticker: instrument.ticker } } : null);
  return (
    <InstrumentScreenSection sectionId="suggestedPies" title={translate('instrument.related-pies.section-title')}>
      <CoreAnimations.FadeInOut
        condition={!isLoadingWithNoData}
        minHeight={SuggestedPiesForInstrumentCardDimensions.height + 25}
        FalseComponent={SuggestedPiesForInstrumentSkeleton}
      >
        <SuggestedPiesForInstrumentContent suggestedPies={data ?? undefined} instrument={instrument} />
      </CoreAnimations.FadeInOut>
    </InstrumentScreenSection>
  );
}
