import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { notBuiltScreen } from '@/core/layout/notBuiltScreen';
import { registerScreen } from '@/core/layout/registerScreen';
import { getInstrument } from '@/features/instruments/instrumentsStore';

/** Its risks, to be read to their end, and then the consent. */
export const shareLendingOptInScreen = notBuiltScreen<{ sourceUI: string }>('shareLendingOptIn');
/** What is lent, and what it has earned. */
export const shareLendingDashboardTabScreen = notBuiltScreen<{ sourceUI: string }>('shareLendingDashboardTab');
export const shareLendingInstrumentsListScreen = notBuiltScreen<{ listType: 'most-borrowed'; title: string }>(
  'shareLendingInstrumentsList',
);

export type InstrumentShareLendingParams = { ticker: string; fullName: string; sourceUI: string };

export const instrumentShareLendingInfoTabScreen = registerScreen<InstrumentShareLendingParams>({
  id: 'instrumentShareLendingInfoTab',
  header: { getTitle: (_translate, { fullName }) => fullName },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() => import('./screens/InstrumentShareLendingOverview').then((module) => module.InstrumentShareLendingOverview)),
});

export const instrumentShareLendingFlyout = registerFlyout<{ ticker: string }>({
  id: 'instrumentShareLending',
  header: {
    getTitle: (translate, { ticker }) => translate('share-lending-details.title', { instrument: getInstrument(ticker)?.shortName ?? '' }),
  },
  content: lazy(() => import('./flyouts/InstrumentShareLendingFlyoutContent').then((module) => module.InstrumentShareLendingFlyoutContent)),
  shouldAvoidKeyboard: false,
  onDidOpen: ({ ticker }) => AmplitudeLogger.logEvent('instrument-share-lending-flyout-open', { ticker }),
});
