/*
 * Registers a single-column screen that titles itself with the username it was opened with, so the
 * header needs nothing from the loaded content. The follower list comes through a dynamic import.
 */
import { LayoutPresets, ReadingWidth } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { SocialScreenIds } from '@/core/layout/socialScreenIds';

/**
 * Both fields are also listed in persistableParams; a field added here doesn't get into that list
 * by itself.
 */
export type ProfileFollowersParams = { profileId: string; username: string };

/** Who follows somebody, and whom they follow. */
export const socialProfileFollowersScreen = registerScreen<ProfileFollowersParams>({
  id: 'socialProfileFollowers',
  header: { getTitle: (_translate, { username }) => username },
  layouts: LayoutPresets.SingleColumn(SocialScreenIds),
  maxWidth: ReadingWidth,
  persistableParams: ['profileId', 'username'],
  content: lazy(() => import('./ProfileFollowersScreenContent').then((module) => module.ProfileFollowersScreenContent)),
});
