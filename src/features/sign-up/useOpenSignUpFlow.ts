import { notBuilt } from '@/core/util/notBuilt';

/** Opens the sign-up at its first step. */
export function useOpenSignUpFlow(_options: { sourceUI: 'welcome-screen' }): { openSignUpFlow: () => void; isLoading: boolean } {
  return { openSignUpFlow: () => notBuilt('the sign-up'), isLoading: false };
}
