import { type ReactNode, useEffect, useRef } from 'react';
import { dispatch } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { CustomerActivationState } from '@/core/schemas/activationState';
import { socketLayerEvents } from '@/core/socket/connection';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { showToast } from '@/core/ui/components/showToast';
import { LoadingImage } from '@/core/ui/images/outcomeImages';
import { registerAppStatusChangeListener } from '@/core/util/appState';
import { useEventCallback } from '@/core/util/hooks';
import { Time } from '@/core/util/time';
import type { FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { flowsSlice, setStepStateCreator } from '@/features/flows/flowsSlice';
import { FlowStepContent } from '@/features/flows/FlowStepContent';
import { completeFlowStep, useIsFlowHeldUp } from '@/features/flows/flowSteps';
import { useGetCustomerActivationState } from '@/store/onboarding/activationState';
import { getIsIdentityVerified } from '../documents/getIdUploadDocument';
import { useGetAutofillData } from '../identityCheckEndpoints';
import { getNewlyWantedDocuments } from '../verificationStart';

export type WaitStepInput = {
  /** What the service knew before the customer did their part. */
  startedWith: CustomerActivationState;
  /** The service reads the documents by itself. */
  isAutofilled: boolean;
};

export type Wait = {
  /** Whether the service has said what the customer waits for. */
  isOver: (now: CustomerActivationState, before: CustomerActivationState, autofill: { isDone: boolean; isOff: boolean }) => boolean;
  /** After a minute the customer goes on without news; else they may leave at any time, and are told later. */
  isShort: boolean;
  /** The next step needs what the customer waits for: who leaves before closes the flow. */
  isNeededNext?: boolean;
  title?: string;
  description?: string;
  children?: ReactNode;
};

const sentText = 'identity-verification.update.document-upload-success';

/** Waits for the service. When it asks for something again, the run ends, and another begins with that. */
export function WaitStepScreenContent({
  route,
  isOver,
  isShort,
  isNeededNext = false,
  title,
  description,
  children,
}: FlowStepScreenProps<WaitStepInput> & Wait) {
  const { startedWith, isAutofilled } = route.params;
  const translate = useTranslate();
  const { data } = useGetCustomerActivationState({});
  const autofill = useGetAutofillData(isAutofilled ? {} : null);
  const isAutofillDone = autofill.data?.status === 'completed';
  const before = useRef(startedWith);
  const isGone = useRef(false);
  const goOn = useEventCallback(() => completeFlowStep(route.name));
  const close = () => void dispatch(flowsSlice.actions.close(undefined));
  const isHeldUp = useIsFlowHeldUp();
  const isRenewing = isShort && startedWith.status === 'ACTIVE';
  const leave = useEventCallback(() => {
    // For the others, a longer wait says so.
    if (isRenewing) showToast(translate(sentText));
    goOn();
  });

  useEffect(() => {
    const ask = () => {
      void useGetCustomerActivationState.execute({}, { staleAfterMs: 0 });
      if (isAutofilled) void useGetAutofillData.execute({}, { staleAfterMs: 0 });
    };
    ask();
    const stopFollowing = [
      registerAppStatusChangeListener((status) => {
        if (status === 'active') ask();
      }),
      // The service tells it once, and may have done so while nobody could hear.
      socketLayerEvents.on('settled', ask),
    ];
    return () => stopFollowing.forEach((stop) => stop());
  }, [isAutofilled]);
  useEffect(() => {
    if (!isShort) return undefined;
    const timer = setTimeout(leave, Time.MINUTE);
    return () => clearTimeout(timer);
  }, [isShort, leave]);
  useEffect(() => {
    if (!data || isGone.current) return;
    const isAskedAgain = getNewlyWantedDocuments(data, before.current).length > 0;
    if (!isAskedAgain && !isOver(data, before.current, { isDone: isAutofillDone, isOff: !isAutofilled })) {
      // What is refused now may have been refused before with the same words.
      before.current = data;
      return;
    }
    isGone.current = true;
    if (isRenewing && !isAskedAgain)
      showToast(translate(getIsIdentityVerified(data) ? 'identity-verification.id-update.success' : sentText));
    dispatch(flowsSlice.actions.updateCustomerActivationState(data));
    if (isAskedAgain) dispatch(flowsSlice.actions.setLastStep(route.name));
    dispatch(setStepStateCreator<{ hasNews: boolean }>(route.name)({ hasNews: true }));
    goOn();
  }, [data, goOn, isAutofillDone, isAutofilled, isOver, isRenewing, isShort, route.name, translate]);

  return (
    <FlowStepContent
      route={route}
      centerContentWhenNotScrollable
      nextButtonCustomText={isShort ? undefined : translate('UIControls.OK')}
      onNextPress={isHeldUp ? goOn : isShort ? undefined : isNeededNext ? close : goOn}
    >
      <PresentationView
        ImageComponent={LoadingImage}
        title={title ?? translate('UIControls.checkingDocuments')}
        subtitle={
          description ??
          translate(isShort ? 'identity-verification.pending.selfie.description' : 'identity-verification.pending.description')
        }
      />
      {children}
    </FlowStepContent>
  );
}
