/*
 * Describes a move between the pots as an intent, sends it, and can look for traces of it among
 * the transfers. moveCash runs each request through cashMoves.attempt, and the move screen builds
 * its form from the same cashMoves.
 */
import { formatMoney } from '@/core/l10n/formatMoney';
import { translate } from '@/core/l10n/translate';
import type { PotType } from '@/core/schemas/wallets';
import { readMoment } from '@/core/util/calendarDate';
import { useCreateSpendingPotsTransfer, useGetSpendingPotsTransfers } from '@/features/wallets/spendingPotsTransfers';
import { createIntent } from '@/store/intents/createIntent';

export type CashMove = { fromPot: PotType; amount: number; currencyCode: string };

/**
 * From the names used in the app to those in requests and transfers.
 */
const pots = { invest: 'INVEST', spending: 'SPENDING' } as const;
export const getOtherPot = (pot: PotType): PotType => (pot === 'invest' ? 'spending' : 'invest');

export const cashMoves = createIntent({
  name: 'move-cash',
  describe: ({ fromPot, amount, currencyCode }: CashMove) =>
    translate(`spending-pots.move-cash.what.${getOtherPot(fromPot)}`, { amount: formatMoney(amount, currencyCode) }),
  async findTraces({ fromPot, amount, currencyCode }) {
    const transfers = await useGetSpendingPotsTransfers.endpoint.execute({ query: { pageSize: 20, currencyCode } });
    // An answer of undefined keeps a failed lookup apart from an empty list, which means that
    // nothing fits.
    if (!transfers.ok) return undefined;
    // The currency is already narrowed by the query; direction and exact amount are compared here,
    // within one page of 20.
    const fitting = transfers.data.filter((transfer) => transfer.fromPot === pots[fromPot] && transfer.amount === amount);
    return fitting.map((transfer) => ({
      ...{ id: String(transfer.id), says: 'done', found: transfer },
      at: Number(readMoment(transfer.timeCreated)),
    }));
  },
});

/** Whether it has moved. Of all else the customer has heard. */
export async function moveCash(move: CashMove, isHere: () => boolean): Promise<boolean> {
  const { fromPot, amount, currencyCode } = move;
  const body = { fromPot: pots[fromPot], toPot: pots[getOtherPot(fromPot)], amount, currencyCode };
  const result = await cashMoves.attempt(move, isHere, ({ send }) => send(() => useCreateSpendingPotsTransfer.execute({ body })));
  // There may be no result at all; then no error is handled here and the answer is false.
  if (result && !result.ok) result.error.handle();
  return result?.ok === true;
}
