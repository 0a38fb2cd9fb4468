import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { type TavoException, api, isTavoException } from '@/core/api/api';
import { flipBaseURLSubSystem } from '@/core/api/apiConfiguration';
import { getFrontendStringForBackend } from '@/core/api/backendFrontend';
import { getHashedHeaderForBruteForceMitigation } from '@/core/api/bruteForceMitigation';
import { isApiError } from '@/core/api/endpointErrors';
import { getLogInAndInitEssentialDataLoader, withLoader } from '@/core/centralStore/loaders';
import type { TradingType } from '@/core/schemas/accountKinds';
import type { LoginResponse } from '@/core/schemas/login';
import { type TwoFactorAuthError, TwoFactorAuthErrorSchema } from '@/core/schemas/twoFactorAuth';
import { type Result, err } from '@/core/util/result';
import { getAccountId } from '@/store/customer/customer';
import { getLoginToken } from './loginToken';
import type { OpenedSession } from './openSession';
import { useCreateLiveAccount, useCreatePracticeAccount } from './useCreateLiveAccount';

export type TwoFactorAuth = { authenticationCode?: string; backupCode?: string; rememberDevice?: boolean };

export type LogInConfig =
  | { type: 'with-password'; body: { username: string; password: string; rememberMe: boolean; twoFactorAuth?: TwoFactorAuth } }
  | {
      type: 'with-token' | 'switch-account' | 'switch-subsystem' | 'signup' | 'create-first-live-account-from-demo-only-customer';
      /** Without one a mere "with-token" keeps the account on display, or opens that of the last log-in. */
      body: { accountId?: number; twoFactorAuth?: TwoFactorAuth };
    }
  | { type: 'create-live-account' | 'create-demo-account'; body: { tradingType: TradingType; twoFactorAuth?: TwoFactorAuth } };

/** What the customer answered to a demand for a second factor; a failure means that they left. */
export type TwoFactorMessage = Result<
  { type: 'two-factor-auth'; twoFactorAuth: TwoFactorAuth } | { type: 'selfie-reauth'; canLogin: boolean; hasAuthStarted: boolean }
>;

/** Asks for the second factor and reports every answer, until it hears that one was accepted or that nobody waits any more. */
export type TwoFactorProcedure = (
  demand: TwoFactorAuthError['context'],
  config: LogInConfig,
  onMessage: (message: TwoFactorMessage) => void,
) => Promise<{
  accept: () => void;
  /** Tells the customer what was wrong with the last answer, and asks again. */
  refuse: (error: unknown) => void;
  leave: () => void;
}>;

type Hooks = {
  /** Those that show a customer's data, and so have to be there first. */
  loadFeatures: () => Promise<void>;
  getCaptchaHeader: () => Promise<Record<string, string>>;
  resetCaptcha: () => void;
  startTwoFactorProcedure: TwoFactorProcedure;
  /** Resolves once the customer has closed it. */
  showNewBackupCode: (code: string) => Promise<void>;
  offerToTrustDevice: () => void;
  /** Says that the app or the phone's system is too old. Settles only if the customer may go on all the same. */
  explainOldVersion: (refusal: VersionRefusal) => Promise<void>;
};

let hooks: Hooks = {
  loadFeatures: async () => {},
  getCaptchaHeader: async () => ({}),
  resetCaptcha() {},
  async startTwoFactorProcedure(_demand, _config, onMessage) {
    onMessage(err('nobody asks'));
    return { accept() {}, refuse() {}, leave() {} };
  },
  showNewBackupCode: async () => {},
  offerToTrustDevice() {},
  async explainOldVersion(refusal) {
    throw refusal;
  },
};

/** The screens of the second factor and the captcha stand above the store. */
export const setLogInHooks = (next: Partial<Hooks>): void => void (hooks = { ...hooks, ...next });

export const areFeaturesThere = (): Promise<boolean> =>
  hooks.loadFeatures().then(
    () => true,
    () => false,
  );

/** Sends what it is given in a session turn: see `openSession`. */
type Open = (send: () => Promise<LoginResponse>) => Promise<OpenedSession | undefined>;

/** A customer without an account in the one sub-system may have theirs in the other. */
async function withOtherSubSystem<Answer>(request: () => Promise<Answer>): Promise<Answer> {
  try {
    return await request();
  } catch (error) {
    if (!isTavoException(error) || error.type !== 'NoAccountForSubBrand') throw error;
    flipBaseURLSubSystem();
    return request();
  }
}

const executeLogInRequest = (config: LogInConfig, open: Open): Promise<OpenedSession | undefined> =>
  withLoader(getLogInAndInitEssentialDataLoader(config.type), async () => {
    await hooks.loadFeatures();
    try {
      return await sendLogInRequest(config, open, { skipVersionCheck: false });
    } catch (error) {
      const refusal = getVersionRefusal(error);
      if (!refusal) throw error;
      await hooks.explainOldVersion(refusal);
      return sendLogInRequest(config, open, { skipVersionCheck: true });
    }
  });

type VersionRefusal = Pick<TavoException, 'type' | 'severity'>;

function getVersionRefusal(error: unknown): VersionRefusal | undefined {
  if (isTavoException(error)) return ['UnsupportedAppVersion', 'UnsupportedOSVersion'].includes(error.type) ? error : undefined;
  // The customer is in, but with a kind of account that only a newer app knows.
  const { code } = (isApiError(error) && (error.info as { code?: string } | null)) || {};
  return code === 'UnsupportedAppVersion' ? { type: code, severity: 'UNSUPPORTED' } : undefined;
}

async function sendLogInRequest(config: LogInConfig, open: Open, query: { skipVersionCheck: boolean }): Promise<OpenedSession | undefined> {
  if (config.type === 'create-live-account' || config.type === 'create-demo-account') {
    const { tradingType } = config.body;
    const create = config.type === 'create-live-account' ? useCreateLiveAccount : useCreatePracticeAccount;
    return open(async () => {
      const result = await create.execute({ body: { tradingType } });
      if (result.ok) return result.data;
      throw result.error;
    });
  }
  if (config.type !== 'with-password') {
    return open(() => {
      // Read in the turn: another tab may have used the token of before.
      const accountId = config.type === 'with-token' ? getAccountId() : undefined;
      const body = { frontend: getFrontendStringForBackend(), accountId, ...config.body };
      return withSession((token) => withOtherSubSystem(() => api('logInWithToken', { query, body: { token, ...body } })));
    });
  }
  const { body } = config;
  const headers = Object.assign(
    {},
    ...(await Promise.all([getHashedHeaderForBruteForceMitigation(body.username), hooks.getCaptchaHeader()])),
  );
  try {
    return await open(() => withOtherSubSystem(() => api('logInWithPassword', { query, body, headers })));
  } finally {
    // Each attempt needs one of its own.
    hooks.resetCaptcha();
  }
}

/** The present session speaks for who has no token, or one that was used up when its answer was lost. */
async function withSession<Answer>(request: (token: string) => Promise<Answer>): Promise<Answer> {
  const token = getLoginToken() ?? '';
  try {
    return await request(token);
  } catch (error) {
    if (!token || !isTavoException(error) || error.type !== 'InvalidToken') throw error;
    return request('');
  }
}

let leaveProcedure = () => {};
/** Ends the questions of an earlier log-in. */
export const leaveTwoFactorProcedure = (): void => leaveProcedure();

/** Nothing when the customer left the second factor. */
async function answerTwoFactorDemand(
  demand: TwoFactorAuthError['context'],
  config: LogInConfig,
  open: Open,
): Promise<OpenedSession | undefined> {
  const messages: TwoFactorMessage[] = [];
  let wake = () => {};
  const onMessage = (message: TwoFactorMessage) => {
    messages.push(message);
    wake();
  };
  leaveProcedure = () => onMessage(err('overtaken'));
  const procedure = await hooks.startTwoFactorProcedure(demand, config, onMessage);
  try {
    for (;;) {
      if (messages.length === 0) await new Promise<void>((resolve) => (wake = resolve));
      const message = messages.shift();
      if (!message) continue;
      if (!message.ok) return undefined;
      const { data } = message;
      if (data.type === 'selfie-reauth' && !data.canLogin) {
        if (data.hasAuthStarted) return undefined;
        // The check never began: another way to answer is still open.
        continue;
      }
      // The screens read the latest answer from the same configuration.
      if (data.type === 'two-factor-auth') config.body.twoFactorAuth = data.twoFactorAuth;
      const given = config.body.twoFactorAuth;
      const properties = {
        codeType: given?.authenticationCode ? 'authentication' : 'backup',
        rememberDevice: given?.rememberDevice ?? false,
      };
      try {
        const body = { ...config.body, twoFactorAuth: data.type === 'two-factor-auth' ? given : undefined };
        const session = await executeLogInRequest({ ...config, body } as LogInConfig, open);
        if (!session) return undefined;
        procedure.accept();
        AmplitudeLogger.logEvent('customer-2fa-login', properties);
        if (session.backupCode) await hooks.showNewBackupCode(session.backupCode);
        if (demand.shouldAskToTrustDevice) hooks.offerToTrustDevice();
        return session;
      } catch (error) {
        AmplitudeLogger.logEvent('customer-2fa-login-failed', { ...properties, failReason: (error as Error).message });
        if (isTavoException(error) && ['InvalidPassword', 'InvalidToken'].includes(error.type)) throw error;
        procedure.refuse(error);
      }
    }
  } finally {
    procedure.leave();
  }
}

const getDemand = (error: unknown): TwoFactorAuthError['context'] | undefined =>
  isTavoException(error) ? TwoFactorAuthErrorSchema.safeParse((error as TavoException).info).data?.context : undefined;

/** Asks the service to log in, with whatever it demands on the way. Nothing when the customer left. */
export async function requestLogIn(config: LogInConfig, open: Open, isOvertaken: () => boolean): Promise<OpenedSession | undefined> {
  try {
    return await executeLogInRequest(config, open);
  } catch (error) {
    const demand = getDemand(error);
    if (!demand) throw error;
    // A newer log-in has taken its place.
    if (isOvertaken()) return undefined;
    return answerTwoFactorDemand(demand, config, open);
  }
}
