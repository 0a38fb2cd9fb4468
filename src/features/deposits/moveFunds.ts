import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { findOutcome } from '@/core/api/findOutcome';
import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import { getAccountNameByTradingType } from '@/core/l10n/specificTranslate';
import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { round } from '@/core/util/rounding';
import { type SessionStamp, isCurrentCustomer, isCurrentSession } from '@/core/util/session';
import { noteMovedMoney } from '@/store/account/movedMoney';
import { ACCOUNTS_FUNDS_LIFE, type AccountFunds, useGetAccountsFunds, useMoveFunds } from './moveFundsEndpoints';
import { type SentMove, sentMoves } from './sentMoves';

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

export const { getIsUnderWay: getIsMoveUnderWay, useIsUnderWay: useIsMoveUnderWay } = sentMoves;

/** Sends it once. */
export const moveFunds = (move: FundsMove): Promise<FundsMoveOutcome | undefined> => sentMoves.makeAlone((session) => send(move, session));

/** Tells what became of a move that was on its way when the app ended. */
export const settleEarlierMove = (): Promise<void> =>
  sentMoves.makeAlone(async (session, tellLater) => {
    const sent = sentMoves.getEarlier();
    if (!sent) return;
    const outcome = await findMove(sent, session);
    if (!isCurrentCustomer(session)) return;
    // Practice accounts don't tell of the others' balances.
    if (outcome === 'unknown' && !isCurrentSession(session)) return tellLater();
    const { from, to, amountFrom, amountTo } = sent;
    const format = (amount: number, currency: string) =>
      NumberFormatters.localised.currency['precision-2'](getCurrentTranslationLanguageCode(), currency)(amount);
    const amount = format(amountFrom, from.currency);
    if (outcome === 'done') {
      const currencyAmount = format(amountTo, to.currency);
      showAlert({
        title: translate('deposit.move-funds.success', {
          currencyAmount,
          fromAccount: getAccountNameByTradingType(from.tradingType),
          toAccount: getAccountNameByTradingType(to.tradingType),
        }),
      });
    } else if (outcome === 'not-done') {
      showAlert({
        title: translate('spending-pots.move-cash.not-moved', { amount }),
        message: translate('spending-pots.move-cash.try-again'),
      });
    } else {
      showAlert({ title: translate('spending-pots.move-cash.unknown', { amount }), message: translate('Error.noAnswer.check') });
    }
  });

async function findMove(sent: SentMove, session: SessionStamp) {
  const before = { [sent.from.accountId]: sent.from, [sent.to.accountId]: sent.to };
  const readOutcome = async () => {
    const now = await useGetAccountsFunds.execute({}, { staleAfterMs: 0 });
    return now.ok ? hasMoved(sent, before, now.data) : undefined;
  };
  const outcome = await findOutcome(readOutcome, { session, isInAnyAccount: true });
  if (isCurrentSession(session)) noteMovedMoney();
  return outcome;
}

async function send(move: FundsMove, session: SessionStamp): Promise<FundsMoveOutcome> {
  // What an answer that doesn't come is told from.
  const before = await useGetAccountsFunds.execute({}, { staleAfterMs: ACCOUNTS_FUNDS_LIFE });
  const { from, to, amountFrom, amountTo } = move;
  const [accountFrom, accountTo] = before.ok ? [before.data[from.accountId], before.data[to.accountId]] : [];
  if (!accountFrom || !accountTo || !isCurrentSession(session)) return { state: 'not-moved' };
  const sent = { from: accountFrom, to: accountTo, amountFrom, amountTo };
  await sentMoves.remember(session, sent);
  if (!isCurrentSession(session)) return { state: 'not-moved' };
  const result = await useMoveFunds.execute({ body: { accountIdFrom: from.accountId, accountIdTo: to.accountId, amountFrom, amountTo } });
  if (result.ok) return { state: 'done' };
  if (!isOutcomeUnknown(result.error)) return { state: 'refused', error: result.error };
  const outcome = await findMove(sent, session);
  if (outcome !== 'unknown') return { state: outcome === 'done' ? 'done' : 'not-moved' };
  return { state: 'unknown', error: result.error };
}

type Balances = Record<string, Pick<AccountFunds, 'freeForWithdraw'>>;

/** Nothing where the balances have changed for other reasons. */
export function hasMoved({ from, to, amountFrom, amountTo }: FundsMove, before: Balances, now: Balances): boolean | undefined {
  const getGain = ({ accountId }: { accountId: number }) =>
    round((now[accountId]?.freeForWithdraw ?? NaN) - (before[accountId]?.freeForWithdraw ?? NaN), 2);
  const [left, reached] = [getGain(from), getGain(to)];
  if (left === 0 && reached === 0) return false;
  return (left === -amountFrom && reached === amountTo) || undefined;
}
