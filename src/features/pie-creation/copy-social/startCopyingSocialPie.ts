import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import type { PieId } from '@/core/schemas/pies';
import { startGlobalLoaderDebounced } from '@/core/ui/components/globalLoader';
import { EmptyArray } from '@/core/util/empty';
import { CopySocialPieScreenId } from '@/features/pies/createPieScreenIds';
import { ensureAccountCanCreateSocialPies } from '@/features/social/ensureAccountCanCreateSocialPies';
import { convertSocialPieSliceToPieSliceWithoutTradingInfo, getSocialPie } from '@/features/social/socialPies';
import { socialPiesSlice } from '@/features/social/socialPiesSlice';
import { CreatePieStateManagerActions, getCreatePieStateManagerValue } from '../createPieState';
import { persistSocialPieLastUpdateAcceptedDate } from '../linked/copiedPieUpdates';
import type { CreatePieFlowOptions } from '../openCreatePieFlow';
import { copySocialPieAdjustAllocationScreen, copySocialPieOverviewScreen } from './copySocialPieScreens';
import { prepareCreatePieStateForCopySocialPieAdjustAllocation } from './prepareCopyOfSocialPie';

const { setMainScreen } = CreatePieStateManagerActions;
const startLoader = () => startGlobalLoaderDebounced('with-mask', 300);

/** Opens its overview, or its slices where the mode asks for them. Answers whether one of them was shown. */
export async function startCopyingSocialPie({ mode, socialPieId: id, socialPieData = {} }: CreatePieFlowOptions): Promise<boolean> {
  if (id === undefined || !ensureAccountCanCreateSocialPies()) return false;
  const known = getReduxState((state: Parameters<typeof getSocialPie>[0]) => getSocialPie(state, id));
  const { averageAnnualReturn, lastUpdated } = socialPieData;
  const name = socialPieData.name ?? known?.name ?? '';
  // The copy is offered what has changed since `lastUpdated`: it begins with the slices of that day.
  const dated = lastUpdated === undefined ? undefined : socialPieData.slices;
  const slices = dated ?? known?.slices ?? socialPieData.slices ?? EmptyArray;
  if (mode === 'overview-and-copy-social-pie') {
    const overview = await copySocialPieOverviewScreen.open({ id, name, slices, averageAnnualReturn, lastUpdated, sourceUI: 'create-pie' });
    if (overview.ok) setMainScreen(CopySocialPieScreenId.overview);
    // In its place the slices may have come.
    return overview.ok || getCreatePieStateManagerValue('mainScreen') !== undefined;
  }
  const copy = { id, name, lastUpdated, slices: slices.map(convertSocialPieSliceToPieSliceWithoutTradingInfo) };
  if (!(await prepareCreatePieStateForCopySocialPieAdjustAllocation(copy, { startLoader }))) return false;
  setMainScreen(CopySocialPieScreenId.adjustAllocation);
  return (await copySocialPieAdjustAllocationScreen.open()).ok;
}

/** So that the copy is counted, and offered what changes in the original after `lastUpdated`, else from now on. */
export function noteSocialPieCopy(socialPieId: string, pieId: PieId, lastUpdated?: number): void {
  dispatch(socialPiesSlice.actions.entity.copied(socialPieId, pieId));
  persistSocialPieLastUpdateAcceptedDate(pieId, lastUpdated);
}
