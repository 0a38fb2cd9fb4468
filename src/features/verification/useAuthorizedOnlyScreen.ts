import { useState } from 'react';
import { DefaultScreenLayoutId } from '@/core/layout/layoutModel';
import type { OpenOptions } from '@/core/layout/screenProps';
import { useEventCallback, useIsMounted } from '@/core/util/hooks';
import { continuePress } from '@/core/util/unansweredPresses';
import { handleForbiddenActionForInactiveAccount } from '@/store/onboarding/readyToTrade';
import { type AuthorizationReason, useVerifyAuthorization } from './useVerifyAuthorization';

type Params<P extends object> = {
  reason: AuthorizationReason;
  screenOpener: (params: P & { token: string }, options?: OpenOptions) => Promise<unknown>;
  /** May call off that the customer proves who they are. */
  onWillStartReverification?: (info: { isRetry: boolean }) => Promise<{ continue: boolean }>;
};

/** Opens a screen with the service's authorisation for that reason, and never without. The customer may have to prove who they are first. */
export function useAuthorizedOnlyScreen<P extends object>({ reason, screenOpener, onWillStartReverification }: Params<P>) {
  const [isLoading, setIsLoading] = useState(false);
  const isMounted = useIsMounted();
  const open = useEventCallback(async (params: P, options: OpenOptions = {}): Promise<void> => {
    setIsLoading(true);
    try {
      const result = await continuePress(useVerifyAuthorization.execute({ body: { reason } }));
      // Some of these screens change something by opening: not for who has left meanwhile.
      if (!isMounted()) return;
      if (result.ok) return void (await screenOpener({ ...params, token: result.data.token }, options));
      const { type, handle } = result.error;
      if (type === 'AccountNotActivated' && !options.zIndex) return handleForbiddenActionForInactiveAccount('authorize-action');
      const { createIdentityProof } = await continuePress(import('./reverification/proveIdentity'));
      const proof = createIdentityProof({
        reason,
        zIndex: options.zIndex,
        onWillStart: onWillStartReverification,
        onGranted: (token) =>
          screenOpener({ ...params, token }, { zIndex: options.zIndex, withLayout: DefaultScreenLayoutId, behaviour: 'replace-all' }),
      });
      if (type === 'ReverificationRequired') await proof.start(false);
      else if (type === 'PendingAuthorization') await proof.wait();
      else if (type === 'FailedReverification') await proof.showFailure();
      else handle();
    } finally {
      setIsLoading(false);
    }
  });
  return { open, isLoading };
}
