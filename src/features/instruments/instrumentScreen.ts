import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { InstrumentScreenHeaderTitle } from './InstrumentScreenHeaderTitle';

export type InstrumentScreenParams = {
  ticker: string;
  /** "view-in-pie" while it is looked at as a part of a pie. */
  mode: 'trading' | 'view-in-pie';
  sourceUI: string;
  /** The customer may be asked, when it closes, how they like the app. */
  shouldShowEnjoyingTheApp?: boolean;
  /** Tells the search what came of its result. */
  searchTrackingEvents?: { instrumentAddedToPie?: (ticker: string) => void; instrumentAddedToWatchlist?: (ticker: string) => void };
};

/** What an instrument's page leads on to, within the same stack. */
export const InstrumentScreenIds = [
  'instrument',
  'instrumentHistory',
  'instrumentHistoryRecordDetails',
  'instrumentMoreStats',
  'instrumentStatsSummary',
  'instrumentFinancials',
  'etfAssetAllocationAllHoldings',
  'instrumentCalendarEventDetails',
  'shareLendingInstrumentsList',
  'instrumentShareLendingInfoTab',
  'instrumentShareLendingPaymentDetails',
  'etfAllocations',
  'companyProfile',
  'instrumentPendingOrders',
  'instrumentCfdPositions',
  'instrumentPriceAlerts',
] as const;

export const instrumentScreen = registerScreen<InstrumentScreenParams>({
  id: 'instrument',
  header: { TitleComponent: InstrumentScreenHeaderTitle },
  layouts: LayoutPresets.SingleColumn(InstrumentScreenIds),
  persistableParams: ['ticker', 'mode', 'sourceUI'],
  content: lazy(() => import('./page/InstrumentScreenContainer').then((module) => module.InstrumentScreenContainer)),
});
