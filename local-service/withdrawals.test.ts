import { Time } from '@/core/util/time';
import { useAuthoriseWithCredentialsEndpoint } from '@/features/authentication/localAuthenticationEndpoints';
import { useSubmitWithdrawalRequest } from '@/features/withdrawals/withdrawalEndpoints';
import { createCustomers } from './customers';
import { answerPasscode } from './features/passcode';
import { answerWithdrawals } from './features/withdrawals';
import { createLedger } from './ledger';
import type { Service } from './service';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each([
  [20, 'withdrawal-executed', 80],
  [21.21, 'withdrawal-refused', 100],
  [22.22, 'withdrawal-action-required', 77.78],
])('who withdraws %d is told what became of it: %s', (amount, key, left) => {
  const customer = createCustomers()[0]!;
  const account = customer.accounts[0]!;
  const told: string[] = [];
  const emit = (_client: unknown, _event: string, { message }: { message: { key: string } }) => void told.push(message.key);
  const answers = new Map<unknown, (request: object) => unknown>();
  const service = {
    ...{ now: Date.now, ledger: createLedger(), pendingOrders: [], fates: [], answer: answers.set.bind(answers) },
    socket: { connections: [{ session: { account, customer }, emit }], emitToCustomer: () => {} },
  } as unknown as Service;
  answerPasscode(service);
  answerWithdrawals(service);
  service.ledger.write({ accountId: account.id, at: 0, kind: 'deposit', currency: 'GBP', cents: 10_000 });
  const ask = (endpoint: unknown, body: object) => answers.get(endpoint)!({ account, customer, body });

  const proof = { username: customer.email, password: customer.password, reason: 'WITHDRAWAL' };
  const { token } = ask(useAuthoriseWithCredentialsEndpoint, proof) as { token: string };
  ask(useSubmitWithdrawalRequest, { amount, currency: 'GBP', withdrawMethod: { id: 'bank-6819', providerId: 4 }, token });
  expect(told).toEqual([]);
  jest.advanceTimersByTime(Time.MINUTE);
  expect(told).toEqual([key]);
  expect(service.ledger.wallets(account.id).GBP?.investPot).toBe(left);
});
