/*
 * Carries out the customer's vote on a pie and keeps it, like the saving of a pie, from being
 * overwritten by older answers. A vote is shown in the pies slice and in the cached answer of
 * useGetSharedPieById, then sent, all under the guidance of settleWish. What has been chosen is
 * kept under a key for each pie, and withOwnPieChoices lays it over pies from requests that were
 * made earlier.
 */
import { z } from 'zod';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { type SocialPie, type SocialPieVoteDirection, SocialPieVoteSchema } from '@/core/schemas/socialPies';
import { weighVote } from './messages/messageChanges';
import { getWish, noteSettled, settleWish } from './messages/settleWish';
import { getOwnTies } from './profile/ownTies';
import { useGetSharedPieById } from './socialPieEndpoints';
import { getSocialPie } from './socialPies';
import { socialPiesSlice } from './socialPiesSlice';

type Vote = SocialPieVoteDirection | undefined;
/**
 * A missing userVote means that the customer hasn't voted.
 */
type Voted = { voteRating: number; userVote?: Vote };

const { setPieVoteRating, setPieUserVote } = socialPiesSlice.actions.entity;
const path = '/rest/social/v1/votes';

export const useVoteForPie = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'voteForPie', method: 'POST', path, payload: { body: SocialPieVoteSchema } },
    options: { isIdempotent: true },
  },
});

export const useRemoveVoteForPie = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'removeVoteForPie', method: 'DELETE', path, payload: { body: z.object({ targetId: z.string() }) } },
    options: { isIdempotent: true },
  },
});

/** What a pie's votes come to once the customer's own is that. */
export const applyVote = ({ voteRating, userVote }: Voted, vote: Vote): Voted => ({
  voteRating: voteRating - weighVote(userVote) + weighVote(vote),
  userVote: vote,
});

const read = (id: string) => getReduxState((state: Parameters<typeof getSocialPie>[0]) => getSocialPie(state, id));

/**
 * Rating and own vote are separate actions, but belong together: the next applyVote subtracts the
 * own vote from the rating, and would miscount if only one had been set.
 */
function put(id: string, { voteRating, userVote }: Voted): void {
  dispatch(setPieVoteRating(id, voteRating));
  dispatch(setPieUserVote(id, userVote));
}

/**
 * voteForPie and withOwnPieChoices have to use the same key, or the vote wouldn't be found again.
 */
const toKey = (id: string) => `vote for pie ${id}`;

/**
 * Apart from the vote's key, so that saving a pie and voting on it don't replace each other.
 */
const toSavingKey = (id: string) => `saving of pie ${id}`;
export const noteSaved = (id: string, savedAt: number | undefined): void => noteSettled(toSavingKey(id), savedAt);

/** The service, asked at that time, may have answered before it knew what the customer has chosen since. */
export function withOwnPieChoices(pie: SocialPie, askedAt: number): SocialPie {
  // The wish comes wrapped in an object, so a vote withdrawn, whose value is undefined, differs
  // from no wish at all.
  const vote = getWish<Vote>(toKey(pie.id), askedAt);
  const saving = getWish<number | undefined>(toSavingKey(pie.id), askedAt);
  const { creator } = pie;
  // The later spreads win over the pie as it was answered. The creator is rebuilt too, with the
  // customer's own ties to that profile.
  return {
    ...pie,
    ...(vote && applyVote(pie, vote.value)),
    ...(saving && { savedAt: saving.value }),
    ...(creator && { creator: { ...creator, ...getOwnTies(creator.id, askedAt) } }),
  };
}

/** Shown at once; nothing takes the vote back. */
export function voteForPie(id: string, vote: Vote): Promise<void> {
  const payload = { query: { id } };
  return settleWish<Vote>({
    key: toKey(id),
    before: (read(id) ?? useGetSharedPieById.getData(payload)?.data)?.userVote,
    value: vote,
    // Slice and cached answer each reckon from what they hold themselves. Showing the same vote
    // twice does no harm: 10 with an own 'up' stays 10 - 1 + 1 = 10.
    show(value) {
      const pie = read(id);
      if (pie) put(id, applyVote(pie, value));
      useGetSharedPieById.updateData(payload, ({ data }) => void Object.assign(data, applyVote(data, value)));
    },
    // No direction means the vote is withdrawn, which is a different call.
    async send(direction) {
      const result = await (direction
        ? useVoteForPie.execute({ body: { direction, targetId: id } })
        : useRemoveVoteForPie.execute({ body: { targetId: id } }));
      // An answer of before may still be on its way there.
      if (result.ok) useGetSharedPieById.invalidate(payload);
      return result;
    },
    // Fetches what the service holds, past the cache, and puts it into the slice. Undefined says
    // that it couldn't be learnt, unlike an object whose value is undefined, which says there is
    // no vote.
    async read() {
      const now = await useGetSharedPieById.execute(payload, { staleAfterMs: 0 });
      if (!now.ok) return undefined;
      put(id, now.data.data);
      return { value: now.data.data.userVote };
    },
  });
}
