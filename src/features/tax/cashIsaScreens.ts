import { type CellContent, type LayoutDescriptor, DefaultScreenLayoutId } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { MainTabId } from '@/core/layout/mainTabIds';
import { registerScreen } from '@/core/layout/registerScreen';
import { TabletLayoutDimensionsConstraint } from '@/core/layout/windowThresholds';
import { InterestOnCashScreenIds } from '@/features/wallets/interestOnCashScreens';

const content: CellContent = { type: 'screen-stack' };

/** Of a cash ISA's main tabs: one column, which on a wide window is framed. */
export const createDefaultCashIsaLayout = (screens: readonly string[] = []): Record<typeof DefaultScreenLayoutId, LayoutDescriptor> => ({
  default: {
    id: DefaultScreenLayoutId,
    links: { screens, layouts: [] },
    structure: {
      type: 'condition',
      if: TabletLayoutDimensionsConstraint,
      then: {
        type: 'columns',
        columns: [{ type: 'column', width: { max: 600 }, separators: { top: 1, left: 1, right: 1 }, content }],
      },
      else: { type: 'columns', columns: [{ type: 'column', content }] },
    },
  },
});

registerScreen({
  id: MainTabId.cashIsaHome,
  header: { HeaderComponent: lazy<object>(() => import('@/features/accounts/AccountHeader').then((module) => module.AccountHeader)) },
  defaultParams: {},
  layouts: createDefaultCashIsaLayout(),
  content: lazy(() => import('./cash-isa/CashIsaHome').then((module) => module.CashIsaHome)),
});

registerScreen<{ sourceUI: string; targetCurrency: string }>({
  id: MainTabId.cashIsaInterestOnCash,
  header: { getTitle: (translate) => translate('label.interest-on-cash') },
  defaultParams: { sourceUI: 'cash-isa-tab', targetCurrency: 'GBP' },
  layouts: createDefaultCashIsaLayout(InterestOnCashScreenIds),
  content: lazy(() =>
    import('@/features/wallets/InterestOnCashDashboardScreenContent').then((module) => module.InterestOnCashDashboardScreenContent),
  ),
});
