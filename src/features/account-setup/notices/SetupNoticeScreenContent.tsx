/*
 * Makes the screen of a notice step from a picture, an alignment and an action, while its texts
 * and waiting time arrive as route params. Until that time the button is off and the fine print
 * says when it comes on. After that, a press dispatches the flow action chosen by `onPress`, or
 * completes the step if none was chosen.
 */
import type { ComponentType } from 'react';
import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { retryAccountSetupTestLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { readMoment } from '@/core/util/calendarDate';
import { useTimeReached } from '@/core/util/timers';
import type { FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { flowsSlice } from '@/features/flows/flowsSlice';
import { FlowStepContent } from '@/features/flows/FlowStepContent';
import { useFlowStepCompleted } from '@/features/flows/flowSteps';

export type SetupNoticeInput = {
  title?: string;
  description?: string;
  buttonText?: string;
  /** Until then the button does nothing; then the service is asked. */
  availableAfter?: string | null;
};

type Options = {
  Image: ComponentType;
  alignCenter?: boolean;
  /** What its button does in place of completing the step. */
  onPress?: 'close' | 'retry-test' | 'retry-financial-details' | 'update-information';
};

const { close, accountSetupRetryCFDTest, accountSetupRetryFinancialDetailsPhase, accountSetupUpdateInformation } = flowsSlice.actions;
/**
 * Close is wrapped because its action takes an explicit undefined, while useReduxAction is handed
 * any of these in the same way.
 */
const actions = {
  close: () => close(undefined),
  'retry-test': accountSetupRetryCFDTest,
  'retry-financial-details': accountSetupRetryFinancialDetailsPhase,
  'update-information': accountSetupUpdateInformation,
};

/** A picture and a few words, with a button that may have to wait for its time. */
export const createSetupNoticeScreen = ({ Image, alignCenter, onPress }: Options): ComponentType<FlowStepScreenProps<SetupNoticeInput>> =>
  function SetupNoticeScreenContent({ route }) {
    const { title, description, buttonText, availableAfter } = route.params;
    const translate = useTranslate();
    const formatDate = useDateFormatter('1 Jan 1970, 00:00');
    const complete = useFlowStepCompleted(route.name);
    // Hooks have to run on every render, so without `onPress` this falls back to close. That
    // fallback is never dispatched, because the press then completes the step.
    const act = useReduxAction(actions[onPress ?? 'close']);
    const closeFlow = useReduxAction(actions.close);
    const isRetrying = useReduxState(selectIsLoading(retryAccountSetupTestLoader));
    const deadline = readMoment(availableAfter);
    // No deadline counts as reached, so a notice without one can be left at once.
    const hasCome = useTimeReached(deadline) || !deadline;
    // The retry and update actions may be locked for a long time, so those screens get a second
    // button that closes the flow. With 'close' it would only repeat the main button.
    const isWaiting = onPress !== undefined && onPress !== 'close';
    return (
      <FlowStepContent
        route={route}
        centerContentWhenNotScrollable
        nextButtonCustomText={buttonText}
        isNextEnabled={hasCome}
        isNextLoading={isRetrying}
        onNextPress={() => {
          // Checked here as well, so that the action itself waits and not just the look of the
          // button.
          if (hasCome) (onPress ? act : complete)();
        }}
        bottomActionsProps={{
          finePrint: hasCome ? undefined : translate('UIControls.availableAfterDate', { date: formatDate(deadline) }),
          secondaryButton: isWaiting ? { text: translate('UIControls.close'), onPress: closeFlow } : undefined,
        }}
      >
        <PresentationView ImageComponent={Image} title={title} subtitle={description} alignCenter={alignCenter} />
      </FlowStepContent>
    );
  };
