import { z } from 'zod';
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { Feature } from '@/core/centralStore/feature';
import { lazy } from '@/core/layout/lazy';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { registerAppStatusChangeListener } from '@/core/util/appState';
import { accountTradingDataArch } from '@/store/account/accountTradingData';
import { setCustomerHooks } from '@/store/customer/customerHooks';
import { onAfterLogIn, onReturnToApp } from '@/store/session/sessionSteps';
import { economicCalendarEventsSlice } from './calendar/economicCalendarEventsSlice';
import { economicCalendarWorkflows } from './calendar/economicCalendarWorkflows';
import { economicCalendarEventDetailsScreen } from './calendarScreens';
import { companyProfileScreen } from './company/companyScreens';
import { startRefreshingDeviations } from './deviations';
import { deviationsSlice } from './deviationsSlice';
import { exchangesSlice } from './exchangesSlice';
import { extendedMarketHoursSlice } from './extendedMarketHoursSlice';
import { fetchInstrumentsByTickers } from './fetchInstrumentsByTickers';
import { etfAllocationsScreen } from './funds/fundScreens';
import { getExchanges, startFollowingWorkingSchedules } from './getExchanges';
import { useGetSummarySupportedInstruments } from './instrumentEndpoints';
import { instrumentScreen } from './instrumentScreen';
import { registerInstrumentSection } from './instrumentSections';
import { instrumentsSlice } from './instrumentsSlice';
import { onNewInstrumentsReceived, setFuturesExpiryReferenceMs } from './instrumentsStore';
import { startFollowingSummaryConsent } from './instrumentSummary';
import { fetchAndSetInstrumentUpdatesOrThrow } from './instrumentUpdates';
import './instrumentViewOnlyFlyout';
import './marketClosedFlyout';
import { syncInstrumentInitialPrice } from './syncInstrumentInitialPrice';
import { startRefreshingTradingHours } from './tradingHours';
import { startMergingTradingNotices } from './tradingNotices';

export const instruments: Feature = {
  slices: [exchangesSlice],
  accountSlices: [deviationsSlice, economicCalendarEventsSlice, extendedMarketHoursSlice, instrumentsSlice],
  workflows: [
    ...economicCalendarWorkflows,
    createWorkflow({
      on: instrumentsSlice.actions.group.fetchCandles,
      policy: 'every',
      load: async () => (await import('./workflows/fetchCandles')).onFetchCandles,
    }),
    createWorkflow({
      on: instrumentsSlice.actions.global.openViewOnlyInstrumentFlyout,
      policy: 'latest-other',
      load: async () => (await import('./workflows/explainViewOnlyInstrument')).explainViewOnlyInstrument,
    }),
  ],
  start() {
    registerInstrumentSection(
      'investment',
      lazy(() => import('./page/EquityInstrumentInvestment').then((module) => module.EquityInstrumentInvestment)),
    );
    registerInstrumentSection(
      'stats',
      lazy(() => import('./stats/InstrumentStatsSection').then((module) => module.InstrumentStatsSection)),
    );
    registerInstrumentSection(
      'about',
      lazy(() => import('./company/InstrumentStockGeneralInfoSection').then((module) => module.InstrumentStockGeneralInfoSection)),
    );
    registerInstrumentSection(
      'upcomingEvents',
      lazy(() => import('./calendar/InstrumentCalendarEventsSection').then((module) => module.InstrumentCalendarEventsSection)),
    );
    registerInstrumentSection(
      'exploreFurther',
      lazy(() => import('./company/InstrumentExploreFurtherSection').then((module) => module.InstrumentExploreFurtherSection)),
    );
    registerInstrumentSection(
      'aiSummary',
      lazy(() => import('./summary/InstrumentAiSummarySection').then((module) => module.InstrumentAiSummarySection)),
    );
    registerInstrumentSection(
      'averageReturn',
      lazy(() => import('./funds/FundSections').then((module) => module.EtfAverageAnnualReturnSection)),
    );
    registerInstrumentSection(
      'assetAllocation',
      lazy(() => import('./funds/FundSections').then((module) => module.InstrumentEtfAssetAllocationSection)),
    );
    setCustomerHooks({ openInstrument: (params) => void instrumentScreen.open({ mode: 'trading', ...params }, { strategy: 'modal' }) });
    registerServiceTarget({
      name: instrumentScreen.id,
      params: z.object({ ticker: z.string().min(1) }),
      open: ({ ticker }, { sourceUI }) => instrumentScreen.open({ ticker, mode: 'trading', sourceUI }),
    });
    for (const screen of [companyProfileScreen, etfAllocationsScreen]) {
      registerServiceTarget({ name: screen.id, params: z.object({ ticker: z.string().min(1) }), open: (params) => screen.open(params) });
    }
    registerServiceTarget({
      name: economicCalendarEventDetailsScreen.id,
      params: z.object({ eventId: z.number() }),
      open: ({ eventId }, { sourceUI }) => economicCalendarEventDetailsScreen.open({ eventId, sourceUI, instrumentScreenMode: 'trading' }),
    });
    startFollowingWorkingSchedules();
    startRefreshingTradingHours();
    startMergingTradingNotices();
    startFollowingSummaryConsent();
    startRefreshingDeviations();
    onNewInstrumentsReceived(syncInstrumentInitialPrice);
    registerAppStatusChangeListener((status) => status === 'active' && setFuturesExpiryReferenceMs(Date.now()));
    // What the customer holds must be on display, also what the catalogue lacks.
    accountTradingDataArch.on('tickersReceived', ({ tickers }) => void fetchInstrumentsByTickers(tickers));

    onAfterLogIn(getExchanges);
    onAfterLogIn(fetchAndSetInstrumentUpdatesOrThrow);
    onReturnToApp(fetchAndSetInstrumentUpdatesOrThrow);
    onAfterLogIn(async () => (await import('./fetchCashtags')).fetchCashtags());
    onAfterLogIn(() => useGetSummarySupportedInstruments.execute({}));
  },
};
