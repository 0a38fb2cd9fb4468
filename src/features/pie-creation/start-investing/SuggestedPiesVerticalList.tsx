/*
 * Shows groups of ready-made pies as tiles, with buttons below for a customer who wants something
 * else. useGetSuggestedPiesData decides what is seen: a retry view when loading failed and nothing
 * is at hand, a skeleton during a first load, or the tiles. Presses go to the handlers from
 * suggestedPiesActions, which carry on the pie creation already under way. While the retry view is
 * up, the bottom buttons are gone too.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { findSuggestedGroup } from '../institutionalPieGroups';
import { InstitutionalPieGroupsTileSkeleton, InstitutionalPieGroupTile } from '../ready-made/InstitutionalPieGroupTile';
import { useGetSuggestedPiesData } from '../useGetSuggestedPiesData';
import {
  useSuggestedPiesBottomActionsProps,
  useSuggestedPiesOnCreateCustomPiePress,
  useSuggestedPiesOnInstitutionalPieGroupPress,
} from './suggestedPiesActions';
import { SuggestedPiesFlowContainer } from './SuggestedPiesFlowContainer';

/** A few ready-made pies, then the way to a pie of one's own. */
export function SuggestedPiesVerticalList() {
  const translate = useTranslate();
  const { institutionalPieGroups, isLoading, isLoadingWithNoData, shouldShowRetry, onRetry } = useGetSuggestedPiesData();
  // Tiles compare with === below, so this has to be one of the very objects in
  // institutionalPieGroups; a copy of equal content would leave no tile marked.
  const suggested = findSuggestedGroup(institutionalPieGroups);
  const onPieGroupPress = useSuggestedPiesOnInstitutionalPieGroupPress();
  const createOwn = useSuggestedPiesOnCreateCustomPiePress();
  // Can be an empty object, when depositing through the flow is disabled; primaryButton is spread
  // in after it, so the way to a custom pie stays.
  const bottomActions = useSuggestedPiesBottomActionsProps();
  const primaryButton = { text: translate('create-pie.how-to-invest.pie'), onPress: createOwn, testID: 'create-custom-pie' };
  return (
    <SuggestedPiesFlowContainer bottomActionsProps={shouldShowRetry ? undefined : { ...bottomActions, primaryButton }}>
      {shouldShowRetry ? (
        <Retry onRetry={onRetry} isLoading={isLoading} />
      ) : (
        <CoreView gap={20} marginHorizontal={20}>
          {isLoadingWithNoData && <InstitutionalPieGroupsTileSkeleton buttonMode="forward-arrow" isHighlighted={false} />}
          {institutionalPieGroups.map((group) => (
            <InstitutionalPieGroupTile
              key={group.groupName}
              group={group}
              isSuggested={group === suggested}
              buttonMode="forward-arrow"
              onPress={onPieGroupPress}
            />
          ))}
        </CoreView>
      )}
    </SuggestedPiesFlowContainer>
  );
}
