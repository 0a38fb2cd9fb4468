import { useReduxState } from '@/core/centralStore/centralStore';
import { getTradeSuggestedDepositAmount } from '@/features/trading/equityTradeSelectors';
import { TradeDepositButton } from '@/features/trading/TradeDepositButton';
import { getHasSomeWalletWithPotBalance, getIsEligibleForWallets } from '@/features/wallets/walletsSlice';
import { useAccountCurrencyCode, useAccountType } from '@/store/customer/customer';
import type { PieInvestWithdrawMode } from './pieInvestWithdrawSlice';
import { showWalletSelectorFromPieInvestWithdraw } from './showWalletSelectorFromPieInvestWithdraw';

type Props = { mode: PieInvestWithdrawMode; /** What the account pays. */ amount: number; freeFunds: number | undefined; sourceUI: string };
type WalletsRoot = Parameters<typeof getHasSomeWalletWithPotBalance>[0];

/** The account's currency, with what is left of it. Leads to a deposit, or to the other wallets. */
export function PieInvestWithdrawDepositButton({ mode, amount, freeFunds, sourceUI }: Props) {
  const accountType = useAccountType();
  const currency = useAccountCurrencyCode();
  const hasWallets = useReduxState(getIsEligibleForWallets);
  const hasOtherMoney = useReduxState(
    (state: WalletsRoot) => currency !== undefined && getHasSomeWalletWithPotBalance(state, [currency], 'invest'),
  );
  if (!hasWallets && (mode === 'withdraw' || accountType === 'DEMO')) return null;
  return (
    <TradeDepositButton
      tradeValue={amount}
      freeFunds={freeFunds}
      currency={currency}
      sourceUI={sourceUI}
      disableFundsIndicator={mode === 'withdraw'}
      getSuggestedDepositAmount={() => getTradeSuggestedDepositAmount(undefined, { orderCost: amount, freeFunds })}
      onCurrencyPress={
        hasOtherMoney || mode === 'withdraw'
          ? ({ depositLogParams }) => showWalletSelectorFromPieInvestWithdraw({ depositLogParams, mode, sourceUI: `pie-${mode}` })
          : undefined
      }
    />
  );
}
