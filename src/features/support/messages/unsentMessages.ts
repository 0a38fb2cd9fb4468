import { z } from 'zod';
import { LocalStorageClient, createLocalStorageMap, useLocalStorageValue } from '@/core/storage/localStorageClient';
import { getSessionStamp } from '@/core/util/session';
import { useSupportChatMessages } from '../chat/supportChatStore';
import { type SupportChatMessage, readSupportChatMessage } from '../supportChatRecords';

/** By customer, conversation and the message's own key. */
const storage = new LocalStorageClient({
  unsentSupportMessagesByCustomerId: createLocalStorageMap('own-file', z.record(z.string(), z.record(z.string(), z.unknown()))),
});

const getCustomer = () => String(getSessionStamp().customerId);

/** Until it has arrived, a message outlives the app. */
export function keepUnsent(conversationId: string, message: SupportChatMessage): void {
  const customer = getCustomer();
  void storage.update('unsentSupportMessagesByCustomerId', ({ value }) => {
    ((value[customer] ??= {})[conversationId] ??= {})[message.key ?? message.id] = message;
  });
}

export function forgetUnsent(conversationId: string, keys: readonly string[]): void {
  const customer = getCustomer();
  const own = storage.get('unsentSupportMessagesByCustomerId')[customer]?.[conversationId];
  if (!own || !keys.some((key) => key in own)) return;
  void storage.update('unsentSupportMessagesByCustomerId', ({ value }) => {
    for (const key of keys) delete value[customer]?.[conversationId]?.[key];
  });
}

type Kept = ReturnType<typeof storage.get<'unsentSupportMessagesByCustomerId'>>;
const readUnsent = (kept: Kept, conversationId: string): SupportChatMessage[] =>
  Object.values(kept[getCustomer()]?.[conversationId] ?? {}).flatMap((record) => readSupportChatMessage(record) ?? []);

export const getUnsent = (conversationId: string): SupportChatMessage[] =>
  readUnsent(storage.get('unsentSupportMessagesByCustomerId'), conversationId);

/** The latest that hasn't arrived, unless it is on its way. */
export function useLatestUnsent(conversationId: string): SupportChatMessage | undefined {
  const kept = useLocalStorageValue(storage, 'unsentSupportMessagesByCustomerId');
  const messages = useSupportChatMessages(conversationId);
  const isOnItsWay = ({ key }: SupportChatMessage) => messages.some((each) => each.key === key && each.status === 'sending');
  return readUnsent(kept, conversationId).findLast((message) => !isOnItsWay(message));
}

/** When the customer logs out. */
export const forgetAllUnsent = (): Promise<void> => storage.resetToDefault('unsentSupportMessagesByCustomerId');
