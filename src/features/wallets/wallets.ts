import type { PotType, Wallet, WalletsByCurrency } from '@/core/schemas/wallets';
import { createArch } from '@/core/util/arch';
import { round } from '@/core/util/rounding';
import { getAccountCurrencyCode, getAccountType } from '@/store/customer/customer';

type Pots = Pick<Wallet, 'investPot' | 'spendingPot'>;

/** Lists that keep their order while balances change sort again when it comes. */
export const walletsArch = createArch<{ sortCurrencyWallets: Record<string, never> }>();

/** In the wallet's own currency. */
export const getWalletBalance = ({ investPot, spendingPot }: Pots, pot: PotType): number => (pot === 'invest' ? investPot : spendingPot);
export const getWalletTotalBalance = ({ investPot, spendingPot }: Pots): number => round(investPot + spendingPot, 8);

/** Whose wallet holds the cash of an instrument's currency: prices in pence are paid in pounds. */
export const convertInstrumentCurrencyToWalletCurrency = (currency: string): string => (currency === 'GBX' ? 'GBP' : currency);

/** Practice money is given, not paid in. */
export const getCanDepositToWallet = (currencyCode: string): boolean =>
  getAccountType() === 'LIVE' && (currencyCode === getAccountCurrencyCode() || currencyOrder.includes(currencyCode));

const currencyOrder = ['USD', 'EUR', 'GBP', 'CAD', 'CHF', 'SEK', 'NOK', 'DKK', 'PLN', 'HUF', 'CZK', 'RON', 'BGN'];
const getRank = (code: string) => currencyOrder.indexOf(code) + 1 || currencyOrder.length + 1;

export type CurrencySorting = { sortByPot?: PotType | 'all'; prioritizeNegativeWallets?: boolean; showPrimaryWalletOnTop?: boolean };

/** In place. Amounts of different currencies are compared as converted. */
export function sortCurrencies(
  codes: string[],
  walletsByCurrency: WalletsByCurrency,
  { sortByPot = 'all', prioritizeNegativeWallets = false, showPrimaryWalletOnTop = true }: CurrencySorting = {},
): string[] {
  const getValue = (code: string) => {
    const wallet = walletsByCurrency[code];
    const pots = wallet?.converted ?? wallet;
    if (!pots) return 0;
    return sortByPot === 'all' ? getWalletTotalBalance(pots) : getWalletBalance(pots, sortByPot);
  };
  const isPrimary = (code: string) => Number(walletsByCurrency[code]?.primary ?? false);
  return codes.sort((a, b) => {
    const [valueA, valueB] = [getValue(a), getValue(b)];
    if (prioritizeNegativeWallets && Math.min(valueA, valueB) < 0 && valueA !== valueB) return valueA - valueB;
    if (showPrimaryWalletOnTop && isPrimary(a) !== isPrimary(b)) return isPrimary(b) - isPrimary(a);
    return valueB - valueA || getRank(a) - getRank(b);
  });
}
