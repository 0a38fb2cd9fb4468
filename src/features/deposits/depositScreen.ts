import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import {
  DepositBankTransferScreenIds,
  DepositModalPresentationOptions,
  DepositScreenIds,
  TrueLayerConnectScreenIds,
} from '@/features/payments/depositScreenIds';
import { getAccountTradingType } from '@/store/customer/customer';

const links = [...DepositScreenIds, 'changeDepositMethod', ...DepositBankTransferScreenIds, ...TrueLayerConnectScreenIds];
/** A stack begins with the first of its screens. */
const createLayouts = (id: string) =>
  LayoutPresets.SingleColumn([id, ...links.filter((link) => link !== id)], [], DepositModalPresentationOptions);

/** Shows the running deposit: `startDepositFlow` opens it. */
export const depositScreen = registerScreen({
  id: 'deposit',
  header: {
    getTitle: (translate) => translate('Deposit.navTitle'),
    getDescription: (translate) =>
      translate('Deposit.to-account', { account: translate(`Account.${getAccountTradingType() ?? 'UNKNOWN'}`) }),
  },
  layouts: createLayouts('deposit'),
  content: lazy(() => import('./paying/DepositAmountScreenContent').then((module) => module.DepositAmountScreenContent)),
});

/** What became of the last payment. */
export const depositResultScreen = registerScreen<{ outcome?: string }>({
  id: 'depositResult',
  header: { getLabel: (translate, { outcome }) => outcome ?? translate('Deposit.navTitle') },
  layouts: createLayouts('depositResult'),
  content: lazy(() => import('./result/DepositResultScreenContent').then((module) => module.DepositResultScreenContent)),
});

/** With what the running deposit is paid, and in which currency. */
export const changeDepositMethodScreen = registerScreen({
  id: 'changeDepositMethod',
  header: { getTitle: (translate) => translate('Deposit.pay-with') },
  layouts: createLayouts('changeDepositMethod'),
  content: lazy(() => import('./methods/ChangeDepositMethodScreenContent').then((module) => module.ChangeDepositMethodScreenContent)),
});

/** There is one deposit at a time: what shows an earlier one would show the new one, or nothing. */
export function closeDeposits(): void {
  for (const { closeAllModals } of [depositScreen, depositResultScreen, changeDepositMethodScreen]) closeAllModals();
}
