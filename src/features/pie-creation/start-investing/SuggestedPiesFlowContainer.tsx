/*
 * Wraps the suggestions in a scrolling page and shares the opacity derived from its scrolling with
 * the header, where StartInvestingWithPiesTitle reads it.
 */
import { type ReactNode, useEffect } from 'react';
import type { SharedValue } from 'react-native-reanimated';
import { useScreenContext } from '@/core/layout/screenProps';
import type { BottomActionsProps } from '@/core/ui/BottomActions';
import { CoreView } from '@/core/ui/CoreView';
import { useFadeInWithScrollOpacity } from '@/core/ui/useFadeInWithScrollOpacity';
import { useOnce } from '@/core/util/hooks';
import { SuggestedPiesContainer } from '../SuggestedPiesContainer';

/** The screen's heading, which turns into the header's title as it scrolls away. */
export function SuggestedPiesFlowContainer({
  bottomActionsProps,
  children,
}: {
  bottomActionsProps?: BottomActionsProps;
  children: ReactNode;
}) {
  const { opacity, thresholdElementProps, scrollViewProps } = useFadeInWithScrollOpacity({ distanceToThreshold: 30 });
  const [, setContext] = useScreenContext<{ headerOpacity?: SharedValue<number> }>();
  // Setting the context while rendering would update another component in the middle of it, so an
  // effect does it. Keeping the first function makes that effect run on mount and not after every
  // render.
  const share = useOnce(() => setContext({ headerOpacity: opacity }));
  useEffect(share, [share]);
  return (
    <SuggestedPiesContainer
      scrollViewProps={{ bottomActionsProps, ...scrollViewProps }}
      headingTextThresholdElementProps={thresholdElementProps}
    >
      <CoreView flexGrow={1}>{children}</CoreView>
    </SuggestedPiesContainer>
  );
}
