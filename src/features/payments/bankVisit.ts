import { z } from 'zod';
import { RecurringIntervalBaseSchema, RecurringPaymentIdSchema } from '@/core/schemas/recurringPayments';
import { LocalStorageClient, createLocalStorageEntry } from '@/core/storage/localStorageClient';
import { sortByDescending } from '@/core/util/collections';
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

type Visitor = Pick<BankVisit, 'customerId' | 'accountId'>;
const getKey = ({ customerId, accountId }: Visitor) => `${customerId}/${accountId}`;

const entry = createLocalStorageEntry({
  location: 'document-dir',
  // There used to be one for the whole device.
  schema: z.record(z.string(), BankVisitSchema).or(BankVisitSchema.transform((visit) => ({ [getKey(visit)]: visit }))),
  defaultValue: {},
});
const storage = new LocalStorageClient({
  /** One an account: whoever goes to their bank from another one has yet to hear of this, too. */
  bankVisit: entry,
  /** The customer has seen that their bank hasn't agreed yet: only its answer is news to them. They may go there again meanwhile. */
  awaitedBankVisit: entry,
});
type Key = 'bankVisit' | 'awaitedBankVisit';

const isRecent = ({ leftAt }: BankVisit) => ServerTime.now() - leftAt < Time.DAY;

const keep = (key: Key, visit: BankVisit) =>
  void storage.update(key, (draft) => {
    const recent = Object.entries(draft.value).filter(([, each]) => isRecent(each));
    draft.value = { ...Object.fromEntries(recent), [getKey(visit)]: visit };
  });

function forget(key: Key): void {
  const own = getKey(getSessionStamp());
  void storage.update(key, (draft) => void delete draft.value[own]);
}

/** Kept on the device: the app may be gone by the time that the customer comes back from their bank. */
export const rememberBankVisit = (errand: BankErrand): void =>
  keep('bankVisit', { ...getSessionStamp(), leftAt: ServerTime.now(), run: thisRun, ...errand });

export const forgetBankVisit = (): void => forget('bankVisit');

/** This account's, of today. */
export function getBankVisit(key: Key = 'bankVisit'): BankVisit | undefined {
  const visit = storage.get(key)[getKey(getSessionStamp())];
  return visit && isRecent(visit) ? visit : undefined;
}

/** From which of their accounts this customer went last. */
export function getAccountOfLastBankVisit(): number | null | undefined {
  const { customerId } = getSessionStamp();
  const own = Object.values(storage.get('bankVisit')).filter((visit) => visit.customerId === customerId && isRecent(visit));
  return sortByDescending(own, ({ leftAt }) => leftAt)[0]?.accountId;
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

export const awaitBankAnswer = (visit: BankPaymentVisit): void => keep('awaitedBankVisit', visit);

/** Its outcome has been told: the next log-in needn't. What is to repeat, and isn't agreed to yet, has no message of its own. */
export function forgetBankPayment(id: string | null | undefined, { isPending = false } = {}): void {
  if (!isPending && getAwaitedBankPayment()?.id === id) forget('awaitedBankVisit');
  const visit = getBankVisit();
  if (visit?.purpose !== 'payment' || visit.id !== id) return;
  if (isPending && visit.recurringInterval) awaitBankAnswer(visit);
  forgetBankVisit();
}
