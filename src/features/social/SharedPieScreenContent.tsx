import { useEffect, useMemo, useRef } from 'react';
import type { ScrollViewInstance, ViewInstance } from 'react-native';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { getFetchSocialPieLoader, getSaveSocialPieLoader, getUnsaveSocialPieLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useGroup } from '@/core/centralStore/useGroup';
import { useDateFormatter, useNumberFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import type { TextKey } from '@/core/l10n/textKey';
import { useTranslate } from '@/core/l10n/useTranslate';
import { delayUntilInteractionsFinished } from '@/core/layout/interactions';
import { useFocusEffect } from '@/core/layout/screenFocus';
import { useFetchAgain } from '@/core/layout/useFetchAgain';
import type { SocialPie, SocialPieSlice } from '@/core/schemas/socialPies';
import type { CoreButtonProps } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { Retry } from '@/core/ui/Retry';
import { scrollToElementInScrollView } from '@/core/ui/scrollToElementInScrollView';
import { HorizontalSeparator } from '@/core/ui/separators';
import { Skeleton } from '@/core/ui/Skeleton';
import { getThemeColorNameForNumber } from '@/core/ui/theme';
import { range } from '@/core/util/collections';
import { useEventCallback } from '@/core/util/hooks';
import { continuePress } from '@/core/util/unansweredPresses';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { PieAnalysis } from '@/features/pies/pieAnalysis';
import { PieCompositionOverview } from '@/features/pies/PieCompositionOverview';
import { PieInstrumentHoldingItem } from '@/features/pies/PieInstrumentHoldingItem';
import { PieSize, PieSizeConfig } from '@/features/pies/pieSizes';
import { FollowProfileButton } from './followers/FollowProfileButton';
import { useOwnSocialProfileId } from './ownSocialProfile';
import { Gone } from './posts/Gone';
import { ProfileAvatar } from './ProfileAvatar';
import { ProfileOpener } from './ProfileOpener';
import { PieStats } from './shared-pie/PieStats';
import { SocialPieCommentsPreview } from './shared-pie/SocialPieCommentsPreview';
import { SharedPieCreatorSectionSkeleton } from './shared-pie/socialPieSkeletons';
import { voteForPie } from './socialPieChoices';
import { convertSocialPieSliceToPieSliceWithoutTradingInfo, useSocialPie } from './socialPies';
import { EmptySocialPiesGroup, getSharedPieGroupName, socialPiesSlice } from './socialPiesSlice';

export type SharedPieParams = { pieId: string; shouldGoToComments: boolean; source: string };

type Props = SharedPieParams & {
  /** What the opener showed: it is what will be copied. */
  originalPieSlices?: readonly SocialPieSlice[];
  originalPieLastUpdated?: number;
  originalAverageAnnualReturn?: number;
  /** Where a pie is being chosen, that is all there is to do with it. */
  ctaTextLocalizationKey?: TextKey;
  onCtaPress?: () => void;
  isCtaLoading?: boolean;
};

type State = { socialPies: Parameters<typeof socialPiesSlice.selectors.selectGroupProp>[0] };
const { entity, group } = socialPiesSlice.actions;

/** A pie that somebody has shared: theirs first, then what it holds, and only then how it did and how many copied it. */
export function SharedPieScreenContent({ pieId, shouldGoToComments, source, originalPieLastUpdated, ...props }: Props) {
  const { originalPieSlices, originalAverageAnnualReturn, ctaTextLocalizationKey, onCtaPress, isCtaLoading } = props;
  const translate = useTranslate();
  const formatDate = useDateFormatter('1 Jan 1970');
  const groupId = getSharedPieGroupName(pieId);
  useGroup(socialPiesSlice, groupId, EmptySocialPiesGroup);
  const fetch = useEventCallback(() =>
    dispatch(group.fetchSharedPie(groupId, { id: pieId, originalPieSlices: originalPieSlices?.slice(), originalAverageAnnualReturn })),
  );
  useEffect(() => fetch(), [fetch, pieId]);
  useFocusEffect(() => {
    dispatch(group.setIsGroupFocused(groupId, true));
    return () => dispatch(group.setIsGroupFocused(groupId, false));
  }, [groupId]);

  const pie = useSocialPie(pieId);
  const isLoading = useReduxState(selectIsLoading(getFetchSocialPieLoader(pieId)));
  const hasFailed = useReduxState(({ socialPies }: State) => socialPiesSlice.selectors.selectGroupProp(socialPies, groupId, 'fetchFailed'));
  const isGone = useReduxState(({ socialPies }: State) => socialPiesSlice.selectors.selectGroupProp(socialPies, groupId, 'isGone'));
  useFetchAgain(!!hasFailed && !isLoading && !pie && !isGone, fetch);
  const buttons = useActions(pie);
  const scrollView = useRef<ScrollViewInstance>(null);
  const comments = useRef<ViewInstance>(null);
  const isThere = pie !== undefined;
  useEffect(() => {
    // What lies over the page's lower edge is known once it has opened.
    if (isThere && shouldGoToComments) void delayUntilInteractionsFinished().then(() => scrollToElementInScrollView(scrollView, comments));
  }, [isThere, shouldGoToComments]);

  if (!pie && isGone) return <Gone />;
  if (!pie) return hasFailed ? <Retry onRetry={fetch} isLoading={isLoading} /> : <SharedPieSkeleton />;
  return (
    <CoreScrollView
      ref={scrollView}
      contentContainerStyle={{ paddingTop: 5 }}
      bottomActionsProps={
        ctaTextLocalizationKey
          ? {
              primaryButton: {
                text: translate(ctaTextLocalizationKey),
                onPress: onCtaPress,
                loading: isCtaLoading,
                testID: 'shared-pie-cta',
              },
            }
          : { horizontal: true, ...buttons }
      }
      testID="shared-pie"
    >
      <Creator pie={pie} source={source} />
      {pie.description && (
        <CoreText.ContentLight plain marginHorizontal={20} marginTop={12}>
          {pie.description}
        </CoreText.ContentLight>
      )}
      <Composition pie={pie} />
      <HorizontalSeparator marginHorizontal={20} marginTop={10} marginBottom={5} />
      <Figures pie={pie} lastUpdated={originalPieLastUpdated && formatDate(originalPieLastUpdated)} />
      <PieStats
        entries={[
          { localizationKey: 'social.pie.stats.copiers', value: pie.copies },
          { localizationKey: 'social.pie.stats.views', value: pie.views },
        ]}
      />
      <Votes pie={pie} />
      <CoreView ref={comments}>
        <HorizontalSeparator marginTop={5} />
        <SocialPieCommentsPreview pie={pie} />
      </CoreView>
      {!ctaTextLocalizationKey && <PieAnalysis pieId={pieId} />}
    </CoreScrollView>
  );
}

function useActions(pie: SocialPie | undefined): Record<'primaryButton' | 'secondaryButton', CoreButtonProps> {
  const translate = useTranslate();
  const id = pie?.id ?? '';
  const isSaving = useReduxState(selectIsLoading(getSaveSocialPieLoader(id)));
  const isUnsaving = useReduxState(selectIsLoading(getUnsaveSocialPieLoader(id)));
  const isSaved = !!pie?.savedAt;
  return {
    secondaryButton: {
      text: translate(isSaved ? 'social.pie.unsave' : 'social.pie.save'),
      onPress: () => void dispatch((isSaved ? entity.unsave : entity.save)(id)),
      loading: isSaving || isUnsaving,
      testID: 'save-social-pie',
    },
    primaryButton: {
      text: translate('social.pie.copy'),
      onPress: async () => pie && (await continuePress(import('./shared-pie/copySharedPie'))).copySharedPie(pie),
      testID: 'copy-social-pie',
    },
  };
}

function Creator({ pie, source }: { pie: SocialPie; source: string }) {
  const translate = useTranslate();
  const { creator } = pie;
  const isOwn = useOwnSocialProfileId() === creator?.id;
  return (
    <CoreRow gap={10} marginHorizontal={20}>
      {creator && (
        <ProfileOpener
          profileIdForNavigation={creator.id}
          loggingProps={{ sourceUI: source }}
          flex={1}
          flexDirection="row"
          alignItems="center"
        >
          <ProfileAvatar size={40} avatarUrl={creator.avatarUrl} marginRight={10} />
          <CoreView flex={1}>
            <CoreText.DescriptionRegular plain lineHeight="compact" numberOfLines={1}>
              {creator.username}
            </CoreText.DescriptionRegular>
            <CoreText.Caption color="text2">{translate('social.pie.made-it')}</CoreText.Caption>
          </CoreView>
        </ProfileOpener>
      )}
      {creator && !isOwn && !creator.isBlocked && (
        <FollowProfileButton
          profileId={creator.id}
          sourceProfile={creator}
          isFollowing={(creator.followedAt ?? 0) > 0}
          sourceUI="shared-pie"
        />
      )}
    </CoreRow>
  );
}

function Composition({ pie: { slices } }: { pie: SocialPie }) {
  const translate = useTranslate();
  const own = useMemo(() => slices.map(convertSocialPieSliceToPieSliceWithoutTradingInfo), [slices]);
  return (
    <>
      <PieCompositionOverview
        slices={own.map((slice) => ({ ...slice, currentShare: 0 }))}
        size={PieSize.Large}
        renderAllSlicesAsBalanced
        alignSelf="center"
        marginTop={24}
        marginBottom={20}
        aria-label={translate('pie.composition.label', { count: slices.length })}
      >
        <CoreText.Heading plain lineHeight="compact">
          {slices.length}
        </CoreText.Heading>
        <CoreText.DescriptionLight color="text2">{translate('pies.holdings')}</CoreText.DescriptionLight>
      </PieCompositionOverview>
      {own.map((slice, index) => (
        <PieInstrumentHoldingItem
          key={slice.ticker}
          slice={slice}
          index={index}
          mode="target"
          onPress={({ ticker }) => void instrumentScreen.open({ ticker, sourceUI: 'shared-pie', mode: 'trading' })}
          onIssuePress={() => {}}
        />
      ))}
    </>
  );
}

function Figures({ pie: { avgAnnualReturn }, lastUpdated }: { pie: SocialPie; lastUpdated?: string | 0 }) {
  const translate = useTranslate();
  const format = usePercentFormatter('const-precision', 2, 'exceptZero');
  return (
    <CoreView marginHorizontal={20}>
      <KeyValueItem.HorizontalV2
        keyText={translate('social.pie.average-return')}
        valueText={format(avgAnnualReturn)}
        valueColor={getThemeColorNameForNumber(avgAnnualReturn, 4, 'text1')}
      />
      {lastUpdated && <KeyValueItem.HorizontalV2 keyText={translate('social.pie.last-updated')} valueText={lastUpdated} />}
      <CoreText.FinePrint color="text2" marginVertical={5}>
        {translate('social.pie.average-return.description')}
      </CoreText.FinePrint>
    </CoreView>
  );
}

const votes = [
  { direction: 'up', icon: 'actions-utilities-thumbs-up', label: 'social.pie.vote-up' },
  { direction: 'down', icon: 'actions-utilities-thumbs-down', label: 'social.pie.vote-down' },
] as const;

/** Another press on one's own vote takes it back. */
function Votes({ pie: { id, voteRating, userVote } }: { pie: SocialPie }) {
  const translate = useTranslate();
  const format = useNumberFormatter('compact');
  return (
    <CoreView flexDirection="row" marginHorizontal={10} marginTop={10} gap={5}>
      {votes.map(({ direction, icon, label }) => {
        const isOwn = userVote === direction;
        return (
          <CoreRow
            key={direction}
            gap={8}
            height={36}
            paddingHorizontal={10}
            borderRadius={18}
            backgroundColor={isOwn ? 'highlightBrand' : undefined}
            aria-pressed={isOwn}
            aria-label={translate(label)}
            onPress={() => void voteForPie(id, isOwn ? undefined : direction)}
            testID={`vote-${direction}`}
          >
            <Icon name={icon} size={20} color={isOwn ? 'brand' : 'text2'} />
            {direction === 'up' && (
              <CoreText.DescriptionRegular
                plain
                monospacedDigits
                lineHeight="compact"
                color={isOwn ? 'brand' : 'text2'}
                testID="vote-rating"
              >
                {format(voteRating)}
              </CoreText.DescriptionRegular>
            )}
          </CoreRow>
        );
      })}
    </CoreView>
  );
}

const SharedPieSkeleton = () => (
  <CoreView paddingHorizontal={20} paddingTop={5} testID="shared-pie-skeleton">
    <SharedPieCreatorSectionSkeleton />
    <Skeleton.Container gap={15}>
      <CoreView alignSelf="center" marginTop={40} marginBottom={20}>
        <Skeleton.Skull diameter={PieSizeConfig[PieSize.Large].size} />
      </CoreView>
      {range(0, 4).map((index) => (
        <Skeleton.Row key={index} gap={10}>
          <Skeleton.Skull diameter={50} />
          <Skeleton.Bone flex={1} height={18} />
          <Skeleton.Bone width={50} height={18} />
        </Skeleton.Row>
      ))}
    </Skeleton.Container>
  </CoreView>
);
