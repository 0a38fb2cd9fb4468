import { useEffect, useRef } from 'react';
import { socketLayerEvents } from '@/core/socket/connection';
import { useOnAppDidEnterForeground } from '@/core/util/appState';
import { useEventCallback } from '@/core/util/hooks';
import { type Result, err } from '@/core/util/result';
import { Time } from '@/core/util/time';
import { wsClient } from '../reverificationEvents';
import { type AuthorizationReason, useVerifyAuthorization } from '../useVerifyAuthorization';

/** The service is out of order, or out of reach: that says nothing of the customer. */
export const isUndecided = ({ statusCode }: { statusCode: number | null }): boolean => statusCode === null || statusCode >= 500;

const ASK_AGAIN_AFTER = 5 * Time.SECOND;

/** Waits until the service has decided, and tells it once. */
export function useOnVerificationCompleted(
  reason: AuthorizationReason,
  callback: (result: Result<{ token: string }, 'FailedReverification'>) => unknown,
): void {
  const state = useRef<'idle' | 'asking' | 'asking-outdated' | 'over'>('idle');
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const ask = useEventCallback(async () => {
    if (state.current !== 'idle') {
      // The answer on its way may be from before the decision.
      if (state.current === 'asking') state.current = 'asking-outdated';
      return;
    }
    state.current = 'asking';
    const result = await useVerifyAuthorization.execute({ body: { reason } });
    if ((state.current as string) === 'over') return;
    const isOpen = !result.ok && (result.error.type === 'PendingAuthorization' || isUndecided(result.error));
    if (!isOpen) {
      state.current = 'over';
      return callback(result.ok ? result : err('FailedReverification'));
    }
    const isOutdated = (state.current as string) === 'asking-outdated';
    state.current = 'idle';
    if (isOutdated) return ask();
    clearTimeout(timer.current);
    // What prompted it doesn't come twice.
    if (!result.ok && isUndecided(result.error)) timer.current = setTimeout(() => void ask(), ASK_AGAIN_AFTER);
  });
  wsClient.useEventListener('reverification-completed', ({ payload }) => {
    if (payload.reason === reason) void ask();
  });
  useOnAppDidEnterForeground(() => void ask());
  useEffect(() => {
    state.current = 'idle';
    // The decision may have come before the screen.
    void ask();
    // Or while nobody could hear of it.
    const stopListening = socketLayerEvents.on('settled', () => void ask());
    return () => {
      stopListening();
      clearTimeout(timer.current);
      state.current = 'over';
    };
  }, [ask]);
}
