import { translate } from '@/core/l10n/translate';
import type { Result } from '@/core/util/result';
import { createIntent } from '@/store/intents/createIntent';
import type { Trace } from '@/store/intents/evidence';
import type { Refusal, SearchError } from '@/store/intents/followIntent';
import { useGetPortfolioTransfers } from '../transferEndpoints';
import type { PortfolioTransferStatus } from '../transferRecords';

/** A stage that only newer versions know is no proof. */
const meanings: Record<PortfolioTransferStatus, Trace['says']> = {
  PENDING_CONSENT: 'done',
  IN_COMMUNICATION: 'done',
  PENDING: 'done',
  IN_PROGRESS: 'done',
  IN_QUEUE: 'done',
  COMPLETED: 'done',
  REJECTED: 'nothing',
  CANCELLED: 'nothing',
  UNKNOWN: 'perhaps',
};

const transfers = createIntent({
  name: 'transfer',
  getSubject: ({ brokerId }: { brokerId: number; broker: string }) => brokerId,
  describe: ({ broker }) => translate('portfolio-transfer.what', { broker }),
  async findTraces({ brokerId }) {
    const list = await useGetPortfolioTransfers.execute({}, { staleAfterMs: 0 });
    if (!list.ok) return undefined;
    const own = list.data.filter(({ direction, externalBroker }) => direction === 'IN' && externalBroker.id === brokerId);
    return own.map((found) => ({ id: String(found.id), says: meanings[found.status], found }));
  },
  isOnlyBegun: () => true,
  // The form needn't stay open for a minute.
  hasWaitingPage: true,
});

/** Orders a transfer that the customer has signed. */
export const sendTransfer = (
  { id: brokerId, prettyName: broker }: { id: number; prettyName: string },
  isHere: () => boolean,
  submit: () => Promise<Result<unknown, Refusal> | undefined>,
): Promise<Sent> => transfers.attempt({ brokerId, broker }, isHere, ({ send }) => send(submit));

export const { useIsUnderWay: useIsTransferUnderWay, useWaitingText: useTransferWaitingText } = transfers;

type Sent = Result<unknown, Refusal | SearchError> | undefined;

/** Calls `finish` once it is there, if the customer still waits; else they know why. Their press doesn't last until a late end. */
export async function concludeTransfer(sent: Sent, isHere: () => boolean, finish: () => Promise<unknown>): Promise<void> {
  if (sent?.ok) await finish();
  if (!sent || sent.ok) return;
  sent.error.handle();
  if ('awaitEnd' in sent.error) void sent.error.awaitEnd?.(isHere).then((end) => concludeTransfer(end, isHere, finish));
}
