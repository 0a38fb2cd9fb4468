/*
 * Shows a horizontally scrolling row of pie suggestions for one instrument: ready-made pies, then
 * social ones, then a dashed card that starts a pie from the instrument itself. The row owns the
 * handlers for copying and hands them to memoised cards, which turn their kind of pie into the
 * props of one shared card and report presses back. The three kinds of card lead into the pie
 * creation flow in three different modes. The shared card is given returns and holdings as
 * percents, so values that come as fractions are multiplied by 100 on the way.
 */
import { memo, useCallback, useMemo } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { SuggestedSocialPie } from '@/core/schemas/socialPies';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Skeleton } from '@/core/ui/Skeleton';
import { range } from '@/core/util/collections';
import { useEventCallback } from '@/core/util/hooks';
import type { Instrument } from '@/features/instruments/instrument';
import { InstrumentScreenPaddingHorizontal } from '@/features/instruments/instrumentSections';
import { useAreInstitutionalPiesEnabled } from '@/features/instruments/pieEligibility';
import { InstitutionalPieBrandAvatar } from '@/features/pies/InstitutionalPieBrandAvatar';
import type { InstitutionalPie } from '@/features/pies/pieSchemas';
import { ProfileAvatar } from '@/features/social/ProfileAvatar';
import { ensureCustomerHasAcceptedSocialDisclaimer } from '@/features/social/socialTerms';
import { useOpenCreatePie } from '../openCreatePieFlow';
import { getReadyMadePieTitle } from '../ready-made/readyMadePieTitle';
import { StartWithPiesIcon } from '../StartWithPiesIcon';
import { RING_OVERLAP, SuggestedPiesForInstrumentCard, SuggestedPiesForInstrumentCardDimensions } from './SuggestedPiesForInstrumentCard';

/**
 * Counts twice: as the space between cards and as part of the snap interval. The two must agree,
 * or the row would come to rest a little further off a card's edge with every step.
 */
const GAP = 10;
const sourceUI = 'instrument-related-pies';
const { width, height } = SuggestedPiesForInstrumentCardDimensions;
/**
 * Shared with the skeleton, so that the cards don't shift sideways when they replace it.
 */
const row = { gap: GAP, paddingHorizontal: InstrumentScreenPaddingHorizontal } as const;

type Chosen = { groupId: number; pieId: number };
/**
 * Either list may be missing, which simply adds no cards; the card for a pie of one's own is there
 * regardless.
 */
type SuggestedPies = { institutionalPies?: readonly InstitutionalPie[]; socialPies?: readonly SuggestedSocialPie[] };
type Props = { suggestedPies?: SuggestedPies; instrument: Instrument };

/** Ready-made pies, the community's, then the way to one of the customer's own. */
export const SuggestedPiesForInstrumentContent = memo(function SuggestedPiesForInstrumentContent({ suggestedPies, instrument }: Props) {
  const { open } = useOpenCreatePie();
  // Elsewhere one couldn't be opened.
  const readyMade = useAreInstitutionalPiesEnabled() ? suggestedPies?.institutionalPies : undefined;
  // The cards are memoised, so a handler with a new identity at each render would make them all
  // render again.
  const copy = useEventCallback(({ groupId, pieId }: Chosen) => {
    void open({ mode: 'copy-institutional-pie', institutionalPieGroup: { id: groupId, selectedPieId: pieId }, sourceUI });
    AmplitudeLogger.logEvent('suggested-institutional-pie-selected', { institutionalPieId: pieId, sourceUI });
  });
  // The disclaimer comes first: unless it is accepted, nothing is opened and no selection is
  // logged.
  const copySocial = useEventCallback(async ({ id, name, holdings: slices, lastUpdated, avgAnnualReturn }: SuggestedSocialPie) => {
    if (!(await ensureCustomerHasAcceptedSocialDisclaimer({ sourceUI }))) return;
    // The flow takes the return as a fraction while the suggestion carries a percent, so 12.5 goes
    // in as 0.125. The id is turned into a string for the flow only; the analytics event keeps it
    // as it came.
    void open({
      mode: 'overview-and-copy-social-pie',
      socialPieId: String(id),
      socialPieData: { name, slices, lastUpdated, averageAnnualReturn: avgAnnualReturn / 100 },
      sourceUI,
    });
    AmplitudeLogger.logEvent('suggested-social-pie-selected', { socialPieId: id, sourceUI });
  });
  // One snap, or one press of a scroll arrow, moves by a card and its gap. The social cards
  // continue the numbering of the ready-made ones: after three of those, the first social card has
  // index 3, and with none shown it has index 0.
  return (
    <CoreScrollView
      horizontal
      snapToInterval={width + GAP}
      decelerationRate="fast"
      horizontalScrollArrowsProps={{ small: true, bordered: true, getScrollDistance: () => width + GAP }}
      contentContainerStyle={row}
    >
      {readyMade?.map((pie, index) => (
        <InstitutionalPieCard key={pie.id} pie={pie} instrument={instrument} index={index} onInstitutionalPiePress={copy} />
      ))}
      {suggestedPies?.socialPies?.map((pie, index) => (
        <SocialPieCard
          key={pie.id}
          pie={pie}
          instrument={instrument}
          index={(readyMade?.length ?? 0) + index}
          onSocialPiePress={copySocial}
        />
      ))}
      <CreateYourOwnPieCard initialTickerSlice={instrument.ticker} />
    </CoreScrollView>
  );
});

type CardProps = { pie: InstitutionalPie; instrument: Instrument; index: number; onInstitutionalPiePress: (chosen: Chosen) => void };

const InstitutionalPieCard = memo(function InstitutionalPieCard({ pie, instrument, index, onInstitutionalPiePress }: CardProps) {
  const translate = useTranslate();
  const { id, groupId, brandName, holdings, averageAnnualReturns } = pie;
  // Other periods are ignored. A pie without a one-year figure leaves the return undefined,
  // whereas a figure of 0 is still passed on as 0, because the check is on the found entry and not
  // on its value.
  const yearly = averageAnnualReturns?.fields.find(({ key }) => key === 'oneYear');
  // The function serves as a component type. A new one at each render would make React unmount the
  // avatar and mount it afresh, so it changes only with the brand.
  const Brand = useCallback(() => <InstitutionalPieBrandAvatar name={brandName} size={30} round />, [brandName]);
  // A holding of 0.25 in this instrument is shown as 25, and a pie that doesn't hold it gets 0.
  return (
    <SuggestedPiesForInstrumentCard
      index={index}
      id={id}
      instrument={instrument}
      title={getReadyMadePieTitle(translate, pie)}
      returnText={translate('create-pie.ready-made.return.oneYear')}
      avgAnnualReturn={yearly && 100 * yearly.value}
      percentHoldings={100 * (holdings.find(({ ticker }) => ticker === instrument.ticker)?.percent ?? 0)}
      slices={holdings}
      ImageComponent={Brand}
      onPress={() => onInstitutionalPiePress({ groupId, pieId: id })}
    />
  );
});

type SocialCardProps = Omit<CardProps, 'pie' | 'onInstitutionalPiePress'> & {
  pie: SuggestedSocialPie;
  onSocialPiePress: (pie: SuggestedSocialPie) => void;
};

const SocialPieCard = memo(function SocialPieCard({ pie, instrument, index, onSocialPiePress }: SocialCardProps) {
  const translate = useTranslate();
  const { id, name, holdings, avgAnnualReturn, creatorAvatarUrl } = pie;
  const Creator = useCallback(() => <ProfileAvatar size={30} avatarUrl={creatorAvatarUrl ?? undefined} />, [creatorAvatarUrl]);
  // The shared card expects the share under the name percent, still as a fraction. Memoising keeps
  // the same array for as long as the holdings are the same.
  const slices = useMemo(() => holdings.map(({ ticker, share }) => ({ ticker, percent: share })), [holdings]);
  // The return is already a percent here, unlike that of a ready-made pie, and must not be
  // multiplied again. The instrument's share is a fraction and is.
  return (
    <SuggestedPiesForInstrumentCard
      index={index}
      id={id}
      instrument={instrument}
      title={name}
      returnText={translate('social.pie.average-return.short')}
      avgAnnualReturn={avgAnnualReturn}
      percentHoldings={100 * (holdings.find(({ ticker }) => ticker === instrument.ticker)?.share ?? 0)}
      slices={slices}
      ImageComponent={Creator}
      onPress={() => onSocialPiePress(pie)}
    />
  );
});

function CreateYourOwnPieCard({ initialTickerSlice }: { initialTickerSlice: string }) {
  const translate = useTranslate();
  // The mode and the first ticker are given to the hook in advance, so the press itself calls open
  // without arguments.
  const { open } = useOpenCreatePie({ mode: 'create-custom-pie', sourceUI, initialTickers: [initialTickerSlice] });
  return (
    <CoreView
      width={width}
      height={height}
      marginTop={RING_OVERLAP}
      padding={12}
      gap={4}
      alignItems="center"
      justifyContent="center"
      borderWidth={1}
      borderRadius={20}
      borderColor="strongStroke"
      style={{ borderStyle: 'dashed' }}
      onPress={() => open()}
      testID="suggested-pie-card-empty"
    >
      <StartWithPiesIcon />
      <CoreText.ContentTitle numberOfLines={1} adjustsFontSizeToFit lineHeight="compact">
        {translate('label.create-your-own')}
      </CoreText.ContentTitle>
      <CoreText.FinePrint color="text2" textAlign="center">
        {translate('instrument.related-pies.placeholder-description')}
      </CoreText.FinePrint>
    </CoreView>
  );
}

/**
 * Each placeholder is pushed down by RING_OVERLAP inside its wrapper, while the circle stays at
 * the wrapper's top and so sticks out over the card's border. Width, height and that offset are
 * the ones the card for a pie of one's own uses too; changing them in one place only would make
 * the row jump once the data arrives.
 */
export function SuggestedPiesForInstrumentSkeleton() {
  return (
    <Skeleton.Container flexDirection="row" overflow="hidden" {...row}>
      {range(0, 4).map((index) => (
        <CoreView key={index} paddingTop={RING_OVERLAP}>
          <CoreView
            width={width}
            height={height}
            padding={15}
            paddingTop={30}
            gap={6}
            borderWidth={1}
            borderRadius={20}
            borderColor="stroke"
          >
            <Skeleton.Bone width={140} height={18} />
            <Skeleton.Bone width={140} height={13} />
            <Skeleton.Bone width={130} height={28} />
            <Skeleton.Bone width={118} height={20} />
          </CoreView>
          <CoreView position="absolute" top={0} left={15}>
            <Skeleton.Skull diameter={40} />
          </CoreView>
        </CoreView>
      ))}
    </Skeleton.Container>
  );
}
