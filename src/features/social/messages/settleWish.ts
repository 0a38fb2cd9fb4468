import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import type { EndpointError } from '@/core/api/endpointTypes';
import type { Result } from '@/core/util/result';
import { getSessionStamp, isCurrentCustomer, isCurrentSession } from '@/core/util/session';

type Wanted<Value> = {
  /** What it is about: one thing has one request at a time. */
  key: string;
  /** As it stands, and as the customer wants it. */
  before: Value;
  value: Value;
  /** Shows it wherever it is on display, in place of what is shown. */
  show: (value: Value, shown: Value) => void;
  send: (value: Value) => Promise<Result<unknown, EndpointError>>;
  /** Asks the service how it stands, and shows that; nothing when there is no answer. */
  read: () => Promise<{ value: Value } | undefined>;
};

const wishes = new Map<string, { value: unknown; isSettled: Promise<void> }>();
const toFullKey = (key: string) => `${getSessionStamp().customerId} ${key}`;

/** What the service has taken, and when. */
const settled = new Map<string, { value: unknown; at: number }>();

/** What the customer wants of a thing: newer than what the service answers to who asked at that time, before it knew. */
export function getWish<Value>(key: string, askedAt: number): { value: Value } | undefined {
  const fullKey = toFullKey(key);
  const last = settled.get(fullKey);
  return (wishes.get(fullKey) ?? (last && last.at >= askedAt ? last : undefined)) as { value: Value } | undefined;
}

/** What the service has taken without a wish: answers that were asked for before don't know of it. */
export const noteSettled = (key: string, value: unknown): void => void settled.set(toFullKey(key), { value, at: Date.now() });

/** Shows a choice at once and sends it: the last one wins, and a refusal brings back what was there. */
export function settleWish<Value>(wanted: Wanted<Value>): Promise<void> {
  const key = toFullKey(wanted.key);
  const underWay = wishes.get(key);
  wanted.show(wanted.value, underWay ? (underWay.value as Value) : wanted.before);
  if (underWay) {
    underWay.value = wanted.value;
    return underWay.isSettled;
  }
  const wish = { value: wanted.value, isSettled: Promise.resolve() };
  wishes.set(key, wish);
  wish.isSettled = settle(wanted, wish)
    .then((isTaken) => void (isTaken && settled.set(key, { value: wish.value, at: Date.now() })))
    .finally(() => wishes.delete(key));
  return wish.isSettled;
}

/** Says whether the service has taken it. */
async function settle<Value>({ before, show, send, read }: Wanted<Value>, wish: { value: Value }): Promise<boolean> {
  const stamp = getSessionStamp();
  /** Nothing while nobody knows. */
  let kept: { value: Value } | undefined = { value: before };
  while (!kept || wish.value !== kept.value) {
    const sent = wish.value;
    const result = await send(sent);
    if (!isCurrentCustomer(stamp)) return false;
    if (result.ok) {
      kept = { value: sent };
      continue;
    }
    if (isOutcomeUnknown(result.error)) kept = undefined;
    // The customer has thought better of it.
    if (wish.value !== sent) continue;
    const found = kept ? undefined : await read();
    if (wish.value !== sent) continue;
    if (found?.value === sent) return true;
    if (!found && isCurrentSession(stamp)) show(kept ? kept.value : before, sent);
    result.error.handle();
    return false;
  }
  return true;
}
