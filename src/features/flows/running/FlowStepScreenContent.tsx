import { useEffect } from 'react';
import { useReduxAction } from '@/core/centralStore/centralStore';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreView } from '@/core/ui/CoreView';
import { Loader } from '@/core/ui/Loader';
import { IsQuestionContext } from '@/core/ui/pages/pageTitle';
import { FlowStepBehaviourById } from '../flowBehaviour';
import type { FlowStepId } from '../flowDefinitions';
import { flowsSlice } from '../flowsSlice';
import { getIsFlowOpen } from '../openFlow';
import { getIsCompleting } from './flowDriver';

/** Draws the step's own screen. The way back leads through the flow, which knows what may be left. */
export function FlowStepScreenContent({ step, input, navigation }: ScreenProps<{ step?: FlowStepId; input?: unknown }>) {
  const close = useReduxAction(flowsSlice.actions.close);
  const popStep = useReduxAction(flowsSlice.actions.popStep);
  useEffect(
    () =>
      navigation?.addBackHandler(({ isClosingWholeGroup, abort }) => {
        // Its code is still on its way: there is nothing to ask, and the screen closes like any other.
        if (!getIsFlowOpen()) return;
        abort();
        if (isClosingWholeGroup) close(undefined);
        else if (!step || !getIsCompleting(step)) popStep();
      }),
    [navigation, close, popStep, step],
  );
  const Step = step && FlowStepBehaviourById[step]?.screenComponent;
  if (Step)
    return (
      <IsQuestionContext value>
        <Step route={{ name: step, params: input as never }} />
      </IsQuestionContext>
    );
  return (
    <CoreView flex={1} alignItems="center" justifyContent="center" minHeight={200}>
      <Loader />
    </CoreView>
  );
}
