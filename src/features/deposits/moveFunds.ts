import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { findOutcome } from '@/core/api/findOutcome';
import { round } from '@/core/util/rounding';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { createAppStore } from '@/core/util/stores';
import { noteMovedMoney } from '@/store/account/movedMoney';
import { ACCOUNTS_FUNDS_LIFE, type AccountFunds, type AccountsFunds, useGetAccountsFunds, useMoveFunds } from './moveFundsEndpoints';

export type FundsMove = {
  from: Pick<AccountFunds, 'accountId' | 'currency'>;
  to: Pick<AccountFunds, 'accountId' | 'currency'>;
  /** In the currency of the account that it leaves. */
  amountFrom: number;
  /** In the currency of the account that it reaches. */
  amountTo: number;
};

/** Without an answer the balances tell: "unknown" is what they don't tell either. */
export type FundsMoveOutcome =
  | { state: 'done' }
  | { state: 'not-moved' }
  | { state: 'refused' | 'unknown'; error: { type: string; handle: () => void } };

const useStore = createAppStore('Money that was sent goes on, whoever is logged in', () => ({ isUnderWay: false }));
/** From the press until it is known what became of it. */
export const getIsMoveUnderWay = (): boolean => useStore.getState().isUnderWay;
export const useIsMoveUnderWay = (): boolean => useStore(({ isUnderWay }) => isUnderWay);

/** Sends it once; another move meanwhile isn't made, and gives nothing. */
export async function moveFunds(move: FundsMove): Promise<FundsMoveOutcome | undefined> {
  if (getIsMoveUnderWay()) return undefined;
  useStore.setState({ isUnderWay: true });
  try {
    return await send(move);
  } finally {
    useStore.setState({ isUnderWay: false });
  }
}

async function send(move: FundsMove): Promise<FundsMoveOutcome> {
  const session = getSessionStamp();
  // What an answer that doesn't come is told from.
  const before = await useGetAccountsFunds.execute({}, { staleAfterMs: ACCOUNTS_FUNDS_LIFE });
  if (!before.ok || !isCurrentSession(session)) return { state: 'not-moved' };
  const { from, to, amountFrom, amountTo } = move;
  const result = await useMoveFunds.execute({ body: { accountIdFrom: from.accountId, accountIdTo: to.accountId, amountFrom, amountTo } });
  if (result.ok) return { state: 'done' };
  if (!isOutcomeUnknown(result.error)) return { state: 'refused', error: result.error };
  const readOutcome = async () => {
    const now = await useGetAccountsFunds.execute({}, { staleAfterMs: 0 });
    return now.ok ? hasMoved(move, before.data, now.data) : undefined;
  };
  const outcome = await findOutcome(readOutcome, { session, isInAnyAccount: true });
  if (isCurrentSession(session)) noteMovedMoney();
  if (outcome !== 'unknown') return { state: outcome === 'done' ? 'done' : 'not-moved' };
  return { state: 'unknown', error: result.error };
}

/** Nothing where the balances have changed for other reasons. */
export function hasMoved({ from, to, amountFrom, amountTo }: FundsMove, before: AccountsFunds, now: AccountsFunds): boolean | undefined {
  const getGain = ({ accountId }: { accountId: number }) =>
    round((now[accountId]?.freeForWithdraw ?? NaN) - (before[accountId]?.freeForWithdraw ?? NaN), 2);
  const [left, reached] = [getGain(from), getGain(to)];
  if (left === 0 && reached === 0) return false;
  return (left === -amountFrom && reached === amountTo) || undefined;
}
