/*
 * Keeps fetched pies by their id, along with groups that hold the state of a list or page of pies.
 * Reducers under `entity` receive one pie, those under `group` one group. Those with an empty body
 * leave the state alone: their actions just carry a request or an event, and results are written
 * by setters such as `saved` or `setHasMore`. Creators and comment authors are stored inside the
 * pies, so changes announced by the profile slice are copied into them here.
 */
import type { PayloadAction } from '@reduxjs/toolkit';
import { createGroupSlice } from '@/core/centralStore/createGroupSlice';
import type { PieId } from '@/core/schemas/pies';
import type { Comment } from '@/core/schemas/socialMessages';
import type { SocialPie, SocialPieLinkInfo, SocialPieVoteDirection } from '@/core/schemas/socialPies';
import { profileSlice } from './profile/profileSlice';
import type { SocialNotificationSubscriptionType } from './socialSubscriptions';

export type SocialPiesGroup = {
  hasMore: boolean;
  fetchFailed: boolean;
  /** Of a shared pie: it can't be tried again. */
  isGone?: boolean;
  /** Of a copied pie: how it stands to its original. */
  linkInfo?: SocialPieLinkInfo;
  /** The page of the pie that this group holds is in front. */
  isGroupFocused?: boolean;
};
/**
 * Both required flags start as false; the optional fields stay absent until their setters run, so
 * readers have to allow for undefined, as `getIsSharedPieInFront` does with `?? false`.
 */
export const EmptySocialPiesGroup: SocialPiesGroup = { hasMore: false, fetchFailed: false };

/** By its id, or by the one in its link. What the opener knows of it stands in for the service's. */
export type SharedPieQuery = ({ id: string } | { publicId: string }) & {
  originalPieSlices?: SocialPie['slices'];
  originalAverageAnnualReturn?: number;
};

type Set<Value> = PayloadAction<Value>;
const { avatarUrlChanged, userFollowed, userUnfollowed, userBlocked, userUnblocked } = profileSlice.actions;

/** Pies as the community sees them, and what customers do with them. */
export const socialPiesSlice = createGroupSlice<SocialPie, SocialPiesGroup>('id')({
  name: 'socialPies',
  initialGlobalState: {},
  reducers: {
    entity: {
      edit(_pie, _action: Set<{ description: string }>) {},
      // The payload is a whole pie, but just these two fields are taken from it: counts, votes and
      // the saved state in the store stay as they are.
      edited: (pie, { payload: { name, description } }: Set<SocialPie>) => void Object.assign(pie, { name, description }),
      save() {},
      unsave() {},
      saved: (pie, { payload }: Set<number>) => void (pie.savedAt = payload),
      // A pie that isn't saved has no `savedAt` at all. `void` matters in these arrows: `delete`
      // yields a boolean and an assignment its value, and Immer takes a returned value for a new
      // state.
      unsaved: (pie) => void delete pie.savedAt,
      share() {},
      unshare() {},
      shared: (pie) => void (pie.isShared = true),
      unshared: (pie) => void (pie.isShared = false),
      setPublicUrl: (pie, { payload }: Set<string>) => void (pie.publicUrl = payload),
      /** With the id of the customer's new pie. */
      copied(_pie, _action: Set<PieId>) {},
      setCopies: (pie, { payload }: Set<number>) => void (pie.copies = payload),
      setPieVoteRating: (pie, { payload }: Set<number>) => void (pie.voteRating = payload),
      setPieUserVote: (pie, { payload }: Set<SocialPieVoteDirection | undefined>) => void (pie.userVote = payload),
      /** Somebody has said something of it. */
      addComment(pie, { payload: { id, author, text, timestamp } }: Set<Comment>) {
        // Counts on from what the store holds, so dispatching the same comment twice counts it
        // twice; `submitMessage` checks for a known message first.
        pie.comments += 1;
        pie.previewComment = { id, author, text, timestamp };
      },
      removeComment(pie, { payload: commentId }: Set<string>) {
        // Stops at zero: 3 becomes 2, but 0 stays 0 when the count was behind.
        pie.comments = Math.max(0, pie.comments - 1);
        // Removing another comment leaves the preview. Once the previewed one goes, the pie has
        // none until `addComment` or `setComments` brings one.
        if (pie.previewComment?.id === commentId) delete pie.previewComment;
      },
      // Replaces both together. A payload without a preview writes undefined over the old one, so
      // no outdated comment is left beside a new count.
      setComments: (pie, { payload: { comments, previewComment } }: Set<Pick<SocialPie, 'comments' | 'previewComment'>>) =>
        void Object.assign(pie, { comments, previewComment }),
      report() {},
      unlink() {},
      enableNotifications(_pie, _action: Set<SocialNotificationSubscriptionType>) {},
      disableNotifications(_pie, _action: Set<SocialNotificationSubscriptionType>) {},
      openLinkInfoMoreMenu() {},
    },
    group: {
      fetchOwnPie(_group, _action: Set<{ id: string }>) {},
      fetchSharedPie(_group, _action: Set<SharedPieQuery>) {},
      fetchTopPies(_group, _action: Set<{ isRefreshing: boolean }>) {},
      fetchSavedPies() {},
      fetchProfilePies(_group, _action: Set<{ profileId: string; isRefreshing: boolean }>) {},
      setHasMore: (group, { payload }: Set<boolean>) => void (group.hasMore = payload),
      setFetchFailed: (group, { payload }: Set<boolean>) => void (group.fetchFailed = payload),
      setIsGone: (group, { payload }: Set<boolean>) => void (group.isGone = payload),
      setLinkInfo: (group, { payload }: Set<SocialPieLinkInfo | undefined>) => void (group.linkInfo = payload),
      setIsGroupFocused: (group, { payload }: Set<boolean>) => void (group.isGroupFocused = payload),
    },
  },
  extraReducers: {
    entity: (builder) =>
      builder
        .addCase(avatarUrlChanged, ({ creator, previewComment }, { payload }) => {
          // The same person may be both creator and author of the previewed comment, so both are
          // checked. Either can be missing. This event is matched by username, the ones below by
          // id.
          for (const person of [creator, previewComment?.author])
            if (person?.username === payload.username) person.avatarUrl = payload.avatarUrl;
        })
        .addCase(userFollowed, ({ creator }, { payload }) => void (creator?.id === payload.id && (creator.followedAt = payload.followedAt)))
        .addCase(userUnfollowed, ({ creator }, { payload }) => void (creator?.id === payload.id && delete creator.followedAt))
        .addCase(userBlocked, ({ creator, previewComment }, { payload }) => {
          // The payload is the bare id here, not an object as with `userFollowed`.
          for (const person of [creator, previewComment?.author]) if (person?.id === payload) person.isBlocked = true;
        })
        .addCase(userUnblocked, ({ creator, previewComment }, { payload }) => {
          for (const person of [creator, previewComment?.author]) if (person?.id === payload) delete person.isBlocked;
        }),
  },
});

/**
 * The reducer's first parameter allows undefined, for the time before there is a state; `& {}`
 * takes that out.
 */
export type WithSocialPies = { socialPies: Parameters<typeof socialPiesSlice.reducer>[0] & {} };

// The groups that more than one module knows

export const LIBRARY_GROUP_NAME = 'saved-library';
/**
 * The prefixes keep groups about the same id apart: pie 7 has `link-info-7` for its link and
 * `shared-7` for its page. Whoever fills a group and whoever reads it must build the name here, or
 * they miss each other.
 */
export const getTopPiesGroupId = (category: string): string => `library-${category}`;
export const getPieLinkInfoGroupId = (pieId: string): string => `link-info-${pieId}`;
export const getSharedPieGroupName = (socialPieId: string): string => `shared-${socialPieId}`;
export const getProfilePiesGroupId = (profileId: string): string => `profile-pies-${profileId}`;
