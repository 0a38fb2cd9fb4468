import { coverWhileSlow, startGlobalLoaderDebounced } from '@/core/ui/components/globalLoader';
import { awaitBriefly } from '@/core/util/time';
import { ensureAccountHasUnrestrictedTrading } from '@/features/account-setup/ensureAccountHasUnrestrictedTrading';
import { CopySocialPieScreenId } from '@/features/pies/createPieScreenIds';
import { fetchPieMinInvestmentFromSlices } from '@/features/pies/pieInvestmentLimits';
import { ensureAccountCanCreateSocialPies } from '@/features/social/ensureAccountCanCreateSocialPies';
import { useGetSharedPieById } from '@/features/social/socialPieEndpoints';
import { convertSocialPieSliceToPieSliceWithoutTradingInfo } from '@/features/social/socialPies';
import { ensureCustomerHasAcceptedSocialDisclaimer } from '@/features/social/socialTerms';
import { CreatePieStateManagerActions, getCreatePieFlowNumber } from '../createPieState';
import { getCreatePieValue } from '../new-pie/createPieStore';
import { type CopySocialPieOverviewParams, copySocialPieAdjustAllocationScreen } from './copySocialPieScreens';
import { prepareCreatePieStateForCopySocialPieAdjustAllocation } from './prepareCopyOfSocialPie';

/** It is merely at hand then: the screen opens without it as well. */
export async function fetchMinInvestmentOfCopy(): Promise<void> {
  const slices = getCreatePieValue('socialPie')?.slices;
  if (slices) await awaitBriefly(fetchPieMinInvestmentFromSlices(slices));
}

/** A pie that isn't shared any more is copied without a look at it. */
export async function prepareOverview({ id, name, slices, lastUpdated }: CopySocialPieOverviewParams): Promise<{ continue: boolean }> {
  const flow = getCreatePieFlowNumber();
  if (!ensureAccountCanCreateSocialPies()) return { continue: false };
  if (!(await ensureCustomerHasAcceptedSocialDisclaimer({ sourceUI: 'pie' }))) return { continue: false };
  const shared = await coverWhileSlow(useGetSharedPieById.execute({ query: { id } }));
  if (shared.ok) return { continue: true };
  // Who has left meanwhile makes no pie any more, or another one.
  if (flow !== getCreatePieFlowNumber() || !(await ensureAccountHasUnrestrictedTrading())) return { continue: false };
  const copy = { id, name, lastUpdated, slices: slices.map(convertSocialPieSliceToPieSliceWithoutTradingInfo) };
  // One that ends before a notice shows, or it would lie over that.
  const startLoader = () => startGlobalLoaderDebounced('with-mask', 300);
  if (await prepareCreatePieStateForCopySocialPieAdjustAllocation(copy, { startLoader })) {
    CreatePieStateManagerActions.setMainScreen(CopySocialPieScreenId.adjustAllocation);
    await coverWhileSlow(copySocialPieAdjustAllocationScreen.open());
  }
  return { continue: false };
}
