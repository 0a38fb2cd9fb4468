import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

export type EditProfileParams = { isCreatingProfile: boolean; sourceUI: string };

/** The customer's own profile: made there, and changed. */
export const socialEditProfileScreen = registerScreen<EditProfileParams>({
  id: 'socialEditProfile',
  header: {
    getTitle: (translate, { isCreatingProfile }) => translate(isCreatingProfile ? 'social.profile.create' : 'social.profile.edit'),
  },
  layouts: LayoutPresets.SingleColumn(['selectCommunities']),
  content: lazy(() => import('./EditProfileScreenContent').then((module) => module.EditProfileScreenContent)),
});
