import { z } from 'zod';
import { LocalStorageClient, createLocalStorageMap } from '@/core/storage/localStorageClient';
import type { Submission } from './messagesSlice';

const storage = new LocalStorageClient({
  /** By customer and place: since when something was on its way there of which nobody knows whether it has arrived. */
  unansweredSocialMessagesByCustomerId: createLocalStorageMap('own-file', z.record(z.string(), z.number())),
});

type Sent = { customerId: number | null; submission: Submission };

const getPlace = (submission: Submission): string =>
  [
    submission.type,
    ...Object.values(submission.domain),
    submission.type === 'comment' ? (submission.replyingToInfo?.commentId ?? '') : '',
  ].join(' ');

export const getUnansweredSince = ({ customerId, submission }: Sent): number | undefined =>
  storage.get('unansweredSocialMessagesByCustomerId')[String(customerId)]?.[getPlace(submission)];

/** Outlives the app, which may be closed while the message is on its way. */
export function noteUnanswered({ customerId, submission }: Sent, since: number | undefined): void {
  void storage.update('unansweredSocialMessagesByCustomerId', ({ value }) => {
    const own = (value[String(customerId)] ??= {});
    if (since === undefined) delete own[getPlace(submission)];
    else own[getPlace(submission)] = since;
  });
}
