import { formatMoney } from '@/core/l10n/formatMoney';
import { getAccountNameByTradingType } from '@/core/l10n/specificTranslate';
import { translate } from '@/core/l10n/translate';
import { round } from '@/core/util/rounding';
import { type CashMovement, findCashMovements } from '@/store/account/cashMovements';
import { getAccountId } from '@/store/customer/customer';
import { createIntent } from '@/store/intents/createIntent';
import type { Trace } from '@/store/intents/evidence';
import { type AccountFunds, useGetAccountsFunds, useMoveFunds } from '../moveFundsEndpoints';

type Side = Pick<AccountFunds, 'accountId' | 'currency' | 'tradingType'>;
export type FundsMove = {
  from: Side;
  to: Side;
  /** In the currency of the account that it leaves. */
  amountFrom: number;
  /** In the currency of the account that it reaches. */
  amountTo: number;
};

export const fundsMoves = createIntent<FundsMove, true>({
  name: 'move-funds',
  describe: ({ from, to, amountFrom }) =>
    translate('move-funds.what', {
      amount: formatMoney(amountFrom, from.currency),
      from: getAccountNameByTradingType(from.tradingType),
      to: getAccountNameByTradingType(to.tradingType),
    }),
  async findTraces(move, { since, earlierIds }) {
    const sides = [
      { account: move.from, amount: -move.amountFrom, other: move.to },
      { account: move.to, amount: move.amountTo, other: move.from },
    ];
    const own = sides.find(({ account }) => account.accountId === getAccountId());
    if (own) {
      const { account, other } = own;
      const isIt = ({ kind, amount, currency, otherTradingType = other.tradingType }: CashMovement) =>
        kind === 'transfer' && amount === own.amount && currency === account.currency && otherTradingType === other.tradingType;
      const movements = (await findCashMovements(since))?.filter(isIt);
      return movements?.map(({ id, says, at }) => ({ id, says: says === 'done' ? 'done' : 'perhaps', found: true, at }));
    }
    const funds = await useGetAccountsFunds.execute({}, { staleAfterMs: 0 });
    if (!funds.ok) return undefined;
    // What both have is the trace: other balances than before it was sent.
    const now = [move.from, move.to].map(({ accountId }) => funds.data[accountId]?.freeForWithdraw);
    const says = readBalances(move, earlierIds[0]?.split('/').map(Number) ?? [], now);
    return [{ id: now.join('/'), says, found: true }];
  },
});

/** Gives nothing when there is nothing to show; the customer knows why. */
export const moveFunds = (move: FundsMove, isHere: () => boolean) =>
  fundsMoves.attempt(move, isHere, ({ send }) => {
    const { from, to, amountFrom, amountTo } = move;
    return send(() => useMoveFunds.execute({ body: { accountIdFrom: from.accountId, accountIdTo: to.accountId, amountFrom, amountTo } }));
  });

type Balances = readonly (number | undefined)[];

/** "perhaps" where they have changed for other reasons. What is free for CFDs moves with the prices, and says little. */
export function readBalances({ from, to, amountFrom, amountTo }: FundsMove, before: Balances, now: Balances): Trace['says'] {
  const changes = [-amountFrom, amountTo].flatMap((change, side) => {
    if ([from, to][side]?.tradingType === 'CFD') return [];
    const gain = round((now[side] ?? NaN) - (before[side] ?? NaN), 2);
    return gain === 0 ? ('nothing' as const) : gain === change ? ('done' as const) : ('perhaps' as const);
  });
  return changes.every((change) => change === changes[0]) ? (changes[0] ?? 'perhaps') : 'perhaps';
}
