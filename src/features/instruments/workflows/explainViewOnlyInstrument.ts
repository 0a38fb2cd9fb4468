/*
 * Gathers accounts, eligible trading types, the instrument and its twins under the ticker's
 * loader, then opens the view-only flyout. The first four requests run together; the records of
 * the twins have to wait, since their tickers come from that first round. A failed result in the
 * first round goes to its handler and ends the run before the flyout.
 */
import { call, underLoader } from '@/core/centralStore/effects';
import { openViewOnlyInstrumentFlyoutLoader } from '@/core/centralStore/loaders';
import { getCustomerCountryOfResidence } from '@/store/customer/customer';
import { retrieveCustomerAccounts } from '@/store/customer/customerRecords';
import { fetchOrReuseEligibleTradingTypes } from '@/store/customer/fetchOrReuseEligibleTradingTypes';
import { handleError } from '@/store/customer/handleError';
import { fetchInstrumentsByTickers } from '../fetchInstrumentsByTickers';
import { useGetInstrumentTwinInstruments } from '../instrumentEndpoints';
import { instrumentViewOnlyFlyout } from '../instrumentViewOnlyFlyout';

/** Fetches all that the flyout shows before it opens. */
export function* explainViewOnlyInstrument({ payload: ticker }: { payload: string }) {
  yield* underLoader(openViewOnlyInstrumentFlyoutLoader(ticker), function* () {
    const [accounts, tradingTypes, instrument, twins] = yield* call(() =>
      Promise.all([
        retrieveCustomerAccounts(),
        fetchOrReuseEligibleTradingTypes(),
        fetchInstrumentsByTickers([ticker]),
        useGetInstrumentTwinInstruments.execute({ query: { ticker, countryCode: getCustomerCountryOfResidence() } }),
      ]),
    );
    // Each result carries its own ok flag, and the checks go in a fixed order: the first failure
    // is handled and later ones aren't reported.
    if (!accounts.ok) return accounts.error.handle();
    if (!tradingTypes.ok) return handleError(tradingTypes.error);
    if (!instrument.ok) return handleError(instrument.error);
    if (!twins.ok) return twins.error.handle();
    yield* call(
      fetchInstrumentsByTickers,
      twins.data.twinInstruments.map((twin) => twin.ticker),
    );
    void instrumentViewOnlyFlyout.open({ ticker });
  });
}
