import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { ShareLendingDashboardScreenIds } from './shareLendingDashboardScreenIds';
import type { ShareLendingListType } from './shareLendingEndpoints';

export type ShareLendingDashboardTab = 'overview' | 'payments' | 'most-borrowed';

/** From where the dashboard itself leads on. */
export const DashboardSource = 'share-lending-dashboard';

/** What is lent, and what it has earned. */
export const shareLendingDashboardTabScreen = registerScreen<{ sourceUI: string; initialTab?: ShareLendingDashboardTab }>({
  id: 'shareLendingDashboardTab',
  header: {
    getTitle: (translate) => translate('UIControls.shareLending'),
    buttons: [
      lazy(() =>
        import('./dashboard/ShareLendingDashboardTabHeaderInfoButton').then((module) => module.ShareLendingDashboardTabHeaderInfoButton),
      ),
    ],
  },
  layouts: LayoutPresets.SingleColumn(ShareLendingDashboardScreenIds),
  content: lazy(() =>
    import('./dashboard/ShareLendingDashboardTabScreenContent').then((module) => module.ShareLendingDashboardTabScreenContent),
  ),
});

export type ShareLendingInstrumentsListParams = { listType?: ShareLendingListType; title?: string };

export const shareLendingInstrumentsListScreen = registerScreen<ShareLendingInstrumentsListParams>({
  id: 'shareLendingInstrumentsList',
  header: { getTitle: (_translate, { title }) => title ?? '' },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() =>
    import('./most-borrowed/ShareLendingInstrumentsListScreenContent').then((module) => module.ShareLendingInstrumentsListScreenContent),
  ),
});

export const shareLendingDailyPaymentDetailsScreen = registerScreen<{ transactionId: string; sourceUI: string }>({
  id: 'shareLendingDailyPaymentDetails',
  header: { getTitle: (translate) => translate('UIControls.shareLending') },
  layouts: LayoutPresets.SingleColumn(['instrumentShareLendingPaymentDetails']),
  content: lazy(() =>
    import('./payments/ShareLendingDailyPaymentDetailsScreenContent').then((module) => module.ShareLendingDailyPaymentDetailsScreenContent),
  ),
});

export const instrumentShareLendingPaymentDetailsScreen = registerScreen<{ paymentId: string; ticker: string; sourceUI: string }>({
  id: 'instrumentShareLendingPaymentDetails',
  header: { getTitle: (_translate, { ticker }) => getInstrument(ticker)?.fullName ?? ticker },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() =>
    import('./payments/InstrumentShareLendingPaymentDetailsScreenContent').then(
      (module) => module.InstrumentShareLendingPaymentDetailsScreenContent,
    ),
  ),
});

export type InstrumentShareLendingParams = { ticker: string; fullName: string; sourceUI: string };

export const instrumentShareLendingInfoTabScreen = registerScreen<InstrumentShareLendingParams>({
  id: 'instrumentShareLendingInfoTab',
  header: { getTitle: (_translate, { fullName }) => fullName },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() => import('./instrument/InstrumentShareLendingOverview').then((module) => module.InstrumentShareLendingOverview)),
});

export const instrumentShareLendingFlyout = registerFlyout<{ ticker: string }>({
  id: 'instrumentShareLending',
  header: {
    getTitle: (translate, { ticker }) => translate('share-lending-details.title', { instrument: getInstrument(ticker)?.shortName ?? '' }),
  },
  content: lazy(() =>
    import('./instrument/InstrumentShareLendingFlyoutContent').then((module) => module.InstrumentShareLendingFlyoutContent),
  ),
  onDidOpen: ({ ticker }) => AmplitudeLogger.logEvent('instrument-share-lending-flyout-open', { ticker }),
});

export const shareLendingEstimatedIncomeFlyout = registerFlyout<{ ticker: string }>({
  id: 'shareLendingEstimatedIncome',
  header: { getTitle: (translate) => translate('share-lending.estimated-income.title') },
  content: lazy(() =>
    import('./estimated-income/ShareLendingEstimatedIncomeContent').then((module) => module.ShareLendingEstimatedIncomeContent),
  ),
});
