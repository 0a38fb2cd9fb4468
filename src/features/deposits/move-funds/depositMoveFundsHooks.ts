import { useMemo } from 'react';
import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useScreenContext } from '@/core/layout/screenProps';
import type { Suggestion } from '@/core/ui/numpad/NumpadSuggestionList';
import { useEventCallback, useValueDidUpdate } from '@/core/util/hooks';
import { round } from '@/core/util/rounding';
import { logDepositEvent } from '../logging/depositLogging';
import { ACCOUNTS_FUNDS_LIFE, useFxRates, useGetAccountsFunds } from '../moveFundsEndpoints';
import type { DepositMoveFundsContext } from './depositMoveFundsScreens';
import { convertBalance, getAmountFrom } from './moveFundsAmounts';

export const useMoveContext = () => useScreenContext<DepositMoveFundsContext>();

/** None while two currencies have no rate: a 1 in its place would send an amount that nobody converted. */
export function useDepositMoveFundsFxRate(): { fxRate: number | undefined; isLoading: boolean } {
  const [{ fromAccount, toAccount }] = useMoveContext();
  const [from, to] = [fromAccount.currency, toAccount.currency];
  const { rates, isLoading } = useFxRates(from === to ? null : [from + to]);
  return { fxRate: from === to ? 1 : rates?.[from]?.[to], isLoading };
}

export function useDepositMoveFundsAccountBalance() {
  const [{ fromAccount }] = useMoveContext();
  const { fxRate, isLoading } = useDepositMoveFundsFxRate();
  const funds = useGetAccountsFunds({}, { staleAfterMs: ACCOUNTS_FUNDS_LIFE });
  const balance = funds.data?.[fromAccount.accountId]?.freeForWithdraw ?? 0;
  return {
    balance,
    convertedBalance: convertBalance(balance, fxRate ?? 0),
    fxRate,
    isLoading: funds.isLoadingWithNoData || isLoading,
  };
}

/** What leaves the other account for that amount, and whether it can. */
export function useAmountFrom(amount: number): { amountFrom: number; isAmountValid: boolean } {
  const [{ shouldSyncAmountWithBalance }] = useMoveContext();
  const { balance, convertedBalance, fxRate } = useDepositMoveFundsAccountBalance();
  if (!fxRate) return { amountFrom: 0, isAmountValid: false };
  // The balance may have changed a moment before the amount follows it.
  const isAll = shouldSyncAmountWithBalance && amount === convertedBalance;
  const amountFrom = isAll ? balance : getAmountFrom(amount, { balance, fxRate });
  return { amountFrom, isAmountValid: amount > 0 && amountFrom > 0 && amount <= convertedBalance };
}

const SHARES = [0.25, 0.5, 0.75, 1];

type Options = { onSuggestionPress: (amount: number, isWholeBalance: boolean) => void };

export function useDepositMoveFundsSuggestions({ onSuggestionPress }: Options) {
  const { convertedBalance, isLoading } = useDepositMoveFundsAccountBalance();
  const format = usePercentFormatter('const-precision', 0);
  const suggestions = useMemo(() => SHARES.map((value): Suggestion<number> => ({ value, label: format(value) })), [format]);
  return {
    suggestions,
    suggestionsLoading: isLoading,
    onSuggestionPress: useEventCallback(({ value, disabled }: Suggestion<number>) => {
      if (disabled) return;
      onSuggestionPress(value === 1 ? convertedBalance : round(convertedBalance * value, 2), value === 1);
      logDepositEvent('move-funds-suggestion-tapped', { percentValue: value * 100 });
    }),
  };
}

/** Lets the amount stay all that there is, whatever that comes to. */
export function useDepositMoveFundsSyncAmountWithBalance(setAmount: (amount: number) => void) {
  const [{ shouldSyncAmountWithBalance, isMoving }, setContext] = useMoveContext();
  const { convertedBalance, fxRate } = useDepositMoveFundsAccountBalance();
  // What moves while all of it is sent is made up for once that was refused; without a rate it comes to nothing that anybody knows.
  const followed = isMoving || !fxRate ? undefined : convertedBalance;
  useValueDidUpdate(followed, (balance) => {
    if (shouldSyncAmountWithBalance && balance !== undefined) setAmount(balance);
  });
  return {
    enableAmountBalanceSync: () => setContext({ shouldSyncAmountWithBalance: true }),
    disableAmountBalanceSync: () => setContext({ shouldSyncAmountWithBalance: false }),
  };
}
