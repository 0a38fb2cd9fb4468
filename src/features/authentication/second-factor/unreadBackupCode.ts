import { z } from 'zod';
import { LocalStorageClient, createLocalStorageMap } from '@/core/storage/localStorageClient';
import { getCustomerId } from '@/store/customer/customer';

const NewsSchema = z.object({ code: z.string(), mode: z.enum(['enable', 'login']) });
export type BackupCodeNews = z.infer<typeof NewsSchema>;

/** The service tells a code once, and a phone may end the app while its customer writes it down. */
const storage = new LocalStorageClient({ newBackupCodeByCustomerId: createLocalStorageMap('secure', NewsSchema) });

export const getNewBackupCode = (): BackupCodeNews | undefined => storage.get('newBackupCodeByCustomerId')[getCustomerId() ?? ''];

/** Nothing forgets it. */
export function keepNewBackupCode(news?: BackupCodeNews): void {
  const customerId = getCustomerId();
  if (customerId === undefined) return;
  void storage.update('newBackupCodeByCustomerId', ({ value }) => {
    if (news) value[customerId] = news;
    else delete value[customerId];
  });
}
