/*
 * Opens the page of an instrument in an account that can hold it. handleInstrumentUrl has the
 * service unpack the link into a ticker and a kind of account, and openInstrumentInTargetAccount
 * then waits for the catalogue record, switches account if the record names suitable kinds, and
 * opens the screen. The kind from the link is a preference: the record decides what is allowed.
 */
import { getCurrentSubSystem } from '@/core/api/apiConfiguration';
import { call } from '@/core/centralStore/effects';
import type { TradingType } from '@/core/schemas/accountKinds';
import type { Account } from '@/core/schemas/accounts';
import { startGlobalLoader, stopGlobalLoader } from '@/core/ui/components/globalLoader';
import { readMoment } from '@/core/util/calendarDate';
import { Time, delay } from '@/core/util/time';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { fetchInstrumentsByTickers } from '@/features/instruments/fetchInstrumentsByTickers';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { unpackInstrumentShareableUrl } from '@/features/instruments/unpackInstrumentShareableUrl';
import { getCustomerIsLoggedIn } from '@/store/customer/customer';
import { switchToSupportedAccount } from '@/store/session/switchToSupportedAccount';
import { getLinkSource, getWebsiteAddress } from './links';

/** Without its record nobody knows which account can hold it, and the screen opens in the current one. */
const LONGEST_WAIT_FOR_RECORD = 5 * Time.SECOND;

/** The service made the link, and knows what it stands for. */
export function* handleInstrumentUrl(link: URL) {
  startGlobalLoader('with-mask');
  try {
    const result = yield* call(unpackInstrumentShareableUrl.execute, { path: { url: getWebsiteAddress(link) } });
    // Thrown for the caller of the handler to deal with; the finally below still takes the loader
    // away.
    if (!result.ok) throw result.error;
    const { ticker, tradingType } = result.data;
    yield* call(openInstrumentInTargetAccount, ticker, getLinkSource(link), tradingType);
  } finally {
    stopGlobalLoader('with-mask');
  }
}

/** The kinds of account that can hold it; nothing for an instrument that the catalogue lacks. */
export function getInstrumentTargetAccounts(ticker: string): TradingType[] | undefined {
  const instrument = getInstrument(ticker);
  if (instrument?.category === 'CFD' || instrument?.category === 'CRYPTO') return [instrument.category];
  if (instrument?.category !== 'EQUITY') return undefined;
  // An ordinary share gives EQUITY, ISA and SIPP; one with isaIneligible set gives EQUITY and
  // SIPP.
  return ['EQUITY', ...(instrument.isaIneligible ? [] : ['ISA' as const]), ...(instrument.sippIneligible ? [] : ['SIPP' as const])];
}

export function* openInstrumentInTargetAccount(ticker: string, sourceUI: string, preferredTradingType: TradingType) {
  // A link that has started the app is here before the catalogue.
  yield* call(() => Promise.race([fetchInstrumentsByTickers([ticker]), delay(LONGEST_WAIT_FOR_RECORD)]));
  // Asked after the wait, which can take seconds, in case the customer has logged out meanwhile.
  if (!getCustomerIsLoggedIn()) return;
  const targetAccountTypes = getInstrumentTargetAccounts(ticker);
  if (targetAccountTypes) {
    const rank = ({ tradingType }: Account) => (tradingType === preferredTradingType ? 0 : 1);
    const getSwitchedAt = ({ lastSwitchedDate }: Account) => Number(readMoment(lastSwitchedDate) ?? 0);
    yield* call(switchToSupportedAccount, {
      targetAccountTypes,
      subSystem: getCurrentSubSystem(),
      sourceUI: 'instrument-universal-link',
      // The preferred kind comes first; among equals, the account switched to last. An account
      // without a date counts as 0 and goes behind the dated ones of its rank.
      accountsSortFn: (a, b) => rank(a) - rank(b) || getSwitchedAt(b) - getSwitchedAt(a),
    });
  }
  const params = { mode: 'trading', ticker, sourceUI, shouldShowEnjoyingTheApp: true } as const;
  // Runs whatever the switch came to, and also when there was no record to switch by.
  yield* call(instrumentScreen.open, params, { strategy: 'modal' });
}
