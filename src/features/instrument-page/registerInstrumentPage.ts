/*
 * Ties the instrument page into the rest of the app as one feature. The calendar's slice and
 * workflows are handed over as data, while start() registers what others reach by name: the page's
 * sections, the callback that opens an instrument, and the service targets. It also starts the
 * merging of trading notices and sets what is dropped when cached data falls into doubt.
 */
import { z } from 'zod';
import { onDoubt } from '@/core/api/queryCache';
import { dispatch } from '@/core/centralStore/centralStore';
import type { Feature } from '@/core/centralStore/feature';
import { lazy } from '@/core/layout/lazy';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { registerInstrumentSections } from '@/features/instruments/instrumentSections';
import { setCustomerCallbacks } from '@/store/customer/customerCallbacks';
import { economicCalendarEventsSlice } from './calendar/economicCalendarEventsSlice';
import { economicCalendarWorkflows } from './calendar/economicCalendarWorkflows';
import { economicCalendarEventDetailsScreen } from './calendarScreens';
import { companyProfileScreen } from './company/companyScreens';
import { etfAllocationsScreen } from './funds/fundScreens';
import { instrumentScreen } from './instrumentScreen';
import { startMergingTradingNotices } from './tradingNotices';

export const instrumentPage: Feature = {
  accountSlices: [economicCalendarEventsSlice],
  workflows: economicCalendarWorkflows,
  start() {
    // Each section is wrapped in lazy with a dynamic import, so registering them here does not
    // load their modules. Two of them come from the same module, './funds/FundSections', and
    // differ only in the export they pick.
    registerInstrumentSections({
      investment: lazy(() => import('./investment/EquityInstrumentInvestment').then((module) => module.EquityInstrumentInvestment)),
      stats: lazy(() => import('./stats/InstrumentStatsSection').then((module) => module.InstrumentStatsSection)),
      about: lazy(() => import('./company/InstrumentStockGeneralInfoSection').then((module) => module.InstrumentStockGeneralInfoSection)),
      upcomingEvents: lazy(() =>
        import('./calendar/InstrumentCalendarEventsSection').then((module) => module.InstrumentCalendarEventsSection),
      ),
      exploreFurther: lazy(() =>
        import('./company/InstrumentExploreFurtherSection').then((module) => module.InstrumentExploreFurtherSection),
      ),
      aiSummary: lazy(() => import('./details/InstrumentAiSummarySection').then((module) => module.InstrumentAiSummarySection)),
      averageReturn: lazy(() => import('./funds/FundSections').then((module) => module.EtfAverageAnnualReturnSection)),
      assetAllocation: lazy(() => import('./funds/FundSections').then((module) => module.InstrumentEtfAssetAllocationSection)),
    });
    // The params are spread after the mode, so a caller that names its own mode overrides
    // 'trading'.
    setCustomerCallbacks({ openInstrument: (params) => void instrumentScreen.open({ mode: 'trading', ...params }, { strategy: 'modal' }) });
    // The schema refuses an empty ticker. The mode is not among the params, as this target opens
    // in 'trading' whatever the request holds.
    registerServiceTarget({
      name: instrumentScreen.id,
      params: z.object({ ticker: z.string().min(1) }),
      open: ({ ticker }, { sourceUI }) => instrumentScreen.open({ ticker, mode: 'trading', sourceUI }),
    });
    // Both screens need nothing but a ticker, so they share one schema and get the params
    // unchanged.
    for (const screen of [companyProfileScreen, etfAllocationsScreen]) {
      registerServiceTarget({ name: screen.id, params: z.object({ ticker: z.string().min(1) }), open: (params) => screen.open(params) });
    }
    // An event is found by number, and z.number() does not convert: 42 passes, the text "42" does
    // not.
    registerServiceTarget({
      name: economicCalendarEventDetailsScreen.id,
      params: z.object({ eventId: z.number() }),
      open: ({ eventId }, { sourceUI }) => economicCalendarEventDetailsScreen.open({ eventId, sourceUI, instrumentScreenMode: 'trading' }),
    });
    startMergingTradingNotices();
    // After a long absence the figures that were published meanwhile are missing.
    onDoubt(() => void dispatch(economicCalendarEventsSlice.actions.global.resetGroups()));
    // What a company says of itself is kept for long, and the customer may have chosen another language.
    onDoubt(async () => (await import('./companyDetails')).useGetCompanyGeneralInfo.invalidate(() => true));
  },
};
