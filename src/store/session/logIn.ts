import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { flipBaseURLSubSystem } from '@/core/api/apiConfiguration';
import { getFrontendStringForBackend } from '@/core/api/backendFrontend';
import { getHashedHeaderForBruteForceMitigation } from '@/core/api/bruteForceMitigation';
import { getExceptionName, getExceptionValues, isApiError, isOutcomeUnknown, isRefusal } from '@/core/api/endpointErrors';
import { logInWithPassword, logInWithToken } from '@/core/api/sessionCalls';
import { getLogInAndInitEssentialDataLoader, withLoader } from '@/core/centralStore/loaders';
import type { TradingType } from '@/core/schemas/accountKinds';
import type { TwoFactorAuthError } from '@/core/schemas/twoFactorAuth';
import { type Result, err } from '@/core/util/result';
import { getAccountId, getCustomerEmail } from '@/store/customer/customer';
import { getLoginToken } from './loginToken';
import type { OpenedSession, SendLogIn } from './openSession';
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
  offerNewBackupCode: () => void;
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
  offerNewBackupCode() {},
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
type Open = (send: SendLogIn) => Promise<OpenedSession | undefined>;

const isRefusedWith = (error: unknown, ...names: string[]): boolean =>
  isRefusal(error) && names.includes(getExceptionName(error.info) ?? '');

/** A customer without an account in the one sub-system may have theirs in the other. */
const withOtherSubSystem =
  (send: SendLogIn): SendLogIn =>
  async () => {
    const result = await send();
    if (result.ok || !isRefusedWith(result.error, 'NoAccountForSubBrand')) return result;
    flipBaseURLSubSystem();
    return send();
  };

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

export type VersionRefusal = { type: 'UnsupportedAppVersion' | 'UnsupportedOSVersion'; severity?: unknown };

function getVersionRefusal(error: unknown): VersionRefusal | undefined {
  if (!isApiError(error)) return undefined;
  const type = getExceptionName(error.info);
  if (type !== 'UnsupportedAppVersion' && type !== 'UnsupportedOSVersion') return undefined;
  // Without a refusal the customer is in, but with a kind of account that only a newer app knows.
  return { type, severity: isRefusal(error) ? getExceptionValues(error.info).severity : 'UNSUPPORTED' };
}

async function sendLogInRequest(config: LogInConfig, open: Open, query: { skipVersionCheck: boolean }): Promise<OpenedSession | undefined> {
  if (config.type === 'create-live-account' || config.type === 'create-demo-account') {
    const { tradingType } = config.body;
    const create = config.type === 'create-live-account' ? useCreateLiveAccount : useCreatePracticeAccount;
    return open(() => create.execute({ body: { tradingType } }));
  }
  if (config.type !== 'with-password') {
    return open(() => {
      // Read in the turn: another tab may have used the token of before.
      const accountId = config.type === 'with-token' ? getAccountId() : undefined;
      const body = { frontend: getFrontendStringForBackend(), accountId, ...config.body };
      return withSession((token) => withOtherSubSystem(() => logInWithToken.execute({ query, body: { token, ...body } }))());
    });
  }
  const { body } = config;
  const headers = Object.assign(
    {},
    ...(await Promise.all([getHashedHeaderForBruteForceMitigation(body.username), hooks.getCaptchaHeader()])),
  );
  try {
    return await open(withOtherSubSystem(() => logInWithPassword.execute({ query, body, headers })));
  } finally {
    // Each attempt needs one of its own.
    hooks.resetCaptcha();
  }
}

/** The present session speaks for who has no token, or one that was used up when its answer was lost. */
async function withSession(send: (token: string) => ReturnType<SendLogIn>): ReturnType<SendLogIn> {
  const token = getLoginToken() ?? '';
  const result = await send(token);
  return token && !result.ok && isRefusedWith(result.error, 'InvalidToken') ? send('') : result;
}

let leaveProcedure = () => {};
/** Ends the questions of an earlier log-in. */
export const leaveTwoFactorProcedure = (): void => leaveProcedure();

/** Whose backup code got no answer: it may be used up, and nobody has seen the next. */
let backupCodeInDoubtOf: string | undefined;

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
        if (session.backupCode) {
          backupCodeInDoubtOf = undefined;
          await hooks.showNewBackupCode(session.backupCode);
        }
        if (demand.shouldAskToTrustDevice) hooks.offerToTrustDevice();
        return session;
      } catch (error) {
        const info = isApiError(error) ? error.info : undefined;
        if (data.type === 'two-factor-auth' && given?.backupCode && isApiError(error) && isOutcomeUnknown(error))
          backupCodeInDoubtOf = config.type === 'with-password' ? config.body.username : getCustomerEmail();
        const failReason = getExceptionValues(info).message ?? getExceptionName(info);
        AmplitudeLogger.logEvent('customer-2fa-login-failed', { ...properties, failReason });
        if (isRefusedWith(error, 'InvalidPassword', 'InvalidToken')) throw error;
        procedure.refuse(error);
      }
    }
  } finally {
    procedure.leave();
  }
}

const getDemand = (error: unknown): TwoFactorAuthError['context'] | undefined =>
  isApiError(error) && error.type === 'TwoFactorAuthenticationRequired' ? (error.info as TwoFactorAuthError).context : undefined;

/** Asks the service to log in, with whatever it demands on the way. Nothing when the customer left. */
export async function requestLogIn(...request: Parameters<typeof requestSession>): Promise<OpenedSession | undefined> {
  const session = await requestSession(...request);
  // Also who closed the second factor, and logs in anew.
  if (session && backupCodeInDoubtOf && backupCodeInDoubtOf.toLowerCase() === getCustomerEmail()?.toLowerCase()) {
    backupCodeInDoubtOf = undefined;
    hooks.offerNewBackupCode();
  }
  return session;
}

async function requestSession(config: LogInConfig, open: Open, isOvertaken: () => boolean): Promise<OpenedSession | undefined> {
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
