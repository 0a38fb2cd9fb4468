import { ensureHasNetworkConnection } from '@/core/ui/components/ensureHasNetworkConnection';
import { useEventCallback, useRefState } from '@/core/util/hooks';
import { type Result, err, ok } from '@/core/util/result';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { useAuthenticateUser } from '@/features/authentication/localAuthentication';
import type { AuthenticationReason } from '@/features/authentication/localAuthenticationEndpoints';
import { withTwoFactorAuthenticationHandling } from '@/features/authentication/twoFactorProcedure';

type Options = {
  reason: AuthenticationReason;
  /** Each request needs an authorisation of its own. */
  isAlwaysAskedFor?: boolean;
};

/**
 * For what only the customer themselves may do. Sends the request with the token that shows they were there, and again once they have
 * given the second factor, where the service demands it. The error is null when nothing was sent: they know why.
 */
export function useAuthorisedRequest<Step extends string>({ reason, isAlwaysAskedFor = false }: Options, sending: Step) {
  const [step, setStep] = useRefState<'auth' | Step | null>(null);
  const { execute: authenticate } = useAuthenticateUser();

  const execute = useEventCallback(
    async <Data, Failure>(
      send: (token: string) => Promise<Result<Data, Failure>>,
      given?: string,
    ): Promise<Result<Data, Failure | null>> => {
      if (!ensureHasNetworkConnection()) return err(null);
      const session = getSessionStamp();
      let token = given;
      if (token === undefined) {
        setStep('auth');
        const authentication = await authenticate({ reason, disableUsingCachedData: isAlwaysAskedFor });
        if (!authentication.ok || !isCurrentSession(session)) {
          setStep(null);
          return err(null);
        }
        token = authentication.data.token;
      }
      const authorisation = token;
      setStep(sending);
      const result = await withTwoFactorAuthenticationHandling(() => send(authorisation), {
        onAuthenticationStatusChange: (status) => setStep(!status.inProgress && status.isSuccess ? sending : 'auth'),
      });
      // What the caller shows next is there before the loading ends.
      if (result.ok) setTimeout(() => setStep(null));
      else setStep(null);
      return result.ok ? ok(result.data) : result;
    },
  );
  return { execute, currentlyLoading: step.current };
}
