import { getReduxState, useReduxState } from '@/core/centralStore/centralStore';
import type { PieId } from '@/core/schemas/pies';
import type { SocialPie, SocialPieSlice } from '@/core/schemas/socialPies';
import { getSharedPieGroupName, socialPiesSlice } from './socialPiesSlice';

type State = { socialPies: Parameters<typeof socialPiesSlice.selectors.selectEntity>[0] };
/** Of a customer's own pie, or of another of the community. */
type Id = PieId | string;

const { selectEntity, selectGroupProp } = socialPiesSlice.selectors;

// Of what was fetched of them

export const getSocialPie = ({ socialPies }: State, pieId: Id): SocialPie | undefined => selectEntity(socialPies, String(pieId));
export const getSocialPieViews = (state: State, pieId: Id): number => getSocialPie(state, pieId)?.views ?? 0;
export const getSocialPieCopies = (state: State, pieId: Id): number => getSocialPie(state, pieId)?.copies ?? 0;
export const getSocialPieComments = (state: State, pieId: Id): number => getSocialPie(state, pieId)?.comments ?? 0;

const follow =
  <Value>(select: (state: State, pieId: Id) => Value) =>
  (pieId: Id): Value =>
    useReduxState((state: State) => select(state, pieId));
export const useSocialPie = follow(getSocialPie);
/** @public */
export const useSocialPieViews = follow(getSocialPieViews);
/** @public */
export const useSocialPieCopies = follow(getSocialPieCopies);
/** @public */
export const useSocialPieComments = follow(getSocialPieComments);

/** Whether the page of that pie is what the customer looks at. */
export const getIsSharedPieInFront = (socialPieId: string): boolean =>
  getReduxState(({ socialPies }: State) => selectGroupProp(socialPies, getSharedPieGroupName(socialPieId), 'isGroupFocused') ?? false);

// Their slices, as pies have them

/** For rings, and to compare with a copy's. */
export const convertSocialPieSliceToPieSliceWithPercentsOnly = ({ ticker, share }: SocialPieSlice) => ({
  ticker,
  expectedShare: share,
  currentShare: 0,
});

/** For a pie that is being made. */
export const convertSocialPieSliceToPieSliceWithoutTradingInfo = ({ ticker, share }: SocialPieSlice) => ({
  ticker,
  expectedShare: share,
  issues: [],
});
