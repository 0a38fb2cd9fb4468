/*
 * Shows a page of clauses whose button completes the step once the text has been read to its end.
 * Scroll and layout events feed four measurements into one ref, and each change is checked until
 * the end is reached. That result goes into the step's state, which switches the button and the
 * hint and is also what the flow looks at before it lets the step complete.
 */
import { useRef } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useEventCallback } from '@/core/util/hooks';
import type { FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { useFlowNextButton } from '@/features/flows/FlowNextButton';
import { FlowContentTitle } from '@/features/flows/FlowStepContent';
import { completeFlowStep } from '@/features/flows/flowSteps';
import { useStepState } from '@/features/flows/useStepState';
import { getNextPage, hasReadToEnd } from './readToEnd';

export type ReadToEndStepInput = {
  title: string;
  /**
   * The titles serve as keys of the rendered list, so they must differ within a page.
   */
  clauses: readonly { title: string; text: string }[];
  buttonText: string;
  /** Above the button, until all has been read and from then on. */
  hint: string;
  finalHint: string;
};
export type ReadToEndStepState = { isNextEnabled: boolean };

/** Nobody goes on before the last line has been on screen. A press that comes too early leads on to the next lines. */
export function ReadToEndStepScreenContent({ route }: FlowStepScreenProps<ReadToEndStepInput>) {
  const { title, clauses, buttonText, hint, finalHint } = route.params;
  const [{ isNextEnabled = false }, change] = useStepState<ReadToEndStepState>(route.name);
  const scrollView = useRef<ScrollViewInstance>(null);
  // Kept in a ref, as scrolling would otherwise render the page at each event. Zero means not
  // measured yet, which never counts as read, except for the offset, which rightly starts there.
  const reading = useRef({ offset: 0, visible: 0, covered: 0, end: 0 });
  // The events come in no fixed order, so each one merges its own part and checks again. With
  // offset 400, visible 700, covered 100 and end 1000, the text is seen down to 1000, past the 992
  // needed. A short text passes without scrolling. Once enabled, scrolling back up doesn't undo
  // it.
  const follow = useEventCallback((changed: Partial<typeof reading.current>) => {
    Object.assign(reading.current, changed);
    if (!isNextEnabled && hasReadToEnd(reading.current)) change({ isNextEnabled: true });
  });
  const primaryButton = useFlowNextButton({
    customText: buttonText,
    isEnabled: isNextEnabled,
    // An early press scrolls on by four fifths of the uncovered height, 480 of 600 for example,
    // and the scrolling itself then reports the new offset to the check.
    onPress: () =>
      isNextEnabled ? completeFlowStep(route.name) : scrollView.current?.scrollTo({ y: getNextPage(reading.current), animated: true }),
  });
  return (
    <CoreScrollView
      ref={scrollView}
      testID={route.name}
      contentContainerStyle={{ padding: DefaultScrollViewPadding }}
      onScroll={({ nativeEvent }) => follow({ offset: nativeEvent.contentOffset.y })}
      onLayout={({ nativeEvent }) => follow({ visible: nativeEvent.layout.height })}
      bottomActionsProps={{
        primaryButton,
        description: isNextEnabled ? finalHint : hint,
        // The buttons lie over the lower part of the view, so their height is taken off what
        // counts as seen.
        onLayout: ({ nativeEvent }) => follow({ covered: nativeEvent.layout.height }),
      }}
    >
      <CoreView onLayout={({ nativeEvent: { layout } }) => follow({ end: layout.y + layout.height })}>
        <FlowContentTitle title={title} />
        <CoreView gap={20}>
          {clauses.map((clause) => (
            <CoreView key={clause.title} gap={4}>
              <CoreText.ContentStrong lineHeight="compact" role="heading">
                {clause.title}
              </CoreText.ContentStrong>
              <CoreText.ContentLight>{clause.text}</CoreText.ContentLight>
            </CoreView>
          ))}
        </CoreView>
      </CoreView>
    </CoreScrollView>
  );
}
