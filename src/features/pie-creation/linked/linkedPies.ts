/*
 * Finds out whether a copied pie still matches the one it came from, and supplies the original's
 * slices, name and owner for showing and for taking changes over. There are two paths: a
 * ready-made original is compared by its holdings, which come from its endpoint, while another
 * customer's is compared by time, from link information kept in socialPiesSlice in one group per
 * pie. The code that fetches holds that group first, and the selectors and hooks that read it only
 * look at what the store has by then. Components use the hooks; the plain functions answer a
 * caller that asks once.
 */
import { useEffect, useMemo, useState } from 'react';
import { dispatch, getReduxState, useReduxState } from '@/core/centralStore/centralStore';
import { getFetchSocialPieLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { holdGroup } from '@/core/centralStore/useGroup';
import { selectPref } from '@/core/flags/prefsSlice';
import { useFetchAgain } from '@/core/layout/useFetchAgain';
import type { Pie, PieId } from '@/core/schemas/pies';
import type { SocialPie, SocialPieLinkInfo } from '@/core/schemas/socialPies';
import { EmptyArray, EmptyObject } from '@/core/util/empty';
import { useEventCallback } from '@/core/util/hooks';
import { useGetInstitutionalPie } from '@/features/pies/institutionalPieEndpoints';
import type { InstitutionalPie } from '@/features/pies/pieSchemas';
import { getArePieSlicesDifferent } from '@/features/pies/pieSlices';
import { piesSlice } from '@/features/pies/piesSlice';
import { getPie, useIsInstitutionalPie, usePie, usePieInstitutionalPieId } from '@/features/pies/pieStore';
import { fetchSocialOwnPie } from '@/features/social/fetchSocialPies';
import { useGetOwnPie } from '@/features/social/socialPieEndpoints';
import { convertSocialPieSliceToPieSliceWithPercentsOnly } from '@/features/social/socialPies';
import { EmptySocialPiesGroup, getPieLinkInfoGroupId, socialPiesSlice } from '@/features/social/socialPiesSlice';
import { getAccountType } from '@/store/customer/customer';

// Pies that follow the one that they were copied from: a ready-made one, or another customer's

type State = { socialPies: Parameters<typeof socialPiesSlice.selectors.selectEntities>[0] };
type Slice = { ticker: string; expectedShare: number };
type Id = PieId | undefined;

const { selectEntities, selectGroupProp } = socialPiesSlice.selectors;
const { fetchOwnPie } = socialPiesSlice.actions.group;
const group = { state: EmptySocialPiesGroup };

/**
 * Indexed by the id of the copy. A pie without an entry gives undefined, which getIsOlder takes as
 * not known.
 */
const selectAcceptedTimes = selectPref('account', 'socialPieLastUpdateAcceptedDateByPieId');
const toText = (pieId: Id): string => pieId?.toString() ?? '';
const readLinkInfo = ({ socialPies }: State, pieId: Id): SocialPieLinkInfo | undefined =>
  selectGroupProp(socialPies, getPieLinkInfoGroupId(toText(pieId)), 'linkInfo');
/**
 * The original is the second entity of the group, so a group that isn't loaded, or has a single
 * entity, gives undefined.
 */
const readOriginal = ({ socialPies }: State, pieId: Id): SocialPie | undefined =>
  selectEntities(socialPies, getPieLinkInfoGroupId(toText(pieId)))?.[1];

// Another customer's

/** Keeps what the community knows of the pie for as long as this is on display. A practice account has no part in that. */
export function useFetchSocialPieLinkedData(pieId: Id): { loading: boolean } {
  const id = toText(pieId);
  const groupId = getPieLinkInfoGroupId(id);
  const isReadyMade = useIsInstitutionalPie(pieId);
  // Read once, when the component mounts; a later change of account type isn't noticed by a
  // component that stays mounted.
  const [accountType] = useState(getAccountType);
  // A ready-made original is left out because useInstitutionalPieOf gets its data from another
  // endpoint.
  const isNeeded = accountType !== 'DEMO' && !!id && !isReadyMade;
  const loading = useReduxState(selectIsLoading(getFetchSocialPieLoader(id)));
  const isThere = useReduxState(({ socialPies }: State) => !!selectEntities(socialPies, groupId)?.length);
  // The group is held before the request goes out, so that there is a holder when the answer
  // arrives. Returning the release makes React let go of the old group before the next one is
  // held, and also on unmount. The dependencies are plain values, so an ordinary render doesn't
  // send the request again.
  useEffect(() => {
    if (!isNeeded) return;
    const release = holdGroup(socialPiesSlice, groupId, group);
    dispatch(fetchOwnPie(groupId, { id }));
    return release;
  }, [isNeeded, groupId, id]);
  // Another request needs an empty group and no request under way. Entities that are there already
  // stop it, however old they are.
  useFetchAgain(isNeeded && !isThere && !loading, () => dispatch(fetchOwnPie(groupId, { id })));
  return { loading };
}

/** When the original changed last, in milliseconds; nothing once it has gone. */
export function getOriginalPieLastUpdateTimestamp(state: State, pieId: Id): number | undefined {
  // Any status other than "healthy" gives undefined, as does a group that isn't loaded. Callers
  // can't tell these two apart by the result, and both end up as "not known" in getIsOlder.
  const linkInfo = readLinkInfo(state, pieId);
  return linkInfo?.status === 'healthy' ? linkInfo.latestUpdate.timestamp : undefined;
}
export const useOriginalPieLastUpdateTimestamp = (pieId: Id): number | undefined =>
  useReduxState((state: State) => getOriginalPieLastUpdateTimestamp(state, pieId));

export const useSocialPieLinkInfo = (pieId: Id): SocialPieLinkInfo | undefined =>
  useReduxState((state: State) => readLinkInfo(state, pieId));
/** Nothing while it isn't known, or has gone. */
export const useOriginalPie = (pieId: Id): SocialPie | undefined => useReduxState((state: State) => readOriginal(state, pieId));
export const useOriginalPieName = (pieId: Id): string | undefined => useOriginalPie(pieId)?.name;

export function useOriginalPieSlices(pieId: Id): readonly Slice[] | undefined {
  // map makes a new array each time, so the memo keeps the result the same for as long as the
  // store holds the same slices.
  const slices = useOriginalPie(pieId)?.slices;
  return useMemo(() => slices?.map(convertSocialPieSliceToPieSliceWithPercentsOnly), [slices]);
}

type Owner = { username?: string; avatarUrl?: string };

/** Also of an original that isn't shared any more. */
export function useOriginalPieOwnerInfo(pieId: Id): Owner {
  const linkInfo = useSocialPieLinkInfo(pieId);
  const creator = useOriginalPie(pieId)?.creator;
  // The link's status decides the source. A healthy link takes the name and picture from the
  // original's creator, and gives an empty owner while the original itself isn't there; any other
  // status takes them from the link information, which carries its own copy of both.
  return useMemo((): Owner => {
    if (!linkInfo) return EmptyObject;
    if (linkInfo.status !== 'healthy') return { username: linkInfo.ownerUsername, avatarUrl: linkInfo.ownerAvatarUrl };
    return creator ? { username: creator.username, avatarUrl: creator.avatarUrl } : EmptyObject;
  }, [linkInfo, creator]);
}

/** By what is known already. @public */
export const getIsPieShared = (pieId: PieId): boolean =>
  useGetOwnPie.getData({ path: { id: toText(pieId) }, query: {} })?.data.isShared ?? false;

// A ready-made one

type Holdings = InstitutionalPie['holdings'];

export function useInstitutionalPieOf(pieId: Id) {
  // Undefined for a pie that doesn't follow a ready-made one; null then goes in place of a
  // request.
  const institutionalPieId = usePieInstitutionalPieId(pieId);
  return useGetInstitutionalPie(
    useMemo(() => (institutionalPieId === undefined ? null : { path: { pieId: institutionalPieId }, query: {} }), [institutionalPieId]),
  );
}

/**
 * The number is carried over without scaling, just as getIsBehind does in the other direction, so
 * both sides of the comparison use one unit. Unknown holdings give an empty list, not undefined.
 */
export const convertHoldingsToSlices = (holdings: Holdings | undefined): readonly Slice[] =>
  holdings?.map(({ ticker, percent }) => ({ ticker, expectedShare: percent })) ?? EmptyArray;
export const useInstitutionalPieChartSlices = (holdings: Holdings | undefined): readonly Slice[] =>
  useMemo(() => convertHoldingsToSlices(holdings), [holdings]);

// Whether the original has changed

/** A pie that follows a ready-made one should hold just what that does. */
function getIsBehind(pie: Pie | undefined, holdings: Holdings | undefined): boolean {
  // An empty or unknown side counts as "not behind", so nothing is offered while either the pie or
  // its original is still loading.
  if (!pie?.instruments.length || !holdings?.length) return false;
  // Slices with a share of 0 are left out before comparing. With A 0.6, B 0.4 and C 0 in the pie,
  // only A and B are compared with the original, so a C that it no longer has makes no difference.
  const own = pie.instruments
    .filter(({ expectedShare }) => expectedShare !== 0)
    .map(({ ticker, expectedShare }) => ({ ticker, percent: expectedShare }));
  return getArePieSlicesDifferent(holdings, own);
}

/** What the customer has taken over, or copied, is as old as that. Nothing where either isn't known. */
const getIsOlder = (accepted: number | undefined, latestUpdate: number | undefined): boolean | undefined =>
  accepted && latestUpdate ? accepted < latestUpdate : undefined;

/** Whether there is a change that the customer hasn't taken over; `fallback` where nobody can tell. */
export function useIsPieUpdateAvailable(pieId: PieId, fallback: boolean): boolean {
  // Called for its effect: it fills the group that the timestamp below is read from. Without it
  // the answer could stay at the fallback.
  useFetchSocialPieLinkedData(pieId);
  const pie = usePie(pieId);
  const { data: original } = useInstitutionalPieOf(pieId);
  const accepted = useReduxState(selectAcceptedTimes)[pieId];
  // Accepted at 1000 with an original changed at 2000 gives true; two equal times give false. A
  // missing time, or a time of 0, gives undefined.
  const isOlder = getIsOlder(accepted, useOriginalPieLastUpdateTimestamp(pieId));
  const isBehind = useMemo(() => getIsBehind(pie, original?.holdings), [pie, original]);
  // A ready-made original never uses the fallback. For the other kind only undefined does: a false
  // from the comparison of times stands.
  return useIsInstitutionalPie(pieId) ? isBehind : (isOlder ?? fallback);
}

/** The same for whoever asks once; nothing where nobody can tell. */
export async function getIsPieUpdateAvailable(pieId: PieId): Promise<boolean | undefined> {
  const pie = getPie(pieId);
  if (pie?.institutionalPieId !== undefined) {
    // No group is held on this path, because the answer is used directly and not read back from
    // the store.
    const original = await useGetInstitutionalPie.execute({ path: { pieId: pie.institutionalPieId }, query: {} });
    return original.ok && getIsBehind(pie, original.data.holdings);
  }
  if (getAccountType() === 'DEMO') return undefined;
  const groupId = getPieLinkInfoGroupId(toText(pieId));
  // Held until the timestamp has been read below. The finally block lets go on every way out, also
  // when the fetch throws; otherwise the group would keep this holder.
  const release = holdGroup(socialPiesSlice, groupId, group);
  try {
    await fetchSocialOwnPie({ id: toText(pieId), groupId });
    // The result of the fetch isn't looked at. What counts is what the store has afterwards, so
    // this has to come after the await.
    const latestUpdate = getReduxState((state: State) => getOriginalPieLastUpdateTimestamp(state, pieId));
    return getIsOlder(getReduxState(selectAcceptedTimes)[pieId], latestUpdate);
  } finally {
    release();
  }
}

/** Lets the customer look at the changes and take them over. */
export function useReviewPieUpdate(pieId: PieId): () => void {
  useFetchSocialPieLinkedData(pieId);
  const readyMade = useInstitutionalPieChartSlices(useInstitutionalPieOf(pieId).data?.holdings);
  const social = useOriginalPieSlices(pieId);
  // Both sources are read on every render, since hooks can't be called conditionally, and the
  // choice is made afterwards.
  const originalPieSlices = useIsInstitutionalPie(pieId) ? readyMade : social;
  return useEventCallback(() => {
    // While the original's slices are unknown or empty, pressing does nothing. Sending an empty
    // list on would offer the customer a pie without slices.
    if (originalPieSlices?.length) dispatch(piesSlice.actions.updateCopiedPie({ pieId, originalPieSlices }));
  });
}
