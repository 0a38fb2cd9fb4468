import type { RefObject } from 'react';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { TradingType } from '@/core/schemas/accountKinds';
import type { ShakeableHandle } from '@/core/ui/animations/Shakeable';
import { showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { continuePress } from '@/core/util/unansweredPresses';
import { DepositModalPresentationOptions, DepositScreenIds } from '@/features/payments/depositScreenIds';
import type { AccountFunds } from '../moveFundsEndpoints';

type Account = Pick<AccountFunds, 'accountId' | 'currency' | 'tradingType'>;
export type DepositMoveFundsParams = { fromAccount: Account; toAccount: Account };
export type DepositMoveFundsContext = DepositMoveFundsParams & {
  /** The amount is all that the other account can give, and follows that. */
  shouldSyncAmountWithBalance: boolean;
  amountInputShakeableRef?: RefObject<ShakeableHandle | null>;
  clearAmount?: () => void;
  /** From the press on: the amount stays as it was sent. */
  isMoving?: boolean;
};

const createLayouts = (id: string) =>
  LayoutPresets.SingleColumn(
    [id, ...DepositScreenIds.filter((other) => other !== id), 'changeDepositMethod'],
    [],
    DepositModalPresentationOptions,
  );

/** Without a rate there would be no amount to confirm. */
async function checkRate({ fromAccount: { currency: from }, toAccount: { currency: to } }: DepositMoveFundsParams) {
  if (from === to) return { continue: true };
  const { useGetFxRates } = await continuePress(import('../moveFundsEndpoints'));
  const rates = await useGetFxRates.execute({ query: { pairs: [from + to] } }, { staleAfterMs: 0 });
  if (!rates.ok) rates.error.handle();
  else if (!rates.data[from]?.[to]) showSomethingWentWrongAlert();
  else return { continue: true };
  return { continue: false };
}

/** Pays in from another account of the customer: `openDepositMoveFunds` asks from which. */
export const depositMoveFundsScreen = registerScreen<DepositMoveFundsParams, DepositMoveFundsContext>({
  id: 'depositMoveFunds',
  header: {
    getTitle: (translate) => translate('Deposit.navTitle'),
    getDescription: (translate, { toAccount }) =>
      translate('Deposit.to-account', { account: translate(`Account.${toAccount.tradingType}`) }),
  },
  layouts: createLayouts('depositMoveFunds'),
  defaultContext: ({ fromAccount, toAccount }) => ({ fromAccount, toAccount, shouldSyncAmountWithBalance: false }),
  onWillOpen: checkRate,
  content: lazy(() => import('./DepositMoveFundsScreenContent').then((module) => module.DepositMoveFundsScreenContent)),
});

export type DepositMoveFundsSuccessParams = { from: TradingType; to: TradingType; currency: string; amount: number };

export const depositMoveFundsSuccessScreen = registerScreen<DepositMoveFundsSuccessParams>({
  id: 'depositMoveFundsSuccess',
  header: { getLabel: (translate) => translate('payments.deposit.success.title') },
  layouts: createLayouts('depositMoveFundsSuccess'),
  content: lazy(() => import('./DepositMoveFundsSuccessScreenContent').then((module) => module.DepositMoveFundsSuccessScreenContent)),
});
