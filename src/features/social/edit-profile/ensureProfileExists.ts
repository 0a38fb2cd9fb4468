import { dispatch } from '@/core/centralStore/centralStore';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { dismissKeyboard } from '@/platform/keyboard';
import { ensureCanPublishContent, getOwnSocialUsername, useGetOwnSocialProfile } from '../ownSocialProfile';
import { profilesSlice } from '../profile/profilesSlice';
import { socialEditProfileScreen } from './socialEditProfileScreen';

/** Whoever writes or follows somebody does so under a name. Without one, the customer is asked to choose it first. */
export async function ensureProfileExists(): Promise<boolean> {
  const known = useGetOwnSocialProfile.getData({})?.data;
  if (known?.username) return true;
  const result = await coverWhileSlow(useGetOwnSocialProfile.execute({}));
  if (!result.ok) {
    result.error.handle();
    return false;
  }
  if (result.data.data.username) return true;
  if (!ensureCanPublishContent()) return false;
  dismissKeyboard();
  await socialEditProfileScreen.openAndWait({ isCreatingProfile: true, sourceUI: 'profile-required' }, { strategy: 'modal' });
  return !!getOwnSocialUsername();
}

export async function followProfile(id: string): Promise<void> {
  if (await ensureProfileExists()) dispatch(profilesSlice.actions.entity.follow(id));
}
