import { notBuiltScreen } from '@/core/layout/notBuiltScreen';

/** The customer's own profile: made there, and changed. */
export const socialEditProfileScreen = notBuiltScreen<{ isCreatingProfile: boolean; sourceUI: string }>('socialEditProfile');
