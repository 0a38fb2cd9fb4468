import { useEffect } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useReduxState } from '@/core/centralStore/centralStore';
import { useContainerDimensions } from '@/core/layout/container';
import { useIsAfterInitialInteractions } from '@/core/layout/interactions';
import { useIsDetached } from '@/core/layout/layoutContexts';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useColors } from '@/core/ui/theme';
import type { SearchScreenParams } from '../searchParams';
import { selectShouldRenderSearchContent } from '../searchSlice';
import { WithSearchResultsOverlay } from '../WithSearchResultsOverlay';
import { AutomatedGroupSections, AutomatedGroupsSkeleton } from './AutomatedGroupSections';
import { AutomatedTagBarSkeleton, AutomatedTagBarSkeletonHeight } from './AutomatedListsTagBar';
import { InstrumentCardPresets } from './InstrumentCard';
import { useSearchSpacerHeight } from './searchLayoutValues';
import { SearchListsColumnContent } from './SearchListsColumnContent';
import { useFetchInitialSearchInfo } from './useFetchInitialSearchInfo';

/** In a wide window the lists stand in a column of their own, beside what is chosen there. */
export function SearchScreenContent(props: ScreenProps<SearchScreenParams>) {
  useEffect(() => {
    AmplitudeLogger.logEvent('search-screen-opened', { sourceUI: props.sourceUI });
    // oxlint-disable-next-line react/exhaustive-deps -- once
  }, []);
  return useIsDetached() ? <SearchListsColumnContent {...props} /> : <StartPage />;
}

function StartPage() {
  const { mainBackground } = useColors();
  const initial = useFetchInitialSearchInfo();
  const { isLoading, hasRetry, onRetry } = initial;
  const mayRender = useReduxState(selectShouldRenderSearchContent);
  const isReady = useIsAfterInitialInteractions() && mayRender;
  if (hasRetry) return <Retry onRetry={onRetry} isLoading={isLoading} />;
  return (
    <CoreAnimations.FadeInOut
      flex={1}
      overflow="hidden"
      backgroundColor={mainBackground}
      condition={isReady}
      fadeInDuration={300}
      FalseComponent={SearchInitialAutomatedListSkeleton}
    >
      {isReady && (
        <WithSearchResultsOverlay>
          <AutomatedGroupSections {...initial} />
        </WithSearchResultsOverlay>
      )}
    </CoreAnimations.FadeInOut>
  );
}

const SECTION_HEIGHT = AutomatedTagBarSkeletonHeight + 20 + InstrumentCardPresets.Large.height;

export function SearchInitialAutomatedListSkeleton() {
  const { height } = useContainerDimensions();
  const spacer = useSearchSpacerHeight();
  return (
    <CoreView marginLeft={DefaultScrollViewPadding} marginTop={9 + spacer} testID="search-skeleton">
      <AutomatedTagBarSkeleton marginBottom={10} />
      <AutomatedGroupsSkeleton count={Math.ceil(height / SECTION_HEIGHT)} />
    </CoreView>
  );
}
