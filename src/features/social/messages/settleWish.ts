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

/** What the customer wants of a thing that is still being sent: newer than what the service answers meanwhile. */
export const getWish = <Value>(key: string) => wishes.get(toFullKey(key)) as { value: Value } | undefined;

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
  wish.isSettled = settle(wanted, wish).finally(() => wishes.delete(key));
  return wish.isSettled;
}

async function settle<Value>({ before, show, send, read }: Wanted<Value>, wish: { value: Value }): Promise<void> {
  const stamp = getSessionStamp();
  /** Nothing while nobody knows. */
  let kept: { value: Value } | undefined = { value: before };
  while (!kept || wish.value !== kept.value) {
    const sent = wish.value;
    const result = await send(sent);
    if (!isCurrentCustomer(stamp)) return;
    if (result.ok) {
      kept = { value: sent };
      continue;
    }
    if (isOutcomeUnknown(result.error)) kept = undefined;
    // The customer has thought better of it.
    if (wish.value !== sent) continue;
    const found = kept ? undefined : await read();
    if (wish.value !== sent) continue;
    if (found?.value === sent) return;
    if (!found && isCurrentSession(stamp)) show(kept ? kept.value : before, sent);
    return result.error.handle();
  }
}
