/*
 * Offers two mutations, to vote for a pie and to withdraw the vote, that show their effect before
 * the service answers. Both pass through `show`, which changes the cached answer of
 * useGetSharedPieById and the pies slice and returns the means to undo or to refetch.
 */
import { z } from 'zod';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { type SocialPieVoteDirection, SocialPieVoteSchema } from '@/core/schemas/socialPies';
import { useGetSharedPieById } from './socialPieEndpoints';
import { getSocialPie } from './socialPies';
import { socialPiesSlice } from './socialPiesSlice';

type Vote = SocialPieVoteDirection | undefined;
type Voted = { voteRating: number; userVote?: Vote };

const { setPieVoteRating, setPieUserVote } = socialPiesSlice.actions.entity;
/**
 * A switch from 'up' to 'down' moves the rating by two: 10 - 1 + (-1) = 8.
 */
const weigh = (vote: Vote): number => (vote === 'up' ? 1 : vote === 'down' ? -1 : 0);

/** What a pie's votes come to once the customer's own is that. */
export const applyVote = ({ voteRating, userVote }: Voted, vote: Vote): Voted => ({
  voteRating: voteRating - weigh(userVote) + weigh(vote),
  userVote: vote,
});

/** Shown at once, and taken back when the service refuses. */
function show(id: string, vote: Vote) {
  // Read before anything changes, as undo puts back this very pie. It is undefined when the slice
  // doesn't hold the pie; then only the cached answer changes.
  const pie = getReduxState((state: Parameters<typeof getSocialPie>[0]) => getSocialPie(state, id));
  const put = ({ voteRating, userVote }: Voted) => {
    dispatch(setPieVoteRating(id, voteRating));
    dispatch(setPieUserVote(id, userVote));
  };
  const payload = { query: { id } };
  // The cached answer is reckoned from its own numbers, which may differ from those in the slice.
  const change = useGetSharedPieById.updateData(payload, ({ data }) => void Object.assign(data, applyVote(data, vote)));
  if (pie) put(applyVote(pie, vote));
  return {
    // Both places have to be restored, or page and lists would disagree.
    undo() {
      change.undo();
      if (pie) put(pie);
    },
    async refetch() {
      // Goes past the cache. The slice is given the service's numbers only if the call succeeds.
      const now = await useGetSharedPieById.execute(payload, { staleAfterMs: 0 });
      if (now.ok) put(now.data.data);
      return now;
    },
  };
}

const path = '/rest/social/v1/votes';

export const useVoteForPie = createUseMutationEndpoint({
  endpoint: { route: { name: 'voteForPie', method: 'POST', path, payload: { body: SocialPieVoteSchema } } },
  onWillExecute: ({ body }) => show(body.targetId, body.direction),
});

export const useRemoveVoteForPie = createUseMutationEndpoint({
  endpoint: { route: { name: 'removeVoteForPie', method: 'DELETE', path, payload: { body: z.object({ targetId: z.string() }) } } },
  // Withdrawing is a vote of undefined, which weighs 0: 11 with an own 'up' becomes 10.
  onWillExecute: ({ body }) => show(body.targetId, undefined),
});
