import { useEffect, useRef } from 'react';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { useOnAppDidEnterForeground } from '@/core/util/appState';
import { useEventCallback } from '@/core/util/hooks';
import { type Result, err } from '@/core/util/result';
import { wsClient } from './reverificationEvents';
import { type AuthorizationReason, useVerifyAuthorization } from './useVerifyAuthorization';

/** Waits until the service has decided, and tells it once. */
export function useOnVerificationCompleted(
  reason: AuthorizationReason,
  callback: (result: Result<{ token: string }, 'FailedReverification'>) => void,
): void {
  const state = useRef<'idle' | 'asking' | 'asking-outdated' | 'over'>('idle');
  const ask = useEventCallback(async () => {
    if (state.current !== 'idle') {
      // The answer on its way may be from before the decision.
      if (state.current === 'asking') state.current = 'asking-outdated';
      return;
    }
    state.current = 'asking';
    const result = await useVerifyAuthorization.execute({ body: { reason } });
    if ((state.current as string) === 'over') return;
    const isOpen = !result.ok && (result.error.type === 'PendingAuthorization' || isOutcomeUnknown(result.error));
    if (!isOpen) {
      state.current = 'over';
      return callback(result.ok ? result : err('FailedReverification'));
    }
    const isOutdated = (state.current as string) === 'asking-outdated';
    state.current = 'idle';
    if (isOutdated) await ask();
  });
  wsClient.useEventListener('reverification-completed', ({ payload }) => {
    if (payload.reason === reason) void ask();
  });
  useOnAppDidEnterForeground(() => void ask());
  useEffect(() => {
    state.current = 'idle';
    // The decision may have come before the screen.
    void ask();
    return () => void (state.current = 'over');
  }, [ask]);
}
