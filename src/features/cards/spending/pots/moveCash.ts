import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import type { PotType } from '@/core/schemas/wallets';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { createAccountStore } from '@/core/util/stores';
import { Time, delay } from '@/core/util/time';
import {
  type SpendingPotsTransfer,
  refetchSpendingPotsTransfers,
  useCreateSpendingPotsTransfer,
  useGetSpendingPotsTransfers,
} from '@/features/wallets/spendingPotsTransfers';
import { noteMovedMoney } from '@/store/account/movedMoney';

export type CashMove = { fromPot: PotType; amount: number; currencyCode: string };

const pots = { invest: 'INVEST', spending: 'SPENDING' } as const;
export const getOtherPot = (pot: PotType): PotType => (pot === 'invest' ? 'spending' : 'invest');

const PAGE_SIZE = 20;
const readTransfers = (currencyCode: string) =>
  useGetSpendingPotsTransfers.endpoint.execute({ query: { pageSize: PAGE_SIZE, currencyCode } });

/** A request that was on its way may still arrive. */
const LATE = 5 * Time.SECOND;

/** Whether a transfer like it has come after those that were known. Undefined while nobody can say. */
async function hasMoved({ fromPot, amount, currencyCode }: CashMove, lastId: number): Promise<boolean | undefined> {
  const find = (transfers: SpendingPotsTransfer[]) =>
    transfers.some((transfer) => transfer.id > lastId && transfer.fromPot === pots[fromPot] && transfer.amount === amount);
  const first = await readTransfers(currencyCode);
  if (first.ok && find(first.data)) return true;
  await delay(LATE);
  const second = await readTransfers(currencyCode);
  return second.ok ? find(second.data) : undefined;
}

export type MoveOutcome =
  | { type: 'done' | 'refused' | 'not-moved' }
  /** Nothing may be moved before `readAgain` has told. */
  | { type: 'unknown'; readAgain: () => Promise<MoveOutcome> };

type UnsettledMove = CashMove & { readAgain: () => Promise<MoveOutcome> };

/** It goes on when its page is closed: nobody moves more on the next page before this one is settled. */
export const useMoveUnderWay = createAccountStore<{ isBusy: boolean; unsettled?: UnsettledMove }>(() => ({
  isBusy: false,
  unsettled: undefined,
}));

/** Sends it once. Without an answer the list of transfers tells what became of it. */
export async function moveCash(move: CashMove): Promise<MoveOutcome> {
  const { fromPot, amount, currencyCode } = move;
  const session = getSessionStamp();
  const known = await readTransfers(currencyCode);
  // What can't be told from earlier transfers isn't sent.
  if (!known.ok) known.error.handle();
  if (!known.ok || !isCurrentSession(session)) return { type: 'refused' };
  const lastId = Math.max(0, ...known.data.map(({ id }) => id));
  const result = await useCreateSpendingPotsTransfer.execute({
    body: { fromPot: pots[fromPot], toPot: pots[getOtherPot(fromPot)], amount, currencyCode },
  });
  if (result.ok) return { type: 'done' };
  if (!isOutcomeUnknown(result.error)) {
    result.error.handle();
    return { type: 'refused' };
  }
  const readAgain = async (): Promise<MoveOutcome> => {
    // Another account's transfers say nothing.
    const moved = isCurrentSession(session) ? await hasMoved(move, lastId) : undefined;
    if (moved === undefined || !isCurrentSession(session)) return { type: 'unknown', readAgain };
    showWhatIsTrue(currencyCode);
    return { type: moved ? 'done' : 'not-moved' };
  };
  return readAgain();
}

/** Whoever follows transfers heard of none. */
function showWhatIsTrue(currencyCode: string): void {
  noteMovedMoney({ currencies: [currencyCode] });
  refetchSpendingPotsTransfers();
}
