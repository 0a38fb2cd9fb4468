import { ServerTime } from '@/core/util/serverTime';
import { CreatePieActions, getCreatePieValue } from '../new-pie/createPieStore';
import { getSupportedSlicesForSocialPie } from './getSupportedSlicesForSocialPie';

type SocialPie = NonNullable<ReturnType<typeof getCreatePieValue<'socialPie'>>>;

/** Chooses that pie, with what of it can be held. False when it can't be copied, nobody can tell, or the customer went back. */
export async function prepareCreatePieStateForCopySocialPieAdjustAllocation(
  socialPie: SocialPie,
  loader?: { startLoader: () => () => unknown },
): Promise<boolean> {
  // What changes in the original from now on isn't in the copy.
  const chosen = { ...socialPie, lastUpdated: socialPie.lastUpdated ?? ServerTime.now() };
  CreatePieActions.setSocialPie(chosen);
  const isStillChosen = () => getCreatePieValue('socialPie') === chosen;
  const slices = await getSupportedSlicesForSocialPie(socialPie.slices, { ...loader, isStillWanted: isStillChosen });
  if (!slices) return false;
  CreatePieActions.setSocialPieSlices(slices);
  return true;
}
