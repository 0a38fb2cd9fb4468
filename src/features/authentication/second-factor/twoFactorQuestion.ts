import { getExceptionName, hasSessionEnded } from '@/core/api/endpointErrors';
import { translate } from '@/core/l10n/translate';
import type { TwoFactorAuthError } from '@/core/schemas/twoFactorAuth';
import { createAppStore, waitForState } from '@/core/util/stores';
import { uncapitalise } from '@/core/util/text';
import { handleError } from '@/store/customer/handleError';
import type { LogInConfig, TwoFactorAuth } from '@/store/session/logIn';
import { getLoginToken } from '@/store/session/loginToken';
import { type TwoFactorEvent, type TwoFactorState, getNextTwoFactorState, isTwoFactorStateFinal } from './twoFactorStates';

/** "identity": the customer has proven with a selfie who they are. */
export type TwoFactorAnswer = Pick<TwoFactorAuth, 'authenticationCode' | 'backupCode'> | 'identity';

export type TwoFactorQuestion = {
  demand: TwoFactorAuthError['context'];
  /** The log-in that waits for the answer; absent for a customer who is logged in. */
  logInConfig?: LogInConfig;
  useState: () => TwoFactorState;
  /** Settles once the answer was checked, or the question is over. One answer is checked at a time. */
  answer: (answer: TwoFactorAnswer) => Promise<TwoFactorState>;
  accept: () => void;
  /** The answer wasn't taken, for whatever reason: the customer is asked again. */
  refuse: (error: unknown) => void;
  leave: () => void;
};

/** The service may call that by any name, or just demand the second factor again. What else it refuses has words of its own. */
export function isWrongAnswer(error: unknown): boolean {
  const { info, statusCode = null } = (error ?? {}) as { info?: unknown; statusCode?: number | null };
  const isRefused = statusCode !== null && [400, 401, 403, 422].includes(statusCode) && !hasSessionEnded({ statusCode, info });
  return isRefused && translate(`BusinessException.${uncapitalise(getExceptionName(info) ?? '')}`) === undefined;
}

/** One question for the second factor, whichever screens ask it. */
export function createTwoFactorQuestion({
  demand,
  logInConfig,
  check,
  onEnded,
}: Pick<TwoFactorQuestion, 'demand' | 'logInConfig'> & {
  /** Has the answer checked, and reports to the question. */
  check: (answer: TwoFactorAnswer) => void;
  /** Once. */
  onEnded: (isPassed: boolean) => void;
}): TwoFactorQuestion {
  const useStore = createAppStore<{ state: TwoFactorState }>('It lives as long as its question', () => ({ state: 'asking' }));
  const getState = () => useStore.getState().state;
  const tell = (event: TwoFactorEvent) => {
    const state = getState();
    const next = getNextTwoFactorState(state, event);
    if (next === state) return;
    useStore.setState({ state: next });
    if (isTwoFactorStateFinal(next)) onEnded(next === 'passed');
  };
  return {
    demand,
    logInConfig,
    useState: () => useStore(({ state }) => state),
    async answer(answer) {
      if (getState() === 'checking' || isTwoFactorStateFinal(getState())) return getState();
      tell('answered');
      const checked = waitForState(useStore, ({ state }) => state !== 'checking');
      check(answer);
      return (await checked).state;
    },
    accept: () => tell('accepted'),
    refuse(error) {
      if (isTwoFactorStateFinal(getState())) return;
      const isWrong = isWrongAnswer(error);
      tell(isWrong ? 'refused' : 'failed');
      if (!isWrong) handleError(error);
    },
    leave: () => tell('left'),
  };
}

/** With which a log-in says who its customer is while there is no session. */
export const getCredentials = (config: LogInConfig): { username?: string; password?: string; token?: string } =>
  config.type === 'with-password'
    ? { username: config.body.username, password: config.body.password }
    : { token: getLoginToken() ?? undefined };
