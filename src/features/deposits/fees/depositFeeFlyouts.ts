import type { Translate } from '@/core/l10n/translate';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { DepositFee, DepositMethodType } from '@/core/schemas/depositMethods';

const header = { getTitle: (translate: Translate) => translate('Deposit.fee.depositFee') };

/** Which methods charge the fee, and how much. */
export const depositFeeMethodsFlyout = registerFlyout<{ fee: number; paymentMethods: readonly DepositMethodType[] }>({
  id: 'depositFeeMethodsFlyout',
  header,
  content: lazy(() => import('./depositFeeFlyoutContents').then((module) => module.DepositFeeMethodsFlyoutContent)),
});

/** How much may still be paid in without the fee. */
export const depositFeeRemainingFreeAmountFlyout = registerFlyout<{ currency: string; depositFee: DepositFee }>({
  id: 'depositFeeRemainingFreeAmountFlyout',
  header,
  content: lazy(() => import('./depositFeeFlyoutContents').then((module) => module.DepositFeeRemainingFreeAmountFlyoutContent)),
});
