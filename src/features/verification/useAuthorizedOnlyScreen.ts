import { useState } from 'react';
import type { OpenOptions } from '@/core/layout/screenProps';
import { useEventCallback } from '@/core/util/hooks';
import { notBuilt } from '@/core/util/notBuilt';
import { type AuthorizationReason, useVerifyAuthorization } from './useVerifyAuthorization';

const needsIdentityCheck = new Set<PropertyKey>(['ReverificationRequired', 'FailedReverification', 'PendingAuthorization']);

/** Opens a screen with the service's authorisation for that reason, and never without. */
export function useAuthorizedOnlyScreen<P extends object>({
  reason,
  screenOpener,
  onWillStartReverification,
}: {
  reason: AuthorizationReason;
  screenOpener: (params: P & { token: string }, options?: OpenOptions) => Promise<unknown>;
  /** May call off that the customer proves who they are. */
  onWillStartReverification?: (info: { isRetry: boolean }) => Promise<{ continue: boolean }>;
}) {
  const [isLoading, setIsLoading] = useState(false);
  const open = useEventCallback(async (params: P, options?: OpenOptions): Promise<void> => {
    setIsLoading(true);
    try {
      const result = await useVerifyAuthorization.execute({ body: { reason } });
      if (result.ok) return void (await screenOpener({ ...params, token: result.data.token }, options));
      if (needsIdentityCheck.has(result.error.type)) {
        const answer = await onWillStartReverification?.({ isRetry: false });
        if (answer?.continue === false) return;
        notBuilt('proving one’s identity again');
      }
      result.error.handle();
    } finally {
      setIsLoading(false);
    }
  });
  return { open, isLoading };
}
