/*
 * Loads what the view-only flyout needs and then opens it for a ticker. The exported generator
 * puts two loaders around the work, a global one and one for the ticker. The work itself goes in
 * two rounds, as the tickers of the twins are known only after the first. A failure in either
 * round is handled and ends the run without a flyout.
 */
import { call, underLoader } from '@/core/centralStore/effects';
import { getGlobalLoader, openViewOnlyInstrumentFlyoutLoader } from '@/core/centralStore/loaders';
import { getCustomerCountryOfResidence } from '@/store/customer/customer';
import { retrieveCustomerAccounts } from '@/store/customer/customerRecords';
import { fetchOrReuseEligibleTradingTypes } from '@/store/customer/fetchOrReuseEligibleTradingTypes';
import { handleError } from '@/store/customer/handleError';
import { fetchInstrumentsByTickers } from '../fetchInstrumentsByTickers';
import { useGetInstrumentTwinInstruments } from '../instrumentEndpoints';
import { instrumentViewOnlyFlyout } from '../instrumentViewOnlyFlyout';

/** Whoever asks may have pressed something that can't show a loader: a hit of the search, or the chart. */
export function* explainViewOnlyInstrument({ payload: ticker }: { payload: string }) {
  yield* underLoader(getGlobalLoader('without-mask'), () => underLoader(openViewOnlyInstrumentFlyoutLoader(ticker), () => explain(ticker)));
}

/** Fetches all that the flyout shows before it opens. */
function* explain(ticker: string) {
  const [accounts, tradingTypes, instrument, twins] = yield* call(() =>
    Promise.all([
      retrieveCustomerAccounts(),
      fetchOrReuseEligibleTradingTypes(),
      fetchInstrumentsByTickers([ticker]),
      useGetInstrumentTwinInstruments.execute({ query: { ticker, countryCode: getCustomerCountryOfResidence() } }),
    ]),
  );
  // The four requests run side by side, but their results are checked in this order, so if several
  // fail only the first is reported.
  if (!accounts.ok) return accounts.error.handle();
  if (!tradingTypes.ok) return handleError(tradingTypes.error);
  if (!instrument.ok) return handleError(instrument.error);
  if (!twins.ok) return twins.error.handle();
  // InstrumentViewOnlyFlyoutContent leaves out twins that have no record in the store.
  const records = yield* call(
    fetchInstrumentsByTickers,
    twins.data.twinInstruments.map((twin) => twin.ticker),
  );
  if (!records.ok) return handleError(records.error);
  void instrumentViewOnlyFlyout.open({ ticker });
}
