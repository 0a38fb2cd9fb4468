import { sortByTradingTypeSignificance } from '@/core/analytics/tradingTypes';
import { type Translate, translate } from '@/core/l10n/translate';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { SubSystem, TradingType } from '@/core/schemas/accountKinds';
import type { Account } from '@/core/schemas/accounts';
import { showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { presentationFlyout } from '@/core/ui/components/presentationFlyout';
import { WarningColorYellowImage } from '@/core/ui/images/outcomeImages';
import { delay } from '@/core/util/time';
import { getAccountType } from '@/store/customer/customer';
import { Customer } from '@/store/customer/customerActions';
import { getCachedCustomerAccounts, retrieveCustomerAccounts } from '@/store/customer/customerRecords';

/** All of the customer's accounts close together. */
export function getCloseAccountCTAText(translateKey: Translate): string {
  const { LIVE = [], DEMO = [] } = getCachedCustomerAccounts() ?? {};
  return translateKey(LIVE.length + DEMO.length > 1 ? 'UIControls.closeAccounts' : 'UIControls.closeAccount') ?? '';
}

/** Whoever practises is led to their real money first: closing concerns that as well. */
function askToLeavePractice(tradingType: TradingType): void {
  void presentationFlyout.open({
    ImageComponent: WarningColorYellowImage,
    title: translate('close-account.demo-warning-header'),
    subtitle: translate('close-account.real-money-prompt'),
    primaryButton: {
      text: translate('SingleLogin.switchToRealAccount'),
      async onPress(close) {
        Customer.actions.switchAccount({ type: 'by-trading-type', subSystem: 'LIVE', tradingType, sourceUI: 'switch-to-real-money' });
        await delay(500);
        close();
      },
    },
  });
}

export const closeAccountScreen = registerScreen({
  id: 'closeAccount',
  header: { getTitle: getCloseAccountCTAText },
  layouts: LayoutPresets.ShortModal(),
  async onWillOpen() {
    // Nobody closes what they can't see, such as an account that was opened on another device.
    const accounts = await retrieveCustomerAccounts({ ignoreCache: true });
    if (!accounts.ok) accounts.error.handle();
    if (!accounts.ok || !accounts.data) return { continue: false };
    if (getAccountType() !== 'DEMO') return { continue: true };
    const [real] = accounts.data.LIVE;
    if (real) askToLeavePractice(real.tradingType);
    // Who has nothing but practice money can close that.
    return { continue: !real };
  },
  content: lazy(() => import('./close-account/CloseAccountScreenContent').then((module) => module.CloseAccountScreenContent)),
});

export const closeAccountDisableCashIsaInterestFlyout = registerFlyout({
  id: 'closeAccountDisableCashIsaInterest',
  header: { getTitle: (translateKey) => translateKey('UIControls.closeAccount') },
  content: lazy(() =>
    import('./close-account/DisableCashIsaInterestFlyoutContent').then((module) => module.DisableCashIsaInterestFlyoutContent),
  ),
});

export type CloseAccountFailureParams = { accounts: readonly Account[] };

const closeAccountFailureFlyout = registerFlyout<CloseAccountFailureParams>({
  id: 'closeAccountFailure',
  getLabel: (translateKey) => translateKey('close-account.fail.title'),
  content: lazy(() => import('./close-account/CloseAccountFailureFlyoutContent').then((module) => module.CloseAccountFailureFlyoutContent)),
});

const sortAccountsBySignificance = ({ LIVE = [], DEMO = [] }: Partial<Record<SubSystem, Account[]>>): Account[] =>
  [LIVE, DEMO].flatMap((accounts) => sortByTradingTypeSignificance(accounts));

/** Says what stands in the way, and leads there. */
export function explainRefusedClosing(reason: 'CashIsaInterest' | 'NotPossible'): void {
  if (reason === 'CashIsaInterest') return void closeAccountDisableCashIsaInterestFlyout.open();
  const accounts = getCachedCustomerAccounts();
  if (!accounts) return showSomethingWentWrongAlert();
  const onDidClose = closeAccountScreen.closeAllModals;
  void closeAccountFailureFlyout.open({ accounts: sortAccountsBySignificance(accounts) }, { onDidClose });
}
