import { type TwoFactorAuthError, TwoFactorAuthErrorSchema } from '@/core/schemas/twoFactorAuth';
import { type Result, err, ok } from '@/core/util/result';
import { getSessionStamp, isCurrentSession, onAccountReset } from '@/core/util/session';
import { handleError } from '@/store/customer/handleError';
import type { TwoFactorProcedure } from '@/store/session/logIn';
import { authenticatorCodeInputScreen, trustedDeviceCodeInput } from './second-factor/twoFactorCodeScreens';
import { type TwoFactorQuestion, createTwoFactorQuestion, getCredentials } from './second-factor/twoFactorQuestion';
import { startTwoFactorSelfieAuthenticationFlow } from './second-factor/twoFactorSelfieScreens';
import {
  useCloseTwoFactorAuthConfirmationScreenWithSession,
  useCloseTwoFactorAuthConfirmationScreenWithoutSession,
  useSubmitTwoFactorAuthenticationCode,
} from './twoFactorEndpoints';

/** Shows the screen that the demand names. However that goes, the question ends with it. */
async function ask(question: TwoFactorQuestion, sourceAction: string): Promise<void> {
  const onModalDidClose = question.leave;
  const { authenticationType } = question.demand;
  const codeScreen = authenticationType === 'otp' ? authenticatorCodeInputScreen : trustedDeviceCodeInput;
  const opening =
    authenticationType === 'selfie-reauth'
      ? startTwoFactorSelfieAuthenticationFlow(question, { onModalDidClose })
      : codeScreen.open({ question, sourceAction }, { strategy: 'modal', onModalDidClose });
  if (!(await opening).ok) question.leave();
}

let running: Promise<boolean> | undefined;

/** Asks a logged-in customer for the second factor that the service demands; true once they gave it. Who demands it meanwhile waits for the same answer. */
export function handleTwoFactorAuthenticationRequiredError({ context: demand }: TwoFactorAuthError): Promise<boolean> {
  running ??= new Promise<boolean>((resolve) => {
    const stamp = getSessionStamp();
    const question = createTwoFactorQuestion({
      demand,
      async check(answer) {
        if (answer === 'identity') return question.accept();
        const result = await useSubmitTwoFactorAuthenticationCode.execute({ body: answer });
        if (result.ok) question.accept();
        else question.refuse(result.error);
      },
      onEnded(isPassed) {
        running = undefined;
        stopFollowing();
        if (!isPassed && demand.authenticationType === 'trusted-device-confirmation' && isCurrentSession(stamp)) {
          void useCloseTwoFactorAuthConfirmationScreenWithSession.execute({});
        }
        resolve(isPassed);
      },
    });
    const stopFollowing = onAccountReset(question.leave);
    void ask(question, demand.action ?? 'request');
  });
  return running;
}

export const startTwoFactorProcedure: TwoFactorProcedure = async (demand, logInConfig, onMessage) => {
  const question = createTwoFactorQuestion({
    demand,
    logInConfig,
    check: (answer) =>
      onMessage(
        ok(
          answer === 'identity'
            ? { type: 'selfie-reauth', canLogin: true, hasAuthStarted: true }
            : { type: 'two-factor-auth', twoFactorAuth: answer },
        ),
      ),
    onEnded(isPassed) {
      if (isPassed) return;
      onMessage(err('left'));
      if (demand.authenticationType !== 'trusted-device-confirmation') return;
      const { rememberMe, twoFactorAuth } = logInConfig.body as { rememberMe?: boolean; twoFactorAuth?: object };
      void useCloseTwoFactorAuthConfirmationScreenWithoutSession.execute({
        body: { ...getCredentials(logInConfig), rememberMe, twoFactorAuth },
      });
    },
  });
  void ask(question, 'login');
  return question;
};

type Options = {
  onAuthenticationStatusChange?: (status: { inProgress: true } | { inProgress: false; isSuccess: boolean }) => void;
  /** Unless false, the request is made once more after the customer has given the second factor. */
  retryFailedAction?: boolean;
};

const readDemand = (error: unknown) => TwoFactorAuthErrorSchema.safeParse((error as { info?: unknown } | null)?.info);

/**
 * Makes a request whose route declares `TwoFactorAuthenticationRequired`, and asks for the second factor where the service demands it.
 * What an intent sends goes within: `withTwoFactorAuthenticationHandling(() => send(…))`, so that it isn't out while the customer is asked.
 */
export async function withTwoFactorAuthenticationHandling<Answer extends Result<unknown, unknown> | undefined>(
  execute: () => Promise<Answer>,
  { onAuthenticationStatusChange, retryFailedAction = true }: Options = {},
): Promise<Answer> {
  const stamp = getSessionStamp();
  const result = await execute();
  // Made again, it would be made for the account that is current now.
  if (!result || result.ok || !isCurrentSession(stamp)) return result;
  const demand = readDemand(result.error);
  if (!demand.success) return result;
  onAuthenticationStatusChange?.({ inProgress: true });
  const isSuccess = await handleTwoFactorAuthenticationRequiredError(demand.data);
  onAuthenticationStatusChange?.({ inProgress: false, isSuccess });
  if (!isSuccess || !isCurrentSession(stamp)) return result;
  if (!retryFailedAction) return ok({}) as Answer;
  const repeated = await execute();
  if (!repeated || repeated.ok || !readDemand(repeated.error).success) return repeated;
  // Nothing asks a second time, and who gave the code has to hear that it didn't help.
  const handle = () => handleError(new Error('A second factor was given and is demanded again'));
  return err({ ...(repeated.error as object), handle }) as Answer;
}
