import { dispatch } from '@/core/centralStore/centralStore';
import { getFetchSocialPieLoader, withLoader } from '@/core/centralStore/loaders';
import type { SocialPie, SocialPieLinkData } from '@/core/schemas/socialPies';
import { getWish } from './messages/settleWish';
import { useGetOwnSocialProfile } from './ownSocialProfile';
import { withOwnPieChoices } from './socialPieChoices';
import { type SocialPieAnswer, useGetOwnPie, useGetSharedPieById, useGetSharedPieByPublicId } from './socialPieEndpoints';
import {
  EmptySocialPiesGroup,
  type SharedPieQuery,
  getPieLinkInfoGroupId,
  getSharedPieGroupName,
  socialPiesSlice,
} from './socialPiesSlice';

const { createIfNotExists, addOne, replaceAll, setLinkInfo } = socialPiesSlice.actions.group;
const state = { state: EmptySocialPiesGroup };

const noteOwnProfile = ({ ownProfile }: SocialPieAnswer): void => {
  if (ownProfile) useGetOwnSocialProfile.setData({}, { data: ownProfile });
};

function fillLinkInfoGroup(groupId: string, pie: SocialPie, link?: SocialPieLinkData): void {
  dispatch(createIfNotExists(groupId, state));
  dispatch(setLinkInfo(groupId, link?.linkInfo));
  dispatch(replaceAll(groupId, link?.originalPie ? [pie, link.originalPie] : [pie]));
}

/** Keeps how a pie stands to the one that it was copied from. */
export const createSocialLinkInfoGroup = (pie: SocialPie, link: SocialPieLinkData): void =>
  fillLinkInfoGroup(getPieLinkInfoGroupId(pie.id), pie, link);

/** Of what the customer wants: that others see the pie, or don't. */
export const getSharingKey = (pieId: string): string => `sharing of pie ${pieId}`;

/** Puts what the community knows of one of the customer's own pies into the group. A failure leaves that as it was. */
export async function fetchSocialOwnPie({ id, groupId }: { id: string; groupId: string }): Promise<void> {
  const askedAt = Date.now();
  const result = await useGetOwnPie.execute({ path: { id }, query: {} });
  if (!result.ok) return;
  noteOwnProfile(result.data);
  const { data: pie, linkData } = result.data;
  const isShared = getWish<boolean>(getSharingKey(id), askedAt)?.value ?? pie.isShared;
  fillLinkInfoGroup(groupId, { ...pie, isShared }, linkData);
}

/** Fetches a pie of the community and keeps it for its page. Nothing after a failure, which has been told to the customer. */
export async function fetchAndConsumeSharedPie(
  { originalPieSlices, originalAverageAnnualReturn, ...query }: SharedPieQuery,
  getGroupId: (pie: SocialPie) => string = ({ id }) => getSharedPieGroupName(id),
  /** Nobody shares it any more. Who asks for that draws every other failure, and tries again by themselves. */
  onGone?: () => void,
): Promise<SocialPie | undefined> {
  const loader = getFetchSocialPieLoader('id' in query ? query.id : query.publicId);
  const askedAt = Date.now();
  return withLoader(loader, async () => {
    // An earlier answer lacks what the customer has done with the pie since.
    const anew = { staleAfterMs: 0 };
    const result = await ('id' in query
      ? useGetSharedPieById.execute({ query }, anew)
      : useGetSharedPieByPublicId.execute({ query }, anew));
    if (!result.ok) {
      const isGone = result.error.statusCode === 404;
      if (isGone) onGone?.();
      if (isGone || !onGone) result.error.handle();
      return undefined;
    }
    noteOwnProfile(result.data);
    const { data, linkData } = result.data;
    const pie = {
      ...withOwnPieChoices(data, askedAt),
      ...(originalPieSlices && { slices: originalPieSlices }),
      ...(originalAverageAnnualReturn !== undefined && { avgAnnualReturn: originalAverageAnnualReturn }),
    };
    const groupId = getGroupId(pie);
    dispatch(createIfNotExists(groupId, state));
    dispatch(addOne(groupId, pie));
    if (linkData) createSocialLinkInfoGroup(pie, linkData);
    return pie;
  });
}

/** After the comment has gone that stood for all. What else is shown of the pie stays: it may be as somebody has copied it. */
export async function refreshPieComments(id: string): Promise<void> {
  const result = await useGetSharedPieById.execute({ query: { id } }, { staleAfterMs: 0 });
  if (result.ok) dispatch(socialPiesSlice.actions.entity.setComments(id, result.data.data));
}
