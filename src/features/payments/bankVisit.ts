import { z } from 'zod';
import { RecurringIntervalBaseSchema, RecurringPaymentIdSchema } from '@/core/schemas/recurringPayments';
import { LocalStorageClient, createLocalStorageEntry } from '@/core/storage/localStorageClient';
import { ServerTime } from '@/core/util/serverTime';
import { getSessionStamp } from '@/core/util/session';
import { Time } from '@/core/util/time';
import { awaitEndOfRun, getLivingRuns, thisRun } from '@/platform/appRuns';

/** Why the customer went there. */
const BankErrandSchema = z.discriminatedUnion('purpose', [
  z.object({
    purpose: z.literal('payment'),
    /** Of the payment, or of what the bank lets be collected where there is an interval. */
    id: z.string(),
    /** The saved method that pays. */
    methodId: z.string(),
    amount: z.number(),
    currency: z.string(),
    recurringInterval: RecurringIntervalBaseSchema.optional(),
    /** Of the recurring payment that the bank was asked to let change. */
    recurringPaymentId: RecurringPaymentIdSchema.optional(),
  }),
  z.object({ purpose: z.enum(['add-bank-account-for-deposit', 'add-bank-account-for-withdrawal']) }),
  z.object({ purpose: z.literal('verify-bank-account'), bankAccountId: z.string() }),
]);
type BankErrand = z.infer<typeof BankErrandSchema>;

const BankVisitSchema = z
  .object({
    customerId: z.number().nullable(),
    accountId: z.number().nullable(),
    leftAt: z.number(),
    /** Of the app, from which they left. */
    run: z.string().optional(),
  })
  .and(BankErrandSchema);
type BankVisit = z.infer<typeof BankVisitSchema>;
export type BankPaymentVisit = Extract<BankVisit, { purpose: 'payment' }>;

const entry = createLocalStorageEntry({ location: 'document-dir', schema: BankVisitSchema.nullable(), defaultValue: null });
const storage = new LocalStorageClient({
  bankVisit: entry,
  /** The customer has seen that their bank hasn't agreed yet: only its answer is news to them. They may go there again meanwhile. */
  awaitedBankVisit: entry,
});

/** Kept on the device: the app may be gone by the time that the customer comes back from their bank. */
export const rememberBankVisit = (errand: BankErrand): void =>
  void storage.set('bankVisit', { ...getSessionStamp(), leftAt: ServerTime.now(), run: thisRun, ...errand });

export const forgetBankVisit = (): void => void storage.resetToDefault('bankVisit');

/** This customer's, of today. */
export function getBankVisit(key: 'bankVisit' | 'awaitedBankVisit' = 'bankVisit'): BankVisit | undefined {
  const visit = storage.get(key);
  const isTheirs = visit?.customerId === getSessionStamp().customerId;
  return visit && isTheirs && ServerTime.now() - visit.leftAt < Time.DAY ? visit : undefined;
}

/** As long as the tab from which they left goes on, that one waits for their bank. What it has told is forgotten by then. */
export async function awaitOtherTab(): Promise<void> {
  await storage.reload('bankVisit');
  const { run = thisRun } = getBankVisit() ?? {};
  if (run === thisRun || !(await getLivingRuns()).includes(run)) return;
  await awaitEndOfRun(run);
  await awaitOtherTab();
}

export function getAwaitedBankPayment(): BankPaymentVisit | undefined {
  const visit = getBankVisit('awaitedBankVisit');
  return visit?.purpose === 'payment' ? visit : undefined;
}

export const awaitBankAnswer = (visit: BankPaymentVisit): void => void storage.set('awaitedBankVisit', visit);

/** Its outcome has been told: the next log-in needn't. What is to repeat, and isn't agreed to yet, has no message of its own. */
export function forgetBankPayment(id: string | null | undefined, { isPending = false } = {}): void {
  if (!isPending && getAwaitedBankPayment()?.id === id) void storage.resetToDefault('awaitedBankVisit');
  const visit = getBankVisit();
  if (visit?.purpose !== 'payment' || visit.id !== id) return;
  if (isPending && visit.recurringInterval) awaitBankAnswer(visit);
  forgetBankVisit();
}
