import { useEffect, useRef } from 'react';
import { dispatch } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { CustomerActivationState } from '@/core/schemas/activationState';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { LoadingImage } from '@/core/ui/images/outcomeImages';
import { registerAppStatusChangeListener } from '@/core/util/appState';
import { useEventCallback } from '@/core/util/hooks';
import { Time } from '@/core/util/time';
import type { FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { flowsSlice, setStepStateCreator } from '@/features/flows/flowsSlice';
import { FlowStepContent } from '@/features/flows/FlowStepContent';
import { completeFlowStep } from '@/features/flows/flowSteps';
import { useGetCustomerActivationState } from '@/store/onboarding/activationState';

export type WaitStepInput = {
  /** As the flow knows it. */
  activationState: CustomerActivationState;
  /** Whether the customer goes on after a while without news. */
  endsByItself: boolean;
};

/** A check that takes longer is told of later. */
const LONGEST_WAIT = Time.MINUTE;

/** Waits for the service, and goes on as soon as it has something new to say of the customer's documents. */
export function WaitStepScreen({ route }: FlowStepScreenProps<WaitStepInput>) {
  const { activationState, endsByItself } = route.params;
  const translate = useTranslate();
  const { data } = useGetCustomerActivationState({});
  const known = useRef(JSON.stringify(activationState));
  const goOn = useEventCallback(() => completeFlowStep(route.name));

  useEffect(() => {
    const ask = () => void useGetCustomerActivationState.execute({}, { staleAfterMs: 0 });
    ask();
    return registerAppStatusChangeListener((status) => {
      if (status === 'active') ask();
    });
  }, []);
  useEffect(() => {
    if (!endsByItself) return undefined;
    const timer = setTimeout(goOn, LONGEST_WAIT);
    return () => clearTimeout(timer);
  }, [endsByItself, goOn]);
  useEffect(() => {
    if (!data || JSON.stringify(data) === known.current) return;
    known.current = JSON.stringify(data);
    dispatch(flowsSlice.actions.updateCustomerActivationState(data));
    dispatch(setStepStateCreator<{ hasNews: boolean }>(route.name)({ hasNews: true }));
    goOn();
  }, [data, goOn, route.name]);

  return (
    <FlowStepContent
      route={route}
      contentType="freeform"
      centerContentWhenNotScrollable
      nextButtonCustomText={translate('UIControls.OK')}
      onNextPress={endsByItself ? undefined : goOn}
    >
      <PresentationView
        ImageComponent={LoadingImage}
        title={translate('UIControls.checkingDocuments')}
        subtitle={translate(
          endsByItself ? 'identity-verification.pending.selfie.description' : 'identity-verification.pending.description',
        )}
      />
    </FlowStepContent>
  );
}
