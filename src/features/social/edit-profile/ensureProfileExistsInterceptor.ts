import type { Interceptor } from '@/core/api/endpointTypes';
import { dismissKeyboard } from '@/platform/keyboard';
import { ensureCanPublishContent, getOwnSocialUsername } from '../ownSocialProfile';
import { socialEditProfileScreen } from './socialEditProfileScreen';

/** The customer has been told already. */
const refuse = (code: string) => ({ type: 'unknown', statusCode: 403, info: { code }, handle() {} });

/** For what is published under the customer's name: nothing leaves without one. Goes by what is known, and asks nobody. */
export const EnsureProfileExistsInterceptor: Interceptor = async (_request, context) => {
  if (!ensureCanPublishContent()) return context.err(refuse('CanNotPublishContent'));
  if (getOwnSocialUsername()) return context.continue();
  dismissKeyboard();
  void socialEditProfileScreen.open({ isCreatingProfile: true, sourceUI: 'profile-required' }, { strategy: 'modal' });
  return context.err(refuse('NoPublicProfile'));
};
