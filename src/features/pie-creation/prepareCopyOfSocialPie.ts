import { CreatePieActions, getCreatePieValue } from './createPieStore';
import { getSupportedSlicesForSocialPie } from './getSupportedSlicesForSocialPie';

type SocialPie = NonNullable<ReturnType<typeof getCreatePieValue<'socialPie'>>>;

/** Chooses that pie, with what of it can be held. False when it can't be copied, or nobody can tell. */
export async function prepareCreatePieStateForCopySocialPieAdjustAllocation(
  socialPie: SocialPie,
  loader?: { startLoader: () => () => unknown },
): Promise<boolean> {
  CreatePieActions.setSocialPie(socialPie);
  const slices = await getSupportedSlicesForSocialPie(socialPie.slices, loader?.startLoader);
  if (!slices) return false;
  CreatePieActions.setSocialPieSlices(slices);
  return true;
}
