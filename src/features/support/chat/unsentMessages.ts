import { z } from 'zod';
import { LocalStorageClient, createLocalStorageEntry } from '@/core/storage/localStorageClient';
import { getSessionStamp } from '@/core/util/session';
import { type SupportChatMessage, readSupportChatMessage } from '../supportChatRecords';

/** By customer, conversation and the message's own key. */
const storage = new LocalStorageClient({
  unsentSupportMessagesByCustomerId: createLocalStorageEntry({
    location: 'own-file',
    schema: z.record(z.string(), z.record(z.string(), z.record(z.string(), z.unknown()))),
    defaultValue: {},
  }),
});

const getCustomer = () => String(getSessionStamp().customerId);

/** Until it has arrived, a message outlives the app. */
export function keepUnsent(conversationId: string, message: SupportChatMessage): void {
  void storage.update('unsentSupportMessagesByCustomerId', ({ value }) => {
    ((value[getCustomer()] ??= {})[conversationId] ??= {})[message.key ?? message.id] = message;
  });
}

export function forgetUnsent(conversationId: string, keys: readonly string[]): void {
  const own = storage.get('unsentSupportMessagesByCustomerId')[getCustomer()]?.[conversationId];
  if (!own || !keys.some((key) => key in own)) return;
  void storage.update('unsentSupportMessagesByCustomerId', ({ value }) => {
    for (const key of keys) delete value[getCustomer()]?.[conversationId]?.[key];
  });
}

export const getUnsent = (conversationId: string): SupportChatMessage[] =>
  Object.values(storage.get('unsentSupportMessagesByCustomerId')[getCustomer()]?.[conversationId] ?? {}).flatMap(
    (record) => readSupportChatMessage(record) ?? [],
  );

/** When the customer logs out. */
export const forgetAllUnsent = (): Promise<void> => storage.resetToDefault('unsentSupportMessagesByCustomerId');
