/*
 * Handles a press on a question's extra-information link: it reads the open flow, logs which step
 * the customer was on and whether that step had been completed before, then opens the flyout with
 * the params of the action.
 */
import type { PayloadAction } from '@reduxjs/toolkit';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { getReduxState } from '@/core/centralStore/centralStore';
import { type InformationFlyoutParams, informationFlyout } from '@/core/ui/components/generalFlyouts';
import { extractFlowStepIdFromStep } from '@/features/flows/flowDefinitions';
import { getFlow } from '@/features/flows/flowsSlice';
import { dismissKeyboard } from '@/platform/keyboard';
import { getFlowEventProperties } from '../flow/createSetupStep';

/** More on what a question asks for. */
// oxlint-disable-next-line require-yield -- a workflow of the account
export function* onOpenExtraInfoLink({ payload: { params } }: PayloadAction<{ params: InformationFlyoutParams }>) {
  const state = getReduxState(getFlow);
  // The last entry of the path is the current step; with another flow or an empty path, nothing is
  // logged or opened.
  const top = state.flow === 'account-setup' ? state.graphPath.at(-1) : undefined;
  if (!state.flow || !top) return;
  AmplitudeLogger.logEvent('account-setup-extra-info-shown', {
    ...getFlowEventProperties(state),
    flowStepId: extractFlowStepIdFromStep(top.step),
    isEditingStep: state.visitedSteps[top.step]?.isCompleted === true,
  });
  dismissKeyboard();
  void informationFlyout.open(params);
}
