import { z } from 'zod';
import { LocalStorageClient, createLocalStorageEntry } from '@/core/storage/localStorageClient';
import { getAccountId } from '@/store/customer/customer';
import { type SentOrder, SentOrderSchema } from './findSentOrder';

const storage = new LocalStorageClient({
  sentOrderByAccountId: createLocalStorageEntry({
    location: 'document-dir',
    schema: z.record(z.string(), SentOrderSchema),
    defaultValue: {},
  }),
});

/** Kept on the device until it is known what became of it: the app may end before the answer comes. */
export const rememberSentOrder = (accountId: number, order: SentOrder): Promise<void> =>
  storage.update('sentOrderByAccountId', ({ value }) => void (value[accountId] = order));

/** Unless another one has taken its place. */
export const forgetSentOrder = (accountId: number, { sentAt }: SentOrder): Promise<void> =>
  storage.update('sentOrderByAccountId', ({ value }) => {
    if (value[accountId]?.sentAt === sentAt) delete value[accountId];
  });

/** Of the current account: one of which nobody knows yet whether it was placed. */
export const getSentOrder = (): SentOrder | undefined => storage.get('sentOrderByAccountId')[getAccountId() ?? ''];
