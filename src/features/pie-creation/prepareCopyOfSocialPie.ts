import { ServerTime } from '@/core/util/serverTime';
import { CreatePieActions, getCreatePieValue } from './createPieStore';
import { getSupportedSlicesForSocialPie } from './getSupportedSlicesForSocialPie';

type SocialPie = NonNullable<ReturnType<typeof getCreatePieValue<'socialPie'>>>;

/** Chooses that pie, with what of it can be held. False when it can't be copied, or nobody can tell. */
export async function prepareCreatePieStateForCopySocialPieAdjustAllocation(
  socialPie: SocialPie,
  loader?: { startLoader: () => () => unknown },
): Promise<boolean> {
  // What changes in the original from now on isn't in the copy.
  CreatePieActions.setSocialPie({ ...socialPie, lastUpdated: socialPie.lastUpdated ?? ServerTime.now() });
  const slices = await getSupportedSlicesForSocialPie(socialPie.slices, loader?.startLoader);
  if (!slices) return false;
  CreatePieActions.setSocialPieSlices(slices);
  return true;
}
