import { z } from 'zod';
import { translate } from '@/core/l10n/translate';
import { LocalStorageClient } from '@/core/storage/localStorageClient';
import { ServerTime } from '@/core/util/serverTime';
import { thisRun } from '@/platform/appRuns';
import { type Intent, changeIntents } from './intentRecords';

// Until December 2026 the app kept what it had sent in another form, which no longer says how it is found again.

const OldRecordSchema = z.object({
  id: z.string(),
  name: z.string(),
  customerId: z.number().nullable(),
  accountId: z.number().nullable(),
  accountName: z.string(),
  what: z.string(),
  endedAs: z.enum(['done', 'on-its-way', 'not-done', 'unclear']).default('unclear'),
});

const storage = new LocalStorageClient<{ sentIntents: z.infer<typeof OldRecordSchema>[] }>({
  sentIntents: { location: 'document-dir', schema: z.array(OldRecordSchema), defaultValue: [] },
});

/** Who updates the app in the middle of a payment is told to look at their account before they pay again. */
export async function takeOldRecords(): Promise<void> {
  await storage.reload('sentIntents');
  const old = storage.get('sentIntents').map(({ name: kind, endedAs: state, ...record }): Intent => ({
    ...{ ...record, kind, state, subject: '', run: thisRun, at: ServerTime.now() },
    unread: translate(`payments.sent.${state}`),
  }));
  if (old.length === 0) return;
  await changeIntents((intents) => [...intents.filter(({ id }) => !old.some((each) => each.id === id)), ...old]);
  await storage.resetToDefault('sentIntents').catch(() => {});
}
