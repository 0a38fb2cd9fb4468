/*
 * Supplies the cash figures of the portfolio in a form ready for display, and the action behind a
 * press on them. The amounts come from the cash store and pass through one shared formatter, while
 * the account's trading type decides which funds count and where a press leads.
 */
import { useAccountCurrencyFormatterWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import type { ColorName } from '@/core/ui/palettes';
import { round } from '@/core/util/rounding';
import { potViewScreen, useWalletsListActions } from '@/features/wallets/potScreens';
import { getCanDepositToWallet } from '@/features/wallets/wallets';
import { useCashStore, useFreeFunds, useTradableFunds } from '@/store/account/cash';
import { isTradingTypeCfd, useAccountCurrencyCode, useAccountTradingType } from '@/store/customer/customer';

type LabelProps = { value: string; color?: ColorName };

function useLabelProps(amount: number | undefined): LabelProps | undefined {
  const format = useAccountCurrencyFormatterWithBgnEurConversion('precision-2');
  // Undefined means the amount isn't known yet, which callers can tell from a formatted zero.
  if (amount === undefined) return undefined;
  // Only an amount below zero gets a colour; zero and above leave the choice to the caller.
  return { value: format(amount), color: amount < 0 ? 'negative' : undefined };
}

export const useFreeFundsLabelProps = (): LabelProps | undefined => useLabelProps(useFreeFunds(isTradingTypeCfd(useAccountTradingType())));
/** @public */
export const useTradableFundsLabelProps = (): LabelProps | undefined => useLabelProps(useTradableFunds(useAccountTradingType()));

/** Opens the account's currencies, or its single wallet; nothing where there is nothing to do with it. */
export function useCashWidgetOnPress(sourceUI: string): (() => void) | undefined {
  const tradingType = useAccountTradingType();
  const currency = useAccountCurrencyCode() ?? '';
  const { onWalletPress } = useWalletsListActions({ sourceUI, pot: 'invest' });
  // These two types go to the screen of pots whatever their currency; the check below is for the
  // others alone.
  if (tradingType === 'EQUITY' || tradingType === 'SIPP') return () => void potViewScreen.open({ sourceUI });
  // Undefined instead of an empty function lets the caller see that a press would do nothing.
  return getCanDepositToWallet(currency) ? () => onWalletPress(currency) : undefined;
}

/** What can be invested and what the card can spend: the sum of the pots. */
export const useEquityTotalCash = (): number | undefined =>
  useCashStore(({ cash }) => (typeof cash?.investPot === 'number' ? round(cash.investPot + (cash.spendingPot ?? 0), 2) : undefined));
