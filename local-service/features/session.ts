import type { z } from 'zod';
import { getMaintenanceStatus, logInWithPassword, logInWithToken, validateSession } from '@/core/api/sessionCalls';
import { useGetDefaultLayoutPrefs } from '@/core/api/useGetDefaultLayoutPrefs';
import { useGetServerTimestamp } from '@/core/api/useGetServerTimestamp';
import type { SubSystem } from '@/core/schemas/accountKinds';
import type { LoginResponseSchema } from '@/core/schemas/login';
import { useCreateLiveAccount } from '@/store/session/useCreateLiveAccount';
import { useLogoutDeviceById } from '@/store/session/useLogoutDeviceById';
import type { Account, Customer } from '../customers';
import { Refusal, type Request, type Service } from '../service';
import { acceptCaptchaToken } from './captcha';

const VALIDITY_SECONDS = 60 * 60;

export function answerSession(service: Service): void {
  const customersByToken = new Map<string, Customer>();

  const logIn = (customer: Customer, { subSystem, respond }: Request, accountId?: number): z.input<typeof LoginResponseSchema> => {
    const accounts = customer.accounts.filter((account) => account.type === subSystem);
    const find = (id: number | undefined) => accounts.find((candidate) => candidate.id === id);
    // Never another one than was asked for.
    const account = accountId === undefined ? (find(customer.lastAccountId) ?? accounts[0]) : find(accountId);
    if (!account) throw new Refusal(403, { code: 'NoAccountForSubBrand' });
    customer.lastAccountId = account.id;
    const session = service.openSession(customer, account, respond);
    const loginToken = `token-${session.id}`;
    customersByToken.set(loginToken, customer);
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
        lang: 'EN',
        timezone: 'Europe/London',
        registerDate: account.createdDate,
      },
      account: describe(account),
    };
  };

  service.answerAnyone(logInWithPassword, (request) => {
    const { username, password, rememberMe } = request.body;
    if (!acceptCaptchaToken(request.headers['x-reriva-tst-token'], request.subSystem)) throw new Refusal(403, { code: 'CaptchaFailed' });
    const customer = service.customers.find(({ email }) => email === username.trim().toLowerCase());
    if (customer?.password !== password) throw new Refusal(401, { code: 'InvalidCredentials' });
    const answer = logIn(customer, request);
    return rememberMe ? answer : { ...answer, loginToken: null };
  });

  service.answerAnyone(logInWithToken, (request) => {
    const { token, accountId } = request.body;
    const customer = customersByToken.get(token);
    if (customer) return logIn(customer, request, accountId);
    // Who isn't remembered can still change account while they are here.
    const session = token === '' && (findSession(request, 'LIVE') ?? findSession(request, 'DEMO'));
    if (!session) throw new Refusal(401, { code: 'InvalidToken' });
    return { ...logIn(session.customer, request, accountId), loginToken: null };
  });
  const findSession = ({ headers }: Request, subSystem: SubSystem) => service.findSession(headers.cookie, subSystem);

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
      currencyCode: live[0]?.currencyCode ?? 'GBP',
      readyToTrade: live.some(({ readyToTrade }) => readyToTrade),
      createdDate: new Date(service.now()).toISOString(),
      start: { deposit: 0 },
    };
    customer.accounts.push(account);
    return logIn(customer, request, account.id);
  });

  service.answer(useLogoutDeviceById, (request) => {
    for (const subSystem of ['LIVE', 'DEMO'] as const) {
      const session = findSession(request, subSystem);
      if (!session) continue;
      customersByToken.delete(`token-${session.id}`);
      service.closeSession(session, request.respond);
    }
  });

  service.answer(validateSession, () => undefined);
  service.answerAnyone(getMaintenanceStatus, () => ({ ios_live_maintenance: 0 }));
  service.answerAnyone(useGetServerTimestamp, () => service.now());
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

const describe = ({ id, createdDate, type, tradingType, currencyCode, readyToTrade }: Account) => ({
  id,
  createdDate,
  type,
  tradingType,
  currencyCode,
  readyToTrade,
  status: readyToTrade ? ('ACTIVE' as const) : ('PENDING_ACTIVATION' as const),
});
