/*
 * Ties the instruments feature to the rest of the app: its slices, two workflows whose handlers
 * load on demand, and a start that sets up everything running in the background. Start subscribes
 * first and then begins to fill the catalogue without waiting for it. What needs a session is
 * queued for the log-in, and the catalogue is brought up to date again on each return to the app.
 */
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { Feature } from '@/core/centralStore/feature';
import { redrawTitles } from '@/core/layout/titles';
import { registerAppStatusChangeListener } from '@/core/util/appState';
import { ServerTime } from '@/core/util/serverTime';
import { accountTradingDataArch } from '@/store/account/accountTradingData';
import { onAfterLogIn, onReturnToApp } from '@/store/session/sessionSteps';
import { startRefreshingDeviations } from './deviations';
import { deviationsSlice } from './deviationsSlice';
import { exchangesSlice } from './exchangesSlice';
import { extendedMarketHoursSlice } from './extendedMarketHoursSlice';
import { fetchInstrumentsByTickers } from './fetchInstrumentsByTickers';
import { getExchanges, startFollowingWorkingSchedules } from './getExchanges';
import { useGetSummarySupportedInstruments } from './instrumentEndpoints';
import { instrumentsSlice } from './instrumentsSlice';
import { getInstrumentsByTicker, onInstrumentMissed, onNewInstrumentsReceived, setFuturesExpiryReferenceMs } from './instrumentsStore';
import { startFollowingSummaryConsent } from './instrumentSummary';
import { fillInstruments, keepInstrumentsUpToDate } from './market-data/instrumentUpdates';
import { syncInstrumentInitialPrice } from './market-data/syncInstrumentInitialPrice';
import { startRefreshingTradingHours } from './tradingHours';

export const instruments: Feature = {
  slices: [exchangesSlice],
  accountSlices: [deviationsSlice, extendedMarketHoursSlice, instrumentsSlice],
  workflows: [
    createWorkflow({
      on: instrumentsSlice.actions.group.fetchCandles,
      policy: 'every',
      // Imported when it is needed, which keeps the candle code out of the app's start.
      load: async () => (await import('./market-data/fetchCandles')).onFetchCandles,
    }),
    createWorkflow({
      on: instrumentsSlice.actions.global.openViewOnlyInstrumentFlyout,
      policy: 'latest-other',
      load: async () => (await import('./view-only/explainViewOnlyInstrument')).explainViewOnlyInstrument,
    }),
  ],
  start() {
    startFollowingWorkingSchedules();
    startRefreshingTradingHours();
    startFollowingSummaryConsent();
    startRefreshingDeviations();
    // Both listeners are in place before the catalogue is filled below, so no batch of instruments
    // can come in ahead of them.
    onNewInstrumentsReceived(syncInstrumentInitialPrice);
    onNewInstrumentsReceived(redrawTitles);
    // The reference is renewed whenever the app becomes active, as it grows old in the background.
    // It takes the server's time, since the device's clock may be off.
    registerAppStatusChangeListener((status) => status === 'active' && setFuturesExpiryReferenceMs(ServerTime.now()));
    // What the customer holds must be on display, also what the catalogue lacks.
    accountTradingDataArch.on('tickersReceived', ({ tickers }) => void fetchInstrumentsByTickers(tickers));
    // A lookup that finds nothing leads to a request for that one ticker.
    onInstrumentMissed(({ ticker }) => void fetchInstrumentsByTickers([ticker]));

    // Reading it takes a slow device longer than the session takes to come back.
    void fillInstruments();
    onAfterLogIn(getExchanges);
    onAfterLogIn(keepInstrumentsUpToDate);
    // The account before took its prices along.
    onAfterLogIn(() => syncInstrumentInitialPrice({ instruments: getInstrumentsByTicker() }));
    // The same update as after the log-in, since the catalogue may have changed while the app was
    // away.
    onReturnToApp(keepInstrumentsUpToDate);
    onAfterLogIn(async () => (await import('./fetchCashtags')).fetchCashtags());
    // The summary section of the instrument page reads this list and stays hidden until it is
    // there.
    onAfterLogIn(() => useGetSummarySupportedInstruments.execute({}));
  },
};
