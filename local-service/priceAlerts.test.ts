import { useCreatePriceAlert } from '@/features/price-alerts/priceAlertEndpoints';
import { createCustomers } from './customers';
import { answerPriceAlerts } from './features/priceAlerts';
import { createMarket } from './market';
import type { Service } from './service';

beforeEach(() => jest.useFakeTimers({ now: new Date('2026-09-15T21:00:00Z') }));
afterEach(() => jest.useRealTimers());

test.each([
  [false, 1],
  [true, 0],
])('a price after hours fires the alert of an account that shows it: with them switched off (%s) %i', (ignoresExtendedHours, fired) => {
  const market = createMarket(1, Date.now);
  const answers = new Map<unknown, (request: object) => unknown>();
  const customers = createCustomers();
  const account = customers[0]!.accounts[0]!;
  const emit = jest.fn();
  const socket = { connections: new Set([{ emit, session: { account, customer: customers[0] } }]) };
  answerPriceAlerts({ market, now: Date.now, customers, socket, answer: answers.set.bind(answers) } as unknown as Service);
  account.ignoresExtendedHours = ignoresExtendedHours;
  const instrumentCode = 'ALDR.US_EQ';
  const body = { instrumentCode, direction: 'sell', isRecurring: false, rule: 'target', targetPrice: 100 };
  answers.get(useCreatePriceAlert)!({ account, body });
  market.movePrice(instrumentCode, 120);
  expect(emit.mock.calls.filter(([, name]) => name === 'price-alert')).toHaveLength(fired);
});
