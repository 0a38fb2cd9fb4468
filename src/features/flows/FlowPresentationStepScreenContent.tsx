/*
 * Shows a presentation inside the common step frame, centred when it is short. The route's params
 * are split: two of them steer the button, the rest go to the presentation. Without
 * `hasNextButton` no press handler is passed on, so the frame draws no main button.
 */
import type { ComponentType } from 'react';
import { PresentationView } from '@/core/ui/components/PresentationView';
import type { FlowStepScreenProps } from './flowBehaviour';
import { FlowStepContent } from './FlowStepContent';
import { completeFlowStep } from './flowSteps';

export type FlowPresentationStepInput = Parameters<typeof PresentationView>[0] & { hasNextButton?: boolean; customButtonText?: string };

/** A step that tells something: a picture, a heading, a few words. */
export const FlowPresentationStepScreenContent: ComponentType<FlowStepScreenProps<FlowPresentationStepInput>> = ({
  route,
  route: {
    params: { hasNextButton, customButtonText, ...presentation },
  },
}) => (
  <FlowStepContent
    route={route}
    centerContentWhenNotScrollable
    nextButtonCustomText={customButtonText}
    onNextPress={hasNextButton ? () => completeFlowStep(route.name) : undefined}
  >
    <PresentationView {...presentation} />
  </FlowStepContent>
);
