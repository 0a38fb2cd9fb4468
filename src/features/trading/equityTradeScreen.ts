import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

export type EquityOrderType = 'MARKET' | 'LIMIT' | 'STOP' | 'STOP_LIMIT';

/** The ticket of Invest, ISA and pension accounts. Opened by its workflow, which prepares the ticket first. */
export const equityTradeScreen = registerScreen<{ initialTab?: EquityOrderType }>({
  id: 'equityTrade',
  header: {
    TitleComponent: lazy(() => import('./screens/EquityTradeScreenHeaderTitle').then((module) => module.EquityTradeScreenHeaderTitle)),
  },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./screens/EquityTradeScreenContent').then((module) => module.EquityTradeScreenContent)),
  onDidOpen: ({ initialTab = 'MARKET' }) =>
    void import('./screens/logTradeScreenOpened').then((module) => module.logTradeScreenOpened(initialTab)),
});
