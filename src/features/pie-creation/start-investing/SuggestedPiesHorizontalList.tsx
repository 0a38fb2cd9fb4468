/*
 * Shows suggested pies as a carousel inside the page with the fading heading, along with ways to
 * browse all pies or create one. The same container also surrounds the placeholder and the retry
 * page, so the heading stays in place while the content changes.
 */
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { getShouldShowDefaultPieOption } from '@/features/instruments/pieEligibility';
import { InstitutionalPieGroupsTileSkeleton } from '../ready-made/InstitutionalPieGroupTile';
import { SuggestedPiesCarousel } from '../SuggestedPiesCarousel';
import { useGetSuggestedPiesData } from '../useGetSuggestedPiesData';
import {
  useSuggestedPiesBottomActionsProps,
  useSuggestedPiesOnBrowseAllPiesPress,
  useSuggestedPiesOnCreateCustomPiePress,
  useSuggestedPiesOnInstitutionalPieGroupPress,
} from './suggestedPiesActions';
import { SuggestedPiesFlowContainer } from './SuggestedPiesFlowContainer';

/** For a pension: ready-made pies, with a pie of one's own at their end. */
export function SuggestedPiesHorizontalList() {
  // All the hooks come before the early return below, so that their order is the same whether or
  // not the data is there.
  const { institutionalPieGroups, isLoading, isLoadingWithNoData, shouldShowRetry, onRetry } = useGetSuggestedPiesData();
  const bottomActionsProps = useSuggestedPiesBottomActionsProps();
  const onPieGroupPress = useSuggestedPiesOnInstitutionalPieGroupPress();
  const onBrowseAllPies = useSuggestedPiesOnBrowseAllPiesPress();
  const onCreateCustomPie = useSuggestedPiesOnCreateCustomPiePress();
  // Retrying wins if both flags are set. The bottom actions are left out in either state and come
  // with the carousel.
  if (shouldShowRetry || isLoadingWithNoData) {
    return (
      <SuggestedPiesFlowContainer>
        {shouldShowRetry ? (
          <Retry onRetry={onRetry} isLoading={isLoading} />
        ) : (
          <CoreView marginHorizontal={20}>
            <InstitutionalPieGroupsTileSkeleton buttonMode="footer" isHighlighted={getShouldShowDefaultPieOption()} />
          </CoreView>
        )}
      </SuggestedPiesFlowContainer>
    );
  }
  return (
    <SuggestedPiesFlowContainer bottomActionsProps={bottomActionsProps}>
      <SuggestedPiesCarousel
        {...{ institutionalPieGroups, onPieGroupPress, onBrowseAllPies, onCreateCustomPie }}
        institutionalPieButtonMode="footer"
        customChoiceTileMode="normal"
        marginBottom={10}
        flexGrow={1}
      />
    </SuggestedPiesFlowContainer>
  );
}
