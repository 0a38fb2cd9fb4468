/*
 * Asks whether tracking is allowed, as a setup step with two buttons in place of the usual next
 * button. A press stores the answer in the step's state and completes the step, and working out
 * the output then saves it as the cookie consent.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { AnalyticsTrackingConsentContent } from '@/features/customer-details/AnalyticsTrackingConsentContent';
import { getShouldAskForGoogleCookiesConsent, setGoogleCookiesConsentStatus } from '@/features/customer-details/googleCookiesConsent';
import type { FlowStepBehaviour, FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { useFlowNextButton } from '@/features/flows/FlowNextButton';
import { FlowStepContent } from '@/features/flows/FlowStepContent';
import { useFlowStepCompleted } from '@/features/flows/flowSteps';
import { useStepState } from '@/features/flows/useStepState';
import { accountSetupSteps } from '../flow/accountSetupSteps';
import { createSetupStep } from '../flow/createSetupStep';

/**
 * Undefined means not answered, which must stay distinct from false, a refusal.
 */
type State = { trackingAllowed?: boolean };

function TrackingTransparencyStepScreenContent({ route }: FlowStepScreenProps) {
  const translate = useTranslate();
  const [{ trackingAllowed }, change] = useStepState<State>(route.name);
  const complete = useFlowStepCompleted(route.name);
  // One loading flag serves both buttons; the stored answer decides which of them shows it.
  const { loading } = useFlowNextButton({});
  // Makes the press handler for one answer. The answer is stored before completing, since the
  // output is read from that state.
  const answer = (isAllowed: boolean) => () => {
    change({ trackingAllowed: isAllowed });
    complete();
  };
  return (
    <FlowStepContent
      route={route}
      centerContentWhenNotScrollable
      bottomActionsProps={{
        horizontal: true,
        primaryButton: {
          text: translate('UIControls.allow'),
          testID: 'allow-tracking-and-analytics',
          loading: loading && trackingAllowed === true,
          onPress: answer(true),
        },
        secondaryButton: {
          text: translate('UIControls.dontAllow'),
          loading: loading && trackingAllowed !== true,
          onPress: answer(false),
        },
      }}
    >
      <AnalyticsTrackingConsentContent />
    </FlowStepContent>
  );
}

const step = accountSetupSteps.toStepId('tracking-transparency');

export const trackingStep = createSetupStep('tracking-transparency', {
  screenComponent: TrackingTransparencyStepScreenContent as FlowStepBehaviour['screenComponent'],
  // Where no consent has to be asked for, the step can complete without its screen.
  canCompleteWithoutUserInput: () => !getShouldAskForGoogleCookiesConsent(),
  getOutputFromInputAndState({ state: { trackingAllowed } }: { state: State }) {
    // A step completed without an answer leaves the saved consent untouched instead of recording a
    // refusal.
    if (trackingAllowed !== undefined) setGoogleCookiesConsentStatus(trackingAllowed);
    return { step };
  },
});
