import { dispatch } from '@/core/centralStore/centralStore';
import { getOpenScreens, subscribeToOpenScreens } from '@/core/layout/places';
import type { PieId } from '@/core/schemas/pies';
import {
  ChoosePieTypeToCreateScreenId,
  CopyInstitutionalPieScreenId,
  CopySocialPieScreenId,
  CreatePieScreenIds,
  StartInvestingWithPiesScreenId,
} from '@/features/pies/createPieScreenIds';
import { useGetInstitutionalPie, useGetInstitutionalPieGroup } from '@/features/pies/institutionalPieEndpoints';
import { pieArch } from '@/features/pies/pieArch';
import { notificationsSlice } from '@/store/customer/notificationsSlice';
import { CreatePieStateManagerActions, getCreatePieStateManagerValue } from '../createPieState';
import { CreatePieActions, getCreatePieValue } from './createPieStore';
import { getSuggestedName } from './suggestedName';

const SUSPEND_REASON = 'create-pie-flow-started';
const { addSuspendReason, removeSuspendReason } = notificationsSlice.actions;

const institutionalScreens: readonly string[] = Object.values(CopyInstitutionalPieScreenId);
const socialScreens: readonly string[] = Object.values(CopySocialPieScreenId);

let stopFollowing: (() => void) | undefined;

const getCurrentScreen = (): string | undefined =>
  getOpenScreens().findLast(({ screenId }) => CreatePieScreenIds.includes(screenId))?.screenId;

/**
 * Makes a pie through the screens that `openFirstScreen` begins, and ends it when the last of them has gone. A screen that
 * replaces all others is there before they go. Answers what `openFirstScreen` does; nothing while another start is under way.
 */
export async function runCreatePieFlow(openFirstScreen: () => Promise<boolean>): Promise<boolean> {
  if (stopFollowing) return false;
  let isStarting = true;
  const follow = () => {
    const screenId = getCurrentScreen();
    if (screenId) showCurrentScreen(screenId);
    else if (!isStarting) end();
  };
  stopFollowing = subscribeToOpenScreens(follow);
  dispatch(addSuspendReason(SUSPEND_REASON));
  try {
    return await openFirstScreen();
  } finally {
    isStarting = false;
    follow();
  }
}

/** The new pie's id, once the flow has ended; nothing when it ended without one, or none is open. */
export const waitForCreatedPie = async (): Promise<PieId | undefined> =>
  stopFollowing && (await pieArch.waitFor('createPieFlowFinished')).pieId;

/** The kind of pie goes by the screens that the customer came through. */
function showCurrentScreen(screenId: string): void {
  if (screenId === getCreatePieStateManagerValue('currentScreen')) return;
  const { setCurrentScreen, setPieType } = CreatePieStateManagerActions;
  setCurrentScreen(screenId);
  if (screenId === StartInvestingWithPiesScreenId || screenId === ChoosePieTypeToCreateScreenId) {
    // What was looked at there isn't what will be made, nor what it will be called after.
    setPieType(undefined);
    if (getCreatePieValue('name') === getSuggestedName()) CreatePieActions.setName(undefined);
    CreatePieActions.forgetCopiedPie();
  } else if (institutionalScreens.includes(screenId)) setPieType('institutional');
  else if (socialScreens.includes(screenId)) setPieType('social');
  else if (!getCreatePieStateManagerValue('pieType')) setPieType('custom');
}

function end(): void {
  stopFollowing?.();
  stopFollowing = undefined;
  const pieId = getCreatePieStateManagerValue('createdPieId');
  if (getCreatePieStateManagerValue('shouldResetInstitutionalEndpointsData')) {
    useGetInstitutionalPieGroup.reset();
    useGetInstitutionalPie.reset();
  }
  CreatePieActions.reset();
  CreatePieStateManagerActions.reset();
  dispatch(removeSuspendReason(SUSPEND_REASON));
  pieArch.emit('createPieFlowFinished', { pieId });
}
