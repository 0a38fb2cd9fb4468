import type { z } from 'zod';
import { getMaintenanceStatus, logInWithPassword, logInWithToken, validateSession } from '@/core/api/sessionCalls';
import { useGetDefaultLayoutPrefs } from '@/core/api/useGetDefaultLayoutPrefs';
import { useGetServerTimestamp } from '@/core/api/useGetServerTimestamp';
import type { LoginResponseSchema } from '@/core/schemas/login';
import type { Account, Customer } from '../customers';
import { Refusal, type Request, type Service } from '../service';

const VALIDITY_SECONDS = 60 * 60;

export function answerSession(service: Service): void {
  const customersByToken = new Map<string, Customer>();

  const logIn = (customer: Customer, { subSystem, respond }: Request, accountId?: number): z.input<typeof LoginResponseSchema> => {
    const accounts = customer.accounts.filter((account) => account.type === subSystem);
    const account = accounts.find((candidate) => candidate.id === (accountId ?? customer.lastAccountId)) ?? accounts[0];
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
    const { username, password } = request.body;
    const customer = service.customers.find(({ email }) => email === username.trim().toLowerCase());
    if (customer?.password !== password) throw new Refusal(401, { code: 'InvalidCredentials' });
    return logIn(customer, request);
  });

  service.answerAnyone(logInWithToken, (request) => {
    const customer = customersByToken.get(request.body.token);
    if (!customer) throw new Refusal(401, { code: 'InvalidToken' });
    return logIn(customer, request, request.body.accountId);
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
