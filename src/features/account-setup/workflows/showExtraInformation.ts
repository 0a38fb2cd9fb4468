/*
 * Opens a flyout with more on the question at hand and logs that it was shown. It does so only
 * while the account setup is the current flow and has a step on its path; otherwise it returns
 * without a trace.
 */
import type { PayloadAction } from '@reduxjs/toolkit';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { getReduxState } from '@/core/centralStore/centralStore';
import { appArch } from '@/core/util/appArch';
import { extractFlowStepIdFromStep } from '@/features/flows/flowDefinitions';
import { getFlow } from '@/features/flows/flowsSlice';
import { dismissKeyboard } from '@/platform/keyboard';
import { getFlowEventProperties } from '../steps/createSetupStep';

/**
 * `type` becomes the name of the flyout, and `params` reach it unchanged.
 */
type Link = { type: 'information' | 'elements'; params: Record<string, unknown> };

/** More on what a question asks for. */
// oxlint-disable-next-line require-yield -- a workflow of the account
export function* onOpenExtraInfoLink({ payload: { type, params } }: PayloadAction<Link>) {
  const state = getReduxState(getFlow);
  const top = state.flow === 'account-setup' ? state.graphPath.at(-1) : undefined;
  if (!state.flow || !top) return;
  // A step that was completed earlier counts as being edited.
  AmplitudeLogger.logEvent('account-setup-extra-info-shown', {
    ...getFlowEventProperties(state),
    flowStepId: extractFlowStepIdFromStep(top.step),
    isEditingStep: state.visitedSteps[top.step]?.isCompleted === true,
  });
  dismissKeyboard();
  appArch.emit('openFlyout', { name: type, params });
}
