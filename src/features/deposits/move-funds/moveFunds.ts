import { formatMoney } from '@/core/l10n/formatMoney';
import { getAccountNameByTradingType } from '@/core/l10n/specificTranslate';
import { translate } from '@/core/l10n/translate';
import { round } from '@/core/util/rounding';
import { findBookings } from '@/store/account/bookings';
import { createIntent } from '@/store/account/createIntent';
import { getAccountId } from '@/store/customer/customer';
import { type AccountFunds, type AccountsFunds, useGetAccountsFunds, useMoveFunds } from '../moveFundsEndpoints';

type Side = Pick<AccountFunds, 'accountId' | 'currency' | 'tradingType'>;
export type FundsMove = {
  from: Side;
  to: Side;
  /** In the currency of the account that it leaves. */
  amountFrom: number;
  /** In the currency of the account that it reaches. */
  amountTo: number;
};
/** By account id. */
type Balances = Record<string, Pick<AccountFunds, 'freeForWithdraw'>>;

/** These have histories of their own. */
const hasHistory = ({ tradingType }: Side) => tradingType !== 'CFD' && tradingType !== 'CRYPTO';
const CHANGED = 'changed ';

const moves = createIntent({
  name: 'move-funds',
  describe: ({ from, to, amountFrom }: FundsMove & { before: Balances }) =>
    translate('move-funds.what', {
      amount: formatMoney(amountFrom, from.currency),
      from: getAccountNameByTradingType(from.tradingType),
      to: getAccountNameByTradingType(to.tradingType),
    }),
  async findTraces(move, since): Promise<readonly { id: string }[] | undefined> {
    const sides = [
      { account: move.from, amount: -move.amountFrom },
      { account: move.to, amount: move.amountTo },
    ];
    const own = sides.find(({ account }) => account.accountId === getAccountId());
    if (own && hasHistory(own.account)) {
      const bookings = await findBookings('transactions', since);
      return bookings?.filter(({ amount, currency }) => amount === own.amount && currency === own.account.currency);
    }
    const now = await useGetAccountsFunds.execute({}, { staleAfterMs: 0 });
    if (!now.ok) return undefined;
    const moved = hasMoved(move, move.before, now.data);
    // Other balances than those before it was sent say that nobody knows.
    const balances = [move.from, move.to].map(({ accountId }) => now.data[accountId]?.freeForWithdraw);
    return moved === false ? [] : [{ id: moved ? 'moved' : CHANGED + balances.join('/') }];
  },
  isIt: (_move, traces) => traces.some(({ id }) => !id.startsWith(CHANGED)),
});

export const { useIsUnderWay: useIsMoveUnderWay, useWaitingText: useMoveWaitingText, useClearing: useMoveClearing } = moves;

/** Gives nothing when there is nothing to show; the customer knows why. */
export async function moveFunds(move: FundsMove, isHere: () => boolean) {
  const funds: AccountsFunds = useGetAccountsFunds.getData({}) ?? {};
  const { from, to, amountFrom, amountTo } = move;
  const before = Object.fromEntries(
    [from, to].map(({ accountId }) => [accountId, { freeForWithdraw: funds[accountId]?.freeForWithdraw ?? NaN }]),
  );
  const press = await moves.press({ ...move, before }, isHere);
  return press?.send(() =>
    useMoveFunds.execute({ body: { accountIdFrom: from.accountId, accountIdTo: to.accountId, amountFrom, amountTo } }),
  );
}

/** Nothing where the balances have changed for other reasons. What is free for CFDs moves with the prices, and says little. */
export function hasMoved({ from, to, amountFrom, amountTo }: FundsMove, before: Balances, now: Balances): boolean | undefined {
  const sides = [
    { account: from, change: -amountFrom },
    { account: to, change: amountTo },
  ].filter(({ account }) => account.tradingType !== 'CFD');
  const changes = sides.map(({ account: { accountId }, change }) => {
    const gain = round((now[accountId]?.freeForWithdraw ?? NaN) - (before[accountId]?.freeForWithdraw ?? NaN), 2);
    return gain === 0 ? false : gain === change || undefined;
  });
  return changes.every((change) => change === changes[0]) ? changes[0] : undefined;
}
