import { getReduxState } from '@/core/centralStore/centralStore';
import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import type { ExchangesRoot } from '@/features/instruments/exchangesSlice';
import { fetchInstrumentsByTickers } from '@/features/instruments/fetchInstrumentsByTickers';
import { getHasInstruments, getInstrument } from '@/features/instruments/instrumentsStore';
import { getMarketStatusForInstrument } from '@/features/instruments/marketStatus';
import { checkNonAppropriatenessTestAwareness } from '@/features/trading/nonAppropriatenessTestAwareness';
import { acknowledgeCryptoFundRisk, instrumentRequiresCryptoFundRiskConfirmation } from '@/features/trading/riskConfirmations';

type Params = {
  tickers: readonly string[];
  actionType: 'invest' | 'withdraw' | 'rebalance';
  /** Runs while something is checked, and not while the customer is asked. */
  loader?: { start: () => void; stop: () => void };
  /** Whoever has left meanwhile may be busy with another pie: nothing is asked then. */
  isWanted: () => boolean;
};

/** Whether a pie's orders may go on: asks what must be asked before these instruments are traded. */
export async function confirmPieActionConsents({ tickers, actionType, loader, isWanted }: Params): Promise<boolean> {
  if (actionType !== 'withdraw' && !(await acknowledgePieRisks(tickers, isWanted, loader))) return false;
  return isWanted() && (await confirmClosedMarkets(tickers));
}

/** What the law wants the customer to know before their money goes into these instruments, on whichever way. */
export async function acknowledgePieRisks(tickers: readonly string[], isWanted = () => true, loader?: Params['loader']): Promise<boolean> {
  // A copied pie may hold some that nobody has looked up yet.
  const found = getHasInstruments() ? await fetchInstrumentsByTickers(tickers) : undefined;
  if (!isWanted()) return false;
  // Of what isn't known nobody can say whether it needs a consent.
  if (found && !found.ok && (found.error.statusCode ?? 500) >= 500) {
    found.error.handle();
    return false;
  }
  const risky = tickers.map(getInstrument).find(instrumentRequiresCryptoFundRiskConfirmation);
  return (await acknowledgeCryptoFundRisk(risky, isWanted)) && checkNonAppropriatenessTestAwareness(tickers, loader, isWanted);
}

function confirmClosedMarkets(tickers: readonly string[]): Promise<boolean> | boolean {
  // A pie trades in the regular hours alone. Of a market that isn't known nobody can say so.
  const waiting = getReduxState((state: ExchangesRoot) =>
    tickers.filter((ticker) => getMarketStatusForInstrument(state, getInstrument(ticker), false) === 'CLOSED'),
  );
  if (waiting.length === 0) return true;
  const isAll = waiting.length === tickers.length;
  return new Promise((resolve) => {
    let isConfirmed = false;
    showAlert({
      title: translate('pies.closed-markets.title'),
      message: translate(isAll ? 'pies.closed-markets.all' : 'pies.closed-markets.some', {
        count: String(waiting.length),
        total: String(tickers.length),
      }),
      buttons: [
        { text: translate('UIControls.cancel'), style: 'cancel' },
        { text: translate('label.continue'), onPress: () => (isConfirmed = true) },
      ],
      onWillClose: () => resolve(isConfirmed),
    });
  });
}
