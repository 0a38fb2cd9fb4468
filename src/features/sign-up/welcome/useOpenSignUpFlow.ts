import { useState } from 'react';
import { openSignupFlow } from '../openSignupFlow';

export function useOpenSignUpFlow({ sourceUI }: { sourceUI: 'welcome-screen' }): { openSignUpFlow: () => void; isLoading: boolean } {
  const [isLoading, setIsLoading] = useState(false);
  const openSignUpFlow = () => {
    setIsLoading(true);
    void openSignupFlow({ sourceUI }).finally(() => setIsLoading(false));
  };
  return { openSignUpFlow, isLoading };
}
