import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { getReduxState } from '@/core/centralStore/centralStore';
import { selectPref } from '@/core/flags/prefsSlice';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import { ServerTime } from '@/core/util/serverTime';
import { Time, delay } from '@/core/util/time';
import { type Instrument, InstrumentSubclass } from '@/features/instruments/instrument';
import { useGetInstrumentVolatility } from '@/features/instruments/instrumentVolatility';
import { getAccountType, getCustomerDealer } from '@/store/customer/customer';
import { retrieveCustomerPersonalDetails } from '@/store/customer/customerRecords';
import { instrumentCryptoFundFinalRiskConfirmationFlyout, volatileInstrumentWarningFlyout } from './risk-warnings/riskFlyouts';

const cryptoFundRiskPath = '/rest/consents/v1/crypto-fund-risk';

export const useGetCryptoFundRiskConsent = createUseEndpoint({
  endpoint: {
    route: { name: 'getCryptoFundRiskConsent', method: 'GET', path: cryptoFundRiskPath, response: z.object({ accepted: z.boolean() }) },
  },
});

export const useSetCryptoFundRiskConsent = createUseMutationEndpoint({
  endpoint: { route: { name: 'setCryptoFundRiskConsent', method: 'PUT', path: cryptoFundRiskPath }, options: { isIdempotent: true } },
  onDidExecute: () => useGetCryptoFundRiskConsent.setData({}, { accepted: true }),
});

export const useSetVolatileInstrumentRiskConsent = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'setVolatileInstrumentRiskConsent',
      method: 'PUT',
      path: '/rest/consents/v1/volatile-instrument-risk',
      payload: { body: z.object({ accepted: z.boolean() }) },
    },
    options: { isIdempotent: true },
  },
});

export const instrumentRequiresCryptoFundRiskConfirmation = (instrument: Instrument | null | undefined): boolean =>
  getAccountType() === 'LIVE' &&
  getCustomerDealer() === 'KORAUK' &&
  instrument?.category === 'EQUITY' &&
  (instrument.subclasses?.includes(InstrumentSubclass.CryptoFund) ?? false);

const fetchCryptoFundRisk = () => Promise.all([useGetCryptoFundRiskConsent.execute({}), retrieveCustomerPersonalDetails()]);

/** Has both answers at hand before `acknowledgeCryptoFundRisk` asks for them. @public */
export async function maybeFetchCryptoFundRiskConsent(instrument: Instrument | null | undefined): Promise<void> {
  if (instrumentRequiresCryptoFundRiskConfirmation(instrument)) await fetchCryptoFundRisk();
}

/** Whether the order may go on. Asks once in the customer's life, and only where the law wants it. Who has left isn't asked. */
export async function acknowledgeCryptoFundRisk(instrument: Instrument | null | undefined, isWanted = () => true): Promise<boolean> {
  if (!instrumentRequiresCryptoFundRiskConfirmation(instrument)) return true;
  const [consent, details] = await fetchCryptoFundRisk();
  if (!isWanted()) return false;
  const failure = [consent, details].find((result) => !result.ok);
  if (failure && !failure.ok) {
    failure.error.handle();
    return false;
  }
  if (consent.ok && consent.data?.accepted) return true;
  const customerName = (details.ok && details.data?.firstName) || '';
  return (await ask(instrumentCryptoFundFinalRiskConfirmationFlyout, { customerName })) === true;
}

const VOLATILITY_CONSENT_LIFETIME = 90 * Time.DAY;
/** Long enough for a bad connection. Then the order goes on without the warning, as it does after a failure. */
const VOLATILITY_PATIENCE = 15 * Time.SECOND;

/**
 * Whether the order may go on: a very volatile instrument is warned of, unless the customer wants no more of that for now. Who has left
 * isn't asked.
 */
export async function requestOrReuseVolatileInstrumentConsent(ticker: string, isWanted = () => true): Promise<boolean> {
  if (getAccountType() === 'DEMO') return true;
  const consentedAt = getReduxState(selectPref('customer', 'volatilityConsentTimestamp'));
  if (consentedAt !== undefined && ServerTime.now() - consentedAt < VOLATILITY_CONSENT_LIFETIME) return true;
  const volatility = await Promise.race([useGetInstrumentVolatility.execute({ query: { ticker } }), delay(VOLATILITY_PATIENCE)]);
  if (!volatility?.ok || volatility.data !== 'HIGH') return true;
  return isWanted() && (await ask(volatileInstrumentWarningFlyout, { ticker })) === true;
}
