/*
 * Holds the profiles the customer sees, once each by id, and the groups that refer to them as a
 * single page or a list. A change to a profile therefore shows in each group that has it. Some
 * actions carry no change of their own and serve to start workflows, whose results come back
 * through the setters. Changes announced by the profile slice are taken over as extra cases.
 */
import type { PayloadAction } from '@reduxjs/toolkit';
import { createGroupSlice } from '@/core/centralStore/createGroupSlice';
import type { PublicProfile } from '@/core/schemas/socialProfiles';
import { profileSlice } from './profileSlice';

export type ProfilesGroup = {
  /**
   * Decides which endpoint onFetchProfiles asks; it throws for singleProfile, which onFetchProfile
   * loads.
   */
  type: 'singleProfile' | 'followers' | 'following' | 'blocked';
  fetchFailed: boolean;
  /** Of a single profile: there is nobody of that name any more. */
  isGone?: boolean;
  /**
   * Undefined until a first page has arrived.
   */
  hasNext?: boolean;
  /** Of a single profile: the customer is told of what they write. */
  isSubscribedForNotifications?: boolean;
};

type Of<Payload> = PayloadAction<Payload>;
const { avatarUrlChanged, descriptionChanged, userFollowed, userUnfollowed, userBlocked, userUnblocked } = profileSlice.actions;

/** Everybody whom the customer sees in the community. */
export const profilesSlice = createGroupSlice<PublicProfile, ProfilesGroup>('id')({
  name: 'profiles',
  initialGlobalState: {},
  reducers: {
    entity: {
      // This and the empty ones after it change no state. They exist for their action types, which
      // the workflows in registerSocial.ts listen to.
      fetch() {},
      follow() {},
      unfollow() {},
      block() {},
      unblock() {},
      enableNotifications() {},
      disableNotifications() {},
      openMoreMenu() {},
      // Merges and removes nothing: a followedAt missing from the payload stays until
      // userUnfollowed deletes it.
      update: (profile, { payload }: Of<PublicProfile>) => void Object.assign(profile, payload),
      // Profiles may come without stats, and then this and the other counters do nothing.
      setFollowersCount: ({ stats }, { payload }: Of<number>) => void (stats && (stats.followers = payload)),
      setFollowingCount: ({ stats }, { payload }: Of<number>) => void (stats && (stats.following = payload)),
      // Takes a difference, not a total: 1 post changed by -3 ends at 0.
      changePostsCount: ({ stats }, { payload: by }: Of<number>) => void (stats && (stats.posts = Math.max(0, stats.posts + by))),
      incrementFollowingCount: ({ stats }) => void (stats && (stats.following += 1)),
      decrementFollowingCount: ({ stats }) => void (stats && (stats.following = Math.max(0, stats.following - 1))),
    },
    group: {
      fetch(_group, _action: Of<{ profileId: string; isRefreshing: boolean }>) {},
      setIsSubscribedForNotifications: (group, { payload }: Of<boolean | undefined>) => void (group.isSubscribedForNotifications = payload),
      setIsGone: (group, { payload }: Of<boolean>) => void (group.isGone = payload),
      setFetchFailed: (group, { payload }: Of<boolean>) => void (group.fetchFailed = payload),
      setHasNext: (group, { payload }: Of<boolean>) => void (group.hasNext = payload),
    },
  },
  extraReducers: {
    // Each case checks for itself whether the profile is the one meant. The avatar is matched by
    // username, the rest by id, which for blocking is the payload itself.
    entity: (builder) =>
      builder
        .addCase(
          avatarUrlChanged,
          (profile, { payload }) => void (profile.username === payload.username && (profile.avatarUrl = payload.avatarUrl)),
        )
        .addCase(
          descriptionChanged,
          (profile, { payload }) => void (profile.id === payload.id && (profile.description = payload.description)),
        )
        .addCase(userFollowed, (profile, { payload }) => void (profile.id === payload.id && (profile.followedAt = payload.followedAt)))
        .addCase(userUnfollowed, (profile, { payload }) => void (profile.id === payload.id && delete profile.followedAt))
        .addCase(userBlocked, (profile, { payload }) => void (profile.id === payload && (profile.isBlocked = true)))
        .addCase(userUnblocked, (profile, { payload }) => void (profile.id === payload && delete profile.isBlocked)),
  },
});

/**
 * A reducer's state parameter admits undefined for the first run; the intersection takes that out.
 */
export type WithProfiles = { profiles: Parameters<typeof profilesSlice.reducer>[0] & {} };

/**
 * The prefixes keep a person's groups apart: id 7 gives profile-7 for the page and
 * profiles-followers-7 for a list.
 */
export const getSingleProfileGroupId = (profileId: string): string => `profile-${profileId}`;
export const getProfilesGroupId = (profileId: string, type: 'followers' | 'following' | 'blocked'): string =>
  `profiles-${type}-${profileId}`;
