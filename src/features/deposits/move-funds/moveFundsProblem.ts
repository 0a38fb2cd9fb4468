import { getAccountNameByTradingType } from '@/core/l10n/specificTranslate';
import type { Translate } from '@/core/l10n/translate';
import { round } from '@/core/util/rounding';
import type { IsaAllowanceAmounts, IsaAllowanceTradingType } from '@/features/payments/isaAllowance';
import { isTradingTypeIsa } from '@/store/customer/customer';
import type { AccountFunds, AccountsFunds } from '../moveFundsEndpoints';
import { convertBalance, getAmountFrom } from './moveFundsAmounts';

export type AccountRole = 'from' | 'to';

/** What the customer typed, and into which field. */
export type MoveInput = { role: AccountRole; amount?: number };

/** Both amounts; the one that wasn't typed follows the rate. */
export function getMoveAmounts(
  { role, amount }: MoveInput,
  balance: number,
  fxRate: number | undefined,
): Record<AccountRole, number | undefined> {
  const getOther = () => {
    if (!amount || !fxRate) return undefined;
    return role === 'from' ? convertBalance(amount, fxRate) : getAmountFrom(amount, { balance, fxRate });
  };
  return role === 'from' ? { from: amount, to: getOther() } : { from: getOther(), to: amount };
}

type Accounts = Record<AccountRole, AccountFunds>;

export type MoveProblem =
  | { type: 'pension' | 'no-rate' | 'empty' }
  | { type: 'not-supported'; account: AccountFunds }
  | { type: 'too-much' | 'isa-exceeded' | 'isa-used'; limit: number };

/** Why so much can't be moved; told before the press. */
export function findMoveProblem(
  { from, to }: Accounts,
  amounts: Record<AccountRole, number | undefined>,
  { fxRate, isaRemaining }: { fxRate?: number; isaRemaining?: IsaAllowanceAmounts },
): MoveProblem | undefined {
  if (from.tradingType === 'SIPP') return { type: 'pension' };
  const closed = [from, to].find(({ supportsMoveFunds }) => !supportsMoveFunds);
  if (closed) return { type: 'not-supported', account: closed };
  if (!fxRate) return { type: 'no-rate' };
  if (!amounts.from || !amounts.to) return { type: 'empty' };
  if (amounts.from > from.freeForWithdraw) return { type: 'too-much', limit: from.freeForWithdraw };
  // Between two of them nothing is added to what the year has seen.
  const left = isTradingTypeIsa(from.tradingType) ? undefined : isaRemaining?.[to.tradingType as 'ISA'];
  return left !== undefined && amounts.to > left ? { type: left > 0 ? 'isa-exceeded' : 'isa-used', limit: left } : undefined;
}

type Outcome = { amountTo: number; replaceable: IsaAllowanceAmounts | undefined; format: (amount: number) => string };

/** What a move leads to, above the press for it. Without an answer about the allowance, nothing is promised of that. */
export function describeMove(
  t: Translate,
  { from, to }: Record<AccountRole, Pick<AccountFunds, 'tradingType'>>,
  { amountTo, replaceable, format }: Outcome,
): string | undefined {
  const [isFromIsa, isToIsa] = [from, to].map(({ tradingType }) => isTradingTypeIsa(tradingType));
  if (isFromIsa && !isToIsa) return t('move-funds.outcome.from-isa');
  if (isFromIsa || !isToIsa) {
    return t('move-funds.outcome', { amountTo: format(amountTo), to: getAccountNameByTradingType(to.tradingType) });
  }
  if (!replaceable) return t('move-funds.outcome.isa-unknown', { amountTo: format(amountTo) });
  const counted = round(amountTo - (replaceable[to.tradingType as IsaAllowanceTradingType] ?? 0), 2);
  return counted > 0 ? t('move-funds.outcome.isa', { amountTo: format(counted) }) : t('move-funds.outcome.isa-back');
}

const canGive = ({ tradingType, supportsMoveFunds, freeForWithdraw }: AccountFunds) =>
  tradingType !== 'SIPP' && supportsMoveFunds && freeForWithdraw > 0;

/** From where the customer is, if there is something to move, to the first other account that takes it. There are at least two. */
export function chooseAccounts(
  funds: AccountsFunds,
  { accountIdFrom, accountIdTo, currentAccountId }: { accountIdFrom?: number; accountIdTo?: number; currentAccountId?: number },
): Accounts {
  const accounts = Object.values(funds);
  const find = (id: number | undefined) => accounts.find(({ accountId }) => accountId === id);
  const current = find(currentAccountId);
  const givers = accounts.filter((account) => canGive(account) && account.accountId !== accountIdTo);
  const from = find(accountIdFrom) ?? givers.find((giver) => giver === current) ?? givers[0] ?? current ?? accounts[0]!;
  const others = accounts.filter((account) => account !== from);
  const to = [find(accountIdTo), current, ...others.filter(({ supportsMoveFunds }) => supportsMoveFunds), ...others];
  return { from, to: to.find((account) => account && account !== from)! };
}

/** Which other accounts can pay into this one. */
export const findSources = (funds: AccountsFunds, toAccountId: number): AccountFunds[] =>
  Object.values(funds).filter((account) => account.accountId !== toAccountId && canGive(account));
