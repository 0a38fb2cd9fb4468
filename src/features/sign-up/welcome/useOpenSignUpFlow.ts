import { useBusy } from '@/core/util/hooks';
import { openSignupFlow } from '../openSignupFlow';

export function useOpenSignUpFlow({ sourceUI }: { sourceUI: 'welcome-screen' }) {
  const [isLoading, openSignUpFlow] = useBusy(() => openSignupFlow({ sourceUI }));
  return { openSignUpFlow, isLoading };
}
