import { formatMoney } from '@/core/l10n/formatMoney';
import { translate } from '@/core/l10n/translate';
import type { PotType } from '@/core/schemas/wallets';
import { useCreateSpendingPotsTransfer, useGetSpendingPotsTransfers } from '@/features/wallets/spendingPotsTransfers';
import { createIntent } from '@/store/account/createIntent';

export type CashMove = { fromPot: PotType; amount: number; currencyCode: string };

const pots = { invest: 'INVEST', spending: 'SPENDING' } as const;
export const getOtherPot = (pot: PotType): PotType => (pot === 'invest' ? 'spending' : 'invest');

const moves = createIntent({
  name: 'move-cash',
  describe: ({ fromPot, amount, currencyCode }: CashMove) =>
    translate(`spending-pots.move-cash.what.${getOtherPot(fromPot)}`, { amount: formatMoney(amount, currencyCode) }),
  async findTraces({ fromPot, amount, currencyCode }) {
    const transfers = await useGetSpendingPotsTransfers.endpoint.execute({ query: { pageSize: 20, currencyCode } });
    return transfers.ok ? transfers.data.filter((transfer) => transfer.fromPot === pots[fromPot] && transfer.amount === amount) : undefined;
  },
});

export const { useIsUnderWay: useIsCashMoveUnderWay, useWaitingText: useCashMoveWaitingText, useClearing: useCashMoveClearing } = moves;

/** Whether it has moved. Of all else the customer has heard. */
export async function moveCash(move: CashMove, isHere: () => boolean): Promise<boolean> {
  const press = await moves.press(move, isHere);
  const { fromPot, amount, currencyCode } = move;
  const result = await press?.send(() =>
    useCreateSpendingPotsTransfer.execute({ body: { fromPot: pots[fromPot], toPot: pots[getOtherPot(fromPot)], amount, currencyCode } }),
  );
  if (result && !result.ok) result.error.handle();
  return result?.ok === true;
}
