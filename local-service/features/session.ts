import type { z } from 'zod';
import { getMaintenanceStatus, logInWithPassword, logInWithToken, validateSessionEndpoint } from '@/core/api/sessionCalls';
import { useGetDefaultLayoutPrefs } from '@/core/api/useGetDefaultLayoutPrefs';
import { useGetServerTimestamp } from '@/core/api/useGetServerTimestamp';
import { useSubmitErrorReportEndpoint } from '@/core/api/useSubmitErrorReportEndpoint';
import { isKeptInPounds } from '@/core/schemas/accountKinds';
import type { LoginResponseSchema } from '@/core/schemas/login';
import { customerWsClient } from '@/store/customer/customerWsClient';
import { useCreateLiveAccount, useCreatePracticeAccount } from '@/store/session/useCreateLiveAccount';
import { useLogoutDeviceById } from '@/store/session/useLogoutDeviceById';
import type { Account, Customer } from '../customers';
import { openPracticeAccount } from '../practiceAccounts';
import { Refusal, type Request, type Service, type Session, readClient } from '../service';
import { acceptCaptchaToken } from './captcha';
import { takeRegistration } from './signUp';
import { forgetDevice, noteDevice, noteFactorOfLogIn, takeSecondFactor } from './twoFactor';

const VALIDITY_SECONDS = 60 * 60;

export function answerSession(service: Service): void {
  /** By the token that lets a device log in once more, which brings the next one. */
  const remembered = new Map<string, Pick<Session, 'customer' | 'deviceId'>>();

  const logIn = (
    { customer, isRemembered }: Pick<Session, 'customer' | 'isRemembered'>,
    { subSystem, headers, respond, isGerman }: Request,
    accountId?: number,
  ): z.input<typeof LoginResponseSchema> => {
    // Who has closed their accounts may still hold a token, or a session.
    if (!service.customers.includes(customer)) throw new Refusal(401, { code: 'InvalidToken' });
    const accounts = customer.accounts.filter((account) => account.type === subSystem);
    const find = (id: number | undefined) => accounts.find((candidate) => candidate.id === id);
    // Never another one than was asked for.
    const account = accountId === undefined ? (find(customer.lastAccountId) ?? accounts[0]) : find(accountId);
    if (!account) throw new Refusal(403, { code: 'NoAccountForSubBrand' });
    customer.lastAccountId = account.id;
    noteDevice(service, customer, headers);
    const { deviceId } = readClient(headers);
    const session = service.openSession({ customer, account, deviceId, isRemembered }, respond);
    const loginToken = isRemembered ? `token-${session.id}` : null;
    if (loginToken) remembered.set(loginToken, { customer, deviceId });
    return {
      accountSession: session.id,
      customerSession: session.id,
      loginToken,
      serverTimestamp: new Date(service.now()).toISOString(),
      sessionValiditySeconds: VALIDITY_SECONDS,
      residencyCode: customer.countryCode,
      customer: {
        id: customer.id,
        uuid: customer.uuid,
        email: customer.email,
        dealer: customer.dealer,
        lang: service.getLanguage(customer) ?? (isGerman ? 'de' : 'en'),
        timezone: 'Europe/London',
        registerDate: account.createdDate,
      },
      account: describe(account, customer),
    };
  };

  service.answerAnyone(logInWithPassword, (request) => {
    const { username, password, rememberMe } = request.body;
    if (!acceptCaptchaToken(request.headers['x-reriva-tst-token'], request.subSystem)) throw new Refusal(403, { code: 'CaptchaFailed' });
    const customer = service.customers.find(({ email }) => email === username.trim().toLowerCase());
    if (customer?.password !== password) throw new Refusal(401, { code: 'InvalidCredentials' });
    const { backupCode, isProven } = takeSecondFactor(service, customer, request);
    const answer = logIn({ customer, isRemembered: rememberMe }, request);
    if (isProven) noteFactorOfLogIn(service.sessions.get(answer.accountSession)!);
    return { ...answer, backupCode };
  });

  service.answerAnyone(logInWithToken, (request) => {
    const { token, accountId } = request.body;
    const owner = remembered.get(token) ?? takeRegistration(token);
    if (owner) {
      const answer = logIn({ customer: owner.customer, isRemembered: true }, request, accountId);
      remembered.delete(token);
      return answer;
    }
    // Without a token the session speaks for its customer, in whichever of their accounts.
    const current = readClient(request.headers).accountId;
    const session = service
      .findSessions(request.headers.cookie, request.subSystem)
      .find(({ customer }) => current === undefined || customer.accounts.some(({ id }) => id === current));
    if (token !== '' || !session) throw new Refusal(401, { code: 'InvalidToken' });
    return logIn(session, request, accountId);
  });

  service.answer(useCreateLiveAccount, (request) => {
    const { customer, body } = request;
    const live = customer.accounts.filter(({ type }) => type === 'LIVE');
    if (body.tradingType === 'UNKNOWN' || live.some(({ tradingType }) => tradingType === body.tradingType)) {
      throw new Refusal(409, { code: 'AccountExists' });
    }
    const account: Account = {
      id: customer.id * 100 + customer.accounts.length + 1,
      customerId: customer.id,
      type: 'LIVE',
      tradingType: body.tradingType,
      currencyCode: isKeptInPounds(body.tradingType) ? 'GBP' : (live[0]?.currencyCode ?? 'GBP'),
      readyToTrade: live.some(({ readyToTrade }) => readyToTrade),
      createdDate: new Date(service.now()).toISOString(),
      start: { deposit: 0 },
    };
    customer.accounts.push(account);
    return logIn(request.session, request, account.id);
  });

  service.answer(useCreatePracticeAccount, (request) => {
    const { customer } = request;
    const { tradingType } = request.body;
    if (tradingType !== 'EQUITY' && tradingType !== 'CFD') throw new Refusal(400, { code: 'NotOffered' });
    const isThere = customer.accounts.some((account) => account.type === 'DEMO' && account.tradingType === tradingType);
    if (isThere) throw new Refusal(409, { code: 'AccountExists' });
    return logIn(request.session, request, openPracticeAccount(service, customer, tradingType).id);
  });

  service.answer(useLogoutDeviceById, ({ headers, subSystem, respond, customer, query, path: { id: deviceId } }) => {
    forgetDevice(customer, deviceId, query.get('removeTrusted') === 'true');
    const current = service.findSessions(headers.cookie, subSystem);
    // Where a client didn't say which device it is on, it means its own.
    const isMeant = (owner: Pick<Session, 'customer' | 'deviceId'>) =>
      current.some((session) => session.customer === owner.customer) && (owner.deviceId ?? deviceId) === deviceId;
    for (const [token, owner] of remembered) if (isMeant(owner)) remembered.delete(token);
    for (const session of service.sessions.values()) {
      if (!isMeant(session)) continue;
      const isOwn = current.includes(session);
      service.closeSession(session, isOwn ? respond : undefined);
      // The other device shows the account no longer.
      for (const connection of service.socket.connections) {
        if (!isOwn && connection.session === session) connection.emit(customerWsClient, 'session-expired', 'invalid');
      }
    }
  });

  service.answer(validateSessionEndpoint, () => undefined);
  service.answerAnyone(getMaintenanceStatus, () => ({ ios_live_maintenance: 0 }));
  service.answerAnyone(useGetServerTimestamp, () => service.now());
  service.answerAnyone(useSubmitErrorReportEndpoint, () => ({}));
  service.answerAnyone(useGetDefaultLayoutPrefs, () => ({
    theme: 3,
    target: 'X-Layout-Prefs',
    lang: 'en',
    charts: 'candles',
    watchlists: 'compact',
    shortNames: true,
    status: 5,
  }));
}

const describe = ({ id, createdDate, type, tradingType, currencyCode, readyToTrade }: Account, { activationState }: Customer) => ({
  id,
  createdDate,
  type,
  tradingType,
  currencyCode,
  readyToTrade,
  status:
    activationState?.status === 'REJECTED' ? activationState.status : readyToTrade ? ('ACTIVE' as const) : ('PENDING_ACTIVATION' as const),
});
