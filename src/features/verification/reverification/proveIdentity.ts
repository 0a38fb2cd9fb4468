import type { OpenOptions } from '@/core/layout/screenProps';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import type { IdentityCheckOutcome } from '@/platform/identityCheck';
import { onfidoAuthenticationScreen } from '../identityCheckScreens';
import { getIdentityCheckApplicationId } from '../onfidoStartData';
import { runCheck } from '../provider-checks/runCheck';
import { useReverificationInit, useReverificationSubmit } from '../reverificationEndpoints';
import type { AuthorizationReason } from '../useVerifyAuthorization';
import { failedVerificationScreen, pendingVerificationScreen } from './reverificationScreens';
import { isUndecided } from './useOnVerificationCompleted';

type Attempt = {
  reason: AuthorizationReason;
  /** With the lock's, everything stands above it. */
  zIndex: OpenOptions['zIndex'];
  onWillStart?: (info: { isRetry: boolean }) => Promise<{ continue: boolean }>;
  /** In place of the screens of this road. */
  onGranted: (token: string) => unknown;
};

/** Has the customer prove once more who they are. Each call resolves once its screen is open, or when there is none to open. */
export function createIdentityProof({ reason, zIndex, onWillStart, onGranted }: Attempt) {
  const stamp = getSessionStamp();
  const isOurs = () => isCurrentSession(stamp);
  const onTop: OpenOptions = { zIndex, behaviour: 'replace-all' };

  const showFailure = async () => {
    if (isOurs()) await failedVerificationScreen.open({ onRetryPress: () => start(true) }, onTop);
  };
  const wait = async (onRefused = showFailure) => {
    if (!isOurs()) return;
    await pendingVerificationScreen.open(
      {
        reason,
        async onCompleted(result) {
          if (!result.ok) return void onRefused();
          const opened = isOurs() ? await onGranted(result.data.token) : undefined;
          return { isOver: (opened as { ok?: boolean } | undefined)?.ok === false };
        },
      },
      onTop,
    );
  };

  async function start(isRetry: boolean): Promise<void> {
    const answer = await onWillStart?.({ isRetry });
    if (answer?.continue === false || !isOurs()) return;
    const payload = { body: { reason, applicationId: getIdentityCheckApplicationId() } };
    const check = await useReverificationInit.execute(payload);
    if (!isOurs()) return;
    if (!check.ok) return check.error.handle();
    const submit = async (isSecondTry = false): Promise<void> => {
      if (!isOurs()) return;
      const submitted = await useReverificationSubmit.execute(payload);
      // A second try is also refused when the first has arrived after all.
      if (submitted.ok || isSecondTry) return wait();
      // The wait finds out whether it arrived. Nobody does the check again because it didn't.
      await (isUndecided(submitted.error) ? wait(() => submit(true)) : showFailure());
    };
    const onResult = async (outcome: IdentityCheckOutcome) => {
      if (outcome === 'failed') return showFailure();
      if (outcome === 'done') await submit();
    };
    const { provider, providerPayload } = check.data;
    if (provider === 'ONFIDO') {
      await onfidoAuthenticationScreen.open({ startData: providerPayload, isFailureShown: true, onResult }, { zIndex });
    } else {
      await onResult(await runCheck({ provider, ...providerPayload }, { isFailureShown: true }));
    }
  }

  return { start, wait, showFailure };
}
