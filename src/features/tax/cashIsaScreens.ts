/*
 * Registers the home screen of the cash ISA tab and its interest on cash screen. Registration
 * happens as a side effect of importing the module, so it must be imported before either screen is
 * opened. The contents are loaded through dynamic imports.
 */
import { createDefaultCashIsaLayout } from '@/core/layout/cashIsaLayout';
import { lazy } from '@/core/layout/lazy';
import { MainTabId } from '@/core/layout/mainTabIds';
import { registerScreen } from '@/core/layout/registerScreen';
import { InterestOnCashScreenIds } from '@/features/wallets/interestOnCashScreens';

// The lazy loaders pick a named export out of the module.
registerScreen({
  id: MainTabId.cashIsaHome,
  header: { HeaderComponent: lazy<object>(() => import('@/features/accounts/AccountHeader').then((module) => module.AccountHeader)) },
  defaultParams: {},
  layouts: createDefaultCashIsaLayout(),
  content: lazy(() => import('./cash-isa/CashIsaHome').then((module) => module.CashIsaHome)),
});

// Opened without params, it shows GBP.
registerScreen<{ sourceUI: string; targetCurrency: string }>({
  id: MainTabId.cashIsaInterestOnCash,
  header: { getTitle: (translate) => translate('label.interest-on-cash') },
  defaultParams: { sourceUI: 'cash-isa-tab', targetCurrency: 'GBP' },
  layouts: createDefaultCashIsaLayout(InterestOnCashScreenIds),
  content: lazy(() =>
    import('@/features/wallets/InterestOnCashDashboardScreenContent').then((module) => module.InterestOnCashDashboardScreenContent),
  ),
});
