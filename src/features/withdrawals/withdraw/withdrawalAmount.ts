import { useEffect, useRef, useState } from 'react';
import type { PotType } from '@/core/schemas/wallets';
import { Time } from '@/core/util/time';
import { useCurrenciesWithBalance, useFetchWalletsFromWebSocket } from '@/features/wallets/walletHooks';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import { useGetWithdrawalAccountDetails, useGetWithdrawalTotalCash } from '../withdrawalEndpoints';

/** Those that hold something, else the account's own. */
export function useAllowedCurrencies(pot: PotType): readonly string[] {
  const held = useCurrenciesWithBalance(pot);
  const own = useAccountCurrencyCode();
  return held.length > 0 || !own ? held : [own];
}

/** The currency to withdraw: once chosen, only the customer changes it. */
export function useWithdrawalCurrency() {
  useFetchWalletsFromWebSocket();
  const own = useAccountCurrencyCode() ?? '';
  const investPotAllowedCurrencies = useAllowedCurrencies('invest');
  const spendingPotAllowedCurrencies = useAllowedCurrencies('spending');
  const [currency, setCurrency] = useState(() => (investPotAllowedCurrencies.includes(own) ? own : (investPotAllowedCurrencies[0] ?? own)));
  return { currency, setCurrency, investPotAllowedCurrencies, spendingPotAllowedCurrencies };
}

/** Who has less than the minimum can still take out all of it. */
export function getWithdrawalBounds(minimum: number | undefined, maximum: number | undefined) {
  const isBelowMinimum = minimum !== undefined && maximum !== undefined && maximum > 0 && maximum < minimum;
  return { minAmount: isBelowMinimum ? maximum : minimum, maxAmount: maximum };
}

/** What becomes of the amount once another total can be withdrawn: all of it stays all of it, and what was too much never grows. */
export function followTotal(amount: number, previous: number | undefined, next: number | undefined): number {
  if (!previous || !next || amount < previous) return amount;
  return amount === previous ? next : Math.min(amount, next);
}

/** Older ones are read again when the form opens: orders and prices change what is free. */
const TOTAL_LIFE = 9 * Time.SECOND;

/** What is being sent stays on display until it is known what became of it. */
export function useWithdrawalAmount(currency: string, isSending: boolean) {
  const details = useGetWithdrawalAccountDetails({ query: { currency } });
  const total = useGetWithdrawalTotalCash({ query: { currency } }, { staleAfterMs: TOTAL_LIFE });
  const [chosen, setChosen] = useState({ currency, amount: 0 });
  const amount = chosen.currency === currency ? chosen.amount : 0;
  if (chosen.currency !== currency) setChosen({ currency, amount: 0 });
  const setAmount = (next: number) => void (isSending || setChosen({ currency, amount: next }));
  const { minAmount, maxAmount } = getWithdrawalBounds(details.data?.minimum, total.data?.amount);

  const last = useRef({ currency, maxAmount });
  useEffect(() => {
    const previous = last.current;
    // While it is read anew there is none. What moves while all of it is sent is made up for once that was refused.
    if (previous.currency === currency && (maxAmount === undefined || isSending)) return;
    last.current = { currency, maxAmount };
    if (previous.currency !== currency || previous.maxAmount === maxAmount) return;
    const next = followTotal(amount, previous.maxAmount, maxAmount);
    if (next !== amount) setAmount(next);
  });

  const isAmountValid = amount > 0 && minAmount !== undefined && maxAmount !== undefined && minAmount <= amount && amount <= maxAmount;
  return { amount, isAmountValid, minAmount, maxAmount, setAmount, clear: () => setChosen({ currency, amount: 0 }) };
}
