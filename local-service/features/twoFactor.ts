/*
 * Decides whether a customer has given a second factor, at log-in and later within a session, and
 * answers the requests about devices, codes, selfies and the choice of method. Known devices, a
 * log-in waiting for a code and a taken selfie are kept in a record beside the customer; the
 * sessions that have passed are kept in two weak sets. A log-in that lacks the factor is refused
 * with a description of what is asked, and comes again with the code. With trusted devices that
 * refusal also opens a confirmation, which another device reads to show the code, until it is
 * answered, given up or rejected.
 */
import { randomUUID } from 'node:crypto';
import type { IncomingHttpHeaders } from 'node:http';
import type { z } from 'zod';
import type { logInWithPassword } from '@/core/api/sessionCalls';
import type { Device, TwoFactorAuthErrorSchema } from '@/core/schemas/twoFactorAuth';
import { useGet2FAConfirmationStatus } from '@/features/authentication/checkFor2FATrustedDeviceConfirmation';
import { useVerifyResetPasscodeToken } from '@/features/authentication/passcodeEndpoints';
import { useRejectDevice, useSubmit2faCodeFraudWarningConsent } from '@/features/authentication/trustedDeviceConfirmationEndpoints';
import { type CustomerDeviceInfoEvent, twoFactorAuthWsClient } from '@/features/authentication/trustedDeviceEvents';
import { useGetDevices, useTrustDevice, useUntrustDevice, useUntrustThisDevice } from '@/features/authentication/trustedDevices';
import {
  useCloseTwoFactorAuthConfirmationScreenWithSession,
  useCloseTwoFactorAuthConfirmationScreenWithoutSession,
  useSubmitTwoFactorAuthenticationCode,
} from '@/features/authentication/twoFactorEndpoints';
import {
  useGetAuthAppSecret,
  useResetAuthApp,
  useSwitchAuthAppPreference,
  useSwitchTrustedDevicePreference,
} from '@/features/authentication/twoFactorPreference';
import {
  useInitializeFourthlineReauthWithSession,
  useInitializeFourthlineReauthWithoutSession,
  useInitializeOnfidoReauthWithSession,
  useInitializeOnfidoReauthWithoutSession,
  useStartSelfieCheckReauthWithSession,
  useStartSelfieCheckReauthWithoutSession,
  useValidateSelfieReauth,
} from '@/features/authentication/twoFactorSelfieEndpoints';
import {
  useCheckTwoFactorAuthenticationStatus,
  useGet2FAAuthenticationStatus,
  useGet2FASelectedMethod,
} from '@/features/authentication/twoFactorStatus';
import { useVerifyAuthorization } from '@/features/verification/useVerifyAuthorization';
import type { Customer } from '../customers';
import { takeIdentityProof } from '../identityProofs';
import { Refusal, type Request, type Service, type Session, type SessionRequest, readClient } from '../service';

/**
 * 120,000 ms from the start of a confirmation. At exactly that age the code is still shown, a
 * moment later no more.
 */
const CODE_VALIDITY_MS = 2 * 60 * 1000;
const provider = 'ONFIDO' as const;

type Confirmation = { device: Device; startedAt: number };
type Security = {
  devices: Map<string, Device>;
  /** A log-in that waits for a code from a trusted device. */
  confirmation?: Confirmation;
  /** Has taken a selfie in place of a code; good for one log-in. */
  isIdentityProven?: boolean;
};
const securityOf = new WeakMap<Customer, Security>();

function getSecurity(customer: Customer): Security {
  // Stored as soon as it is first asked for, so that callers can change the returned record and
  // find the change next time.
  const security = securityOf.get(customer) ?? { devices: new Map() };
  securityOf.set(customer, security);
  return security;
}

const getDeviceId = (headers: IncomingHttpHeaders) => readClient(headers).deviceId ?? 'unknown';

function describeDevice(service: Service, headers: IncomingHttpHeaders): Device {
  const agent = String(headers['user-agent'] ?? '');
  // The order matters, since the first match wins: Android agents also contain Linux and must be
  // caught earlier.
  const type = (['android', 'ipados', 'ios', 'windows', 'macos', 'linux'] as const).find((name) => agent.toLowerCase().includes(name));
  return {
    id: getDeviceId(headers),
    model: /Chrome/.test(agent) ? 'Chrome' : null,
    type: type ?? 'unknown',
    lastLoginEvent: { date: service.now(), ip: '192.0.2.17', location: 'Leeds, United Kingdom' },
    trusted: false,
  };
}

export function noteDevice(service: Service, customer: Customer, headers: IncomingHttpHeaders): void {
  const { devices } = getSecurity(customer);
  const device = describeDevice(service, headers);
  // A known device gets a fresh description but keeps its trust; describeDevice alone would reset
  // it to false.
  devices.set(device.id, { ...device, trusted: devices.get(device.id)?.trusted ?? false });
}

/** A trusted one stays in the list, unless it's trusted no more. */
export function forgetDevice(customer: Customer, deviceId: string, removesTrust: boolean): void {
  const { devices } = getSecurity(customer);
  if (removesTrust || !devices.get(deviceId)?.trusted) devices.delete(deviceId);
}

/**
 * The three flags are false unless info sets them, so a caller names just what should happen.
 */
const tell = (service: Service, customer: Customer, info: Partial<CustomerDeviceInfoEvent>) =>
  service.socket.emitToCustomer(customer.id, twoFactorAuthWsClient, 'customer-device-info', {
    shouldFetchTrustedDeviceConfirmationStatus: false,
    shouldCloseTwoFactorAuthConfirmationScreen: false,
    shouldCloseTwoFactorAuthSubmissionScreen: false,
    ...info,
  });

/** Those that can show a code to who asks. */
const getOtherDevices = (customer: Customer, headers: IncomingHttpHeaders) =>
  [...getSecurity(customer).devices.values()].filter(({ id }) => id !== getDeviceId(headers));

/** Refuses until the second factor is there. Trusted devices get the code to show. */
function demandSecondFactor(service: Service, customer: Customer, headers: IncomingHttpHeaders): Refusal {
  const security = getSecurity(customer);
  const method = customer.secondFactor?.method ?? 'otp';
  if (method === 'trusted-device-confirmation') {
    // A new attempt replaces an earlier one and restarts the two minutes. It has to be stored
    // before tell, as the devices that are told fetch it in return.
    security.confirmation = { device: describeDevice(service, headers), startedAt: service.now() };
    tell(service, customer, { shouldFetchTrustedDeviceConfirmationStatus: true });
  }
  return new Refusal(403, {
    code: 'BusinessException',
    context: {
      authenticationType: method,
      isSelfieVerificationAllowed: true,
      devices: getOtherDevices(customer, headers),
      verificationProvider: provider,
    },
  } satisfies z.input<typeof TwoFactorAuthErrorSchema>);
}

/** Another device has begun to log in meanwhile: its code goes on. */
function isOfAnother(customer: Customer, deviceId: string): boolean {
  const { confirmation } = getSecurity(customer);
  return confirmation !== undefined && confirmation.device.id !== deviceId;
}

/** Of a device that has given its answer, or gave up. */
function endConfirmation(service: Service, customer: Customer, headers: IncomingHttpHeaders): void {
  // Device A asks, then device B: the confirmation is now B's. When A gives up, it must stay, or
  // B's code would be refused.
  if (isOfAnother(customer, getDeviceId(headers))) return;
  getSecurity(customer).confirmation = undefined;
  tell(service, customer, { shouldCloseTwoFactorAuthConfirmationScreen: true });
}

/** Refuses a wrong answer. */
function checkAnswer(
  service: Service,
  customer: Customer,
  headers: IncomingHttpHeaders,
  { authenticationCode, backupCode }: { authenticationCode?: string; backupCode?: string },
): void {
  const { secondFactor } = customer;
  // Without a second factor there is nothing to check, and any answer passes.
  if (!secondFactor) return;
  // A backup code is judged by itself; an authenticationCode sent along is not looked at.
  if (backupCode !== undefined) {
    if (backupCode !== secondFactor.backupCode) throw new Refusal(403, { code: 'InvalidBackupCode' });
    return;
  }
  // An otp code can come at any time. A code from a trusted device counts just while a
  // confirmation waits, so after a rejection even the right one is refused.
  const isAwaited = secondFactor.method === 'otp' || getSecurity(customer).confirmation !== undefined;
  if (authenticationCode !== secondFactor.code || !isAwaited) throw new Refusal(403, { code: 'InvalidAuthenticationCode' });
  if (secondFactor.method !== 'otp') endConfirmation(service, customer, headers);
}

/** Only for answers that tell it: elsewhere the customer would be left with one that is used up. */
function renewBackupCode(secondFactor: NonNullable<Customer['secondFactor']>): string {
  // Six is the length of BACKUP: from BACKUP0001 comes 1, then 2, padded to BACKUP0002. Just one
  // code is stored, so the old one no longer works.
  secondFactor.backupCode = `BACKUP${String(Number(secondFactor.backupCode.slice(6)) + 1).padStart(4, '0')}`;
  return secondFactor.backupCode;
}

/** For a log-in whose password was right. Gives the next backup code when one was used. */
export function takeSecondFactor(
  service: Service,
  customer: Customer,
  { headers, body }: Request<(typeof logInWithPassword)['route']['payload']>,
): { backupCode?: string; isProven: boolean } {
  const security = getSecurity(customer);
  // Here isProven is false because nothing was asked, which lets the caller tell it from a factor
  // really given.
  if (!customer.secondFactor || security.devices.get(getDeviceId(headers))?.trusted) return { isProven: false };
  // Comes before the demand below, which would otherwise refuse the log-in although the selfie has
  // been taken.
  if (security.isIdentityProven) {
    security.isIdentityProven = false;
    endConfirmation(service, customer, headers);
    return { isProven: true };
  }
  if (!body.twoFactorAuth) throw demandSecondFactor(service, customer, headers);
  checkAnswer(service, customer, headers, body.twoFactorAuth);
  return { backupCode: body.twoFactorAuth.backupCode ? renewBackupCode(customer.secondFactor) : undefined, isProven: true };
}

/** In which the customer has given the second factor. */
const proven = new WeakSet<Session>();
/** … with the log-in. Pages open to them; what moves money asks for it once more. */
const loggedInWithFactor = new WeakSet<Session>();
/**
 * Read by the status answer alone; checkSecondFactor looks at the proven sessions, so one noted
 * here is still asked there.
 */
export const noteFactorOfLogIn = (session: Session): void => void loggedInWithFactor.add(session);

/** For a request of somebody who is logged in: refuses until their session has given the second factor. */
export function checkSecondFactor(service: Service, { customer, session, headers }: SessionRequest): void {
  // Once given, the factor holds for as long as the session.
  if (!customer.secondFactor || proven.has(session)) return;
  // The only device that could show the code is the one that would ask for it.
  const isOnlyDevice = getSecurity(customer).devices.get(getDeviceId(headers))?.trusted && getOtherDevices(customer, headers).length === 0;
  // With the trusted-device method a lone trusted device is let through, as the customer could get
  // no code otherwise. An otp code doesn't depend on another device, so there the demand stands.
  if (customer.secondFactor.method === 'otp' || !isOnlyDevice) throw demandSecondFactor(service, customer, headers);
}

export function answerTwoFactor(service: Service): void {
  const tokens = new Set<string>();
  const issueToken = () => {
    const token = randomUUID();
    tokens.add(token);
    return { token };
  };
  // A token isn't used up by the check. Setting up the app needs it twice, for the secret and then
  // for the switch.
  const checkToken = (token: string) => {
    if (!tokens.has(token)) throw new Refusal(403, { code: 'InvalidAuthorisation' });
  };

  service.answer(useCheckTwoFactorAuthenticationStatus, (request) => {
    if (!loggedInWithFactor.has(request.session)) checkSecondFactor(service, request);
    return {};
  });
  service.answer(useSubmitTwoFactorAuthenticationCode, ({ customer, session, headers, body }) => {
    checkAnswer(service, customer, headers, body);
    proven.add(session);
  });
  service.answer(useCloseTwoFactorAuthConfirmationScreenWithSession, ({ customer, headers }) =>
    endConfirmation(service, customer, headers),
  );
  service.answerAnyone(useCloseTwoFactorAuthConfirmationScreenWithoutSession, ({ body, headers }) => {
    // Credentials that match nobody are passed over without a refusal. findCustomer is declared
    // further down, which works because this runs on a request and not at registration.
    const customer = findCustomer(body);
    if (customer) endConfirmation(service, customer, headers);
  });

  service.answer(useGet2FAAuthenticationStatus, ({ customer, headers }) => ({
    isEnableAllowed: getSecurity(customer).devices.get(getDeviceId(headers))?.trusted ?? false,
    verificationProvider: provider,
  }));
  service.answer(useGet2FASelectedMethod, ({ customer }) => ({ method: customer.secondFactor?.method ?? ('none' as const) }));

  // The devices of the customer.

  service.answer(useGetDevices, ({ customer, query }) => {
    const devices = [...getSecurity(customer).devices.values()];
    // Of 25 devices, offset 10 and limit 10 give an end of 20, and 20 < 25 means more. A missing
    // limit reads as 0 and gives an empty page.
    const end = Number(query.get('offset')) + Number(query.get('limit'));
    return { devices: devices.slice(Number(query.get('offset')), end), hasMore: end < devices.length };
  });
  const setTrusted = (customer: Customer, deviceId: string, trusted: boolean) => {
    const device = getSecurity(customer).devices.get(deviceId);
    if (!device) throw new Refusal(404, { code: 'DeviceNotFound' });
    device.trusted = trusted;
  };
  service.answer(useVerifyAuthorization, ({ customer, body: { reason } }) => {
    // A locked app has its session too: that alone must not be enough to choose another passcode.
    if (reason === 'RESET_PASSCODE') takeIdentityProof(customer, reason);
    return issueToken();
  });
  service.answer(useVerifyResetPasscodeToken, ({ body }) => checkToken(body.token));
  service.answer(useTrustDevice, ({ customer, headers, body }) => {
    checkToken(body.token);
    setTrusted(customer, getDeviceId(headers), true);
    for (const connection of service.socket.connections) {
      // The news about trust is for this device alone, so the customer's other connections are
      // skipped; tell would address the customer.
      if (connection.session.customer !== customer || connection.session.deviceId !== readClient(headers).deviceId) continue;
      connection.emit(twoFactorAuthWsClient, 'customer-device-info', {
        isDeviceTrusted: true,
        shouldFetchTrustedDeviceConfirmationStatus: false,
        shouldCloseTwoFactorAuthConfirmationScreen: false,
        shouldCloseTwoFactorAuthSubmissionScreen: false,
      });
    }
  });
  service.answer(useUntrustDevice, ({ customer, path }) => setTrusted(customer, path.id, false));
  service.answer(useUntrustThisDevice, ({ customer, headers }) => setTrusted(customer, getDeviceId(headers), false));

  // What a trusted device shows for a log-in elsewhere.

  service.answer(useGet2FAConfirmationStatus, ({ customer, headers }) => {
    const { confirmation } = getSecurity(customer);
    const isOver = !confirmation || service.now() > confirmation.startedAt + CODE_VALIDITY_MS;
    // The device that waits for the code must not be shown it, so it gets the same empty answer as
    // when nothing waits.
    if (isOver || confirmation.device.id === getDeviceId(headers)) return {};
    return {
      validationStartTime: confirmation.startedAt,
      validationEndTime: confirmation.startedAt + CODE_VALIDITY_MS,
      titleKey: 'TFA.trustedDevice.confirmation.title',
      deviceRequestee: confirmation.device,
      authenticationCode: customer.secondFactor?.code,
    };
  });
  service.answer(useRejectDevice, ({ customer, query }) => {
    const deviceId = query.get('deviceId');
    // A rejection naming a device whose log-in has since been replaced leaves the newer one alone.
    // Without a deviceId, whatever waits is rejected.
    if (deviceId && isOfAnother(customer, deviceId)) return;
    getSecurity(customer).confirmation = undefined;
    tell(service, customer, { shouldCloseTwoFactorAuthSubmissionScreen: true });
  });
  service.answer(useSubmit2faCodeFraudWarningConsent, () => undefined);

  // The choice of the method.

  service.answer(useGetAuthAppSecret, ({ body }) => {
    checkToken(body.token);
    return { secret: 'K7QMX2RTVN4H6PLWD3ZJC5YBGA7ER2FK' };
  });
  const choose = (customer: Customer, method: NonNullable<Customer['secondFactor']>['method']) => {
    // The order of the spread decides: codes the customer already has win over the defaults, and
    // the new method wins over the old one.
    customer.secondFactor = { code: '482193', backupCode: 'BACKUP0001', ...customer.secondFactor, method };
    return customer.secondFactor;
  };
  service.answer(useSwitchAuthAppPreference, ({ customer, body }) => {
    checkToken(body.token);
    if (body.authenticationCode !== '482193') throw new Refusal(403, { code: 'InvalidAuthenticationCode' });
    // A customer without a second factor begins with BACKUP0001 and is told BACKUP0002; one who
    // stands at BACKUP0005 gets BACKUP0006.
    return { backupCode: renewBackupCode(choose(customer, 'otp')) };
  });
  service.answer(useSwitchTrustedDevicePreference, ({ customer, body }) => {
    checkToken(body.token);
    // This answer carries no backup code, so the stored one stays as it is.
    choose(customer, 'trusted-device-confirmation');
  });
  service.answer(useResetAuthApp, ({ customer, headers, body }) => {
    // The present factor must be given before a token for setting up the app again is handed out.
    checkAnswer(service, customer, headers, body);
    return issueToken();
  });

  // A selfie in place of a code: the outside provider always finds that it is the customer.

  type Credentials = { username?: string; password?: string };
  // The name is trimmed and put in lower case, so stored emails must be lower case to match. The
  // password is compared as it is.
  const findCustomer = ({ username, password }: Credentials) =>
    service.customers.find((customer) => customer.email === username?.trim().toLowerCase() && customer.password === password);
  const getCustomer = (credentials: Credentials) => {
    const customer = findCustomer(credentials);
    if (!customer) throw new Refusal(401, { code: 'InvalidCredentials' });
    return customer;
  };
  // Ties a selfie check to the customer who began it, so a reference of another customer gives
  // 404.
  const references = new Map<string, Customer>();
  const refer = (customer: Customer) => {
    const selfieCheckReference = randomUUID();
    references.set(selfieCheckReference, customer);
    return { selfieCheckReference };
  };
  const startData = { isoCountryCode: 'GB', token: 'practice', onlySelfie: true, documentTypes: [] };

  service.answer(useInitializeOnfidoReauthWithSession, () => startData);
  service.answer(useInitializeFourthlineReauthWithSession, () => ({ validationCode: 'practice' }));
  // With a session at hand the selfie proves it directly.
  service.answer(useStartSelfieCheckReauthWithSession, ({ session }) => void proven.add(session));

  service.answerAnyone(useInitializeOnfidoReauthWithoutSession, ({ body }) => ({ ...startData, ...refer(getCustomer(body)) }));
  service.answerAnyone(useInitializeFourthlineReauthWithoutSession, ({ body }) => ({
    validationCode: 'practice',
    ...refer(getCustomer(body)),
  }));
  service.answerAnyone(useStartSelfieCheckReauthWithoutSession, ({ body }) => {
    const customer = getCustomer(body);
    if (references.get(body.selfieCheckReference) !== customer) throw new Refusal(404, { code: 'SelfieCheckNotFound' });
    // There is no session to mark yet, so the proof waits with the customer until takeSecondFactor
    // uses it up.
    getSecurity(customer).isIdentityProven = true;
  });
  // Looks at the proof without using it up; after the log-in that takes it, the answer is false
  // again.
  service.answerAnyone(useValidateSelfieReauth, ({ body }) => getSecurity(getCustomer(body)).isIdentityProven === true);
}
