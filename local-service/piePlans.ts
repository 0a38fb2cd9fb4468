import type { z } from 'zod';
import { type PieAutoInvestRecurringPayment, PieAutoInvestRecurringPaymentSchema } from '@/core/schemas/pies';
import { RecurringIntervalBaseSchema } from '@/core/schemas/recurringPayments';
import type { SetUpPieAutoInvestPayloadSchema } from '@/features/pies/piePlanSchemas';
import type { Account } from './customers';
import {
  NoMethod,
  OwnMoney,
  changeCollecting,
  collectFromTomorrow,
  findCollected,
  resumeCollecting,
  showCollected,
  startCollecting,
  stopCollecting,
} from './features/recurringPayments';
import { type StoredPie, findPie, isRunning, movePieCash, previewInvest, startAction } from './pies';
import { book } from './savedMethods';
import { Refusal, type Service } from './service';

type Terms = z.output<typeof SetUpPieAutoInvestPayloadSchema>;

const findCustomer = ({ customers }: Service, { customerId }: Account) => customers.find(({ id }) => id === customerId)!;

/** What has just come into the account goes on into the pie. While something else runs there, it waits for the next payment. */
function invest(service: Service, account: Account, pie: StoredPie, amount: number): void {
  movePieCash(service, account, pie.id, amount, true);
  if (isRunning(pie)) return;
  const cash = service.ledger.pieCash(account.id, pie.id);
  const { buys } = previewInvest(service, account, pie, cash, pie.settings.autoInvestDistributionType ?? 'BY_TARGETS');
  const orders = buys.map((order) => ({ ...order, allShares: false, isSale: false }));
  if (orders.length > 0) startAction(service, account, pie, { type: 'AUTO_INVEST', orders });
}

/** Its payments are collected like any others, once there is a method to pay them. */
export function startPlan(service: Service, account: Account, pie: StoredPie, terms: Terms, methodId = ''): void {
  const { recurringPayment, ...settings } = terms;
  const { amount, paymentProvider } = recurringPayment;
  const customer = findCustomer(service, account);
  const currency = account.currencyCode;
  // It was sent once more, by somebody who had heard no answer.
  pie.plan?.stop();
  Object.assign(pie.settings, settings);
  const id = startCollecting(service, {
    account,
    customer,
    amount,
    currency,
    methodId,
    onCollected: (collected) => invest(service, account, pie, collected),
    onStopped: () => (pie.plan = undefined),
    getLastDay: () => pie.settings.endDate,
    ...RecurringIntervalBaseSchema.parse(recurringPayment),
  });
  const payment = findCollected(service, account, String(id));
  pie.plan = {
    show(): PieAutoInvestRecurringPayment {
      return PieAutoInvestRecurringPaymentSchema.parse({
        ...showCollected(payment),
        ...(!payment.methodId && NoMethod),
      });
    },
    change: (next) => changeCollecting(service, payment, { amount: next.amount, ...RecurringIntervalBaseSchema.parse(next) }),
    pause: () => void (payment.isPaused = true),
    resume: () => resumeCollecting(service, payment),
    begin: (firstMethodId) => collectFromTomorrow(service, payment, firstMethodId),
    stop: () => stopCollecting(service, payment),
  };
  if (!paymentProvider) return;
  book(service, { account, customer, amount: terms.initialInvestment, currency });
  payFirstDeposit(service, account, pie, OwnMoney.practice);
}

/** The first deposit is paid once. */
export function findUnpaidPie(service: Service, account: Account, id: string | number): StoredPie {
  const pie = findPie(service, account, id);
  if (!pie.plan || pie.plan.show().paymentMethodId) throw new Refusal(409, { code: 'PaymentNotPossible' });
  return pie;
}

/** For whoever has been paid: the money is in the account, and the method pays the plan from now on. */
export function payFirstDeposit(service: Service, account: Account, pie: StoredPie, methodId: string): void {
  // Without its pie, which another device has deleted, the money stays in the account.
  if (!pie.plan) return;
  pie.plan.begin(methodId);
  invest(service, account, pie, pie.settings.initialInvestment ?? 0);
}
