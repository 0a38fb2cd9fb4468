import { fireEvent, screen, waitFor } from '@testing-library/react';
import { getReduxState } from '@/core/centralStore/centralStore';
import { selectPref } from '@/core/flags/prefsSlice';
import { closeAllFlyouts } from '@/core/layout/flyouts/registerFlyout';
import { getUsesExtendedQuotesRoom } from '@/core/socket/quotes';
import { fetchInstrumentsByTickers } from '@/features/instruments/fetchInstrumentsByTickers';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { instruments } from '@/features/instruments/registerInstruments';
import { renderInApp, setUpSession } from '@/store/testing';
import { getExtendedMarketHoursPricesEnabled, setExtendedMarketHoursPricesEnabled } from './extendedHoursPrices';
import { trading } from './registerTrading';
import { acknowledgeCryptoFundRisk, requestOrReuseVolatileInstrumentConsent } from './riskConfirmations';

const session = setUpSession({ features: [instruments, trading] });
const press = async (text: string) => {
  await new Promise((resolve) => setTimeout(resolve, 450));
  fireEvent.click(await screen.findByText(text));
};

test('a very volatile instrument is warned of, until the customer wants no more of that', async () => {
  renderInApp(<></>);
  const ask = () => requestOrReuseVolatileInstrumentConsent('CDNC_EQ');
  const getConsentTime = () => getReduxState(selectPref('customer', 'volatilityConsentTimestamp'));

  // Who has left while it was looked up isn't asked.
  expect(await requestOrReuseVolatileInstrumentConsent('CDNC_EQ', () => false)).toBe(false);
  const left = ask();
  await screen.findByText('This price moves a lot');
  closeAllFlyouts();
  expect(await left).toBe(false);

  const accepted = ask();
  await press('OK');
  expect([await accepted, getConsentTime()]).toEqual([true, undefined]);

  const acceptedForGood = ask();
  await press('Don’t warn me again for 90 days');
  await press('OK');
  expect([await acceptedForGood, typeof getConsentTime()]).toEqual([true, 'number']);
  expect(await ask()).toBe(true);
  expect(await requestOrReuseVolatileInstrumentConsent('WRLD_EQ')).toBe(true);
});

test('the risk of a crypto fund is acknowledged once, and only when the service has heard of it', async () => {
  renderInApp(<></>);
  await fetchInstrumentsByTickers(['NVCF_EQ', 'ALDR_EQ']);
  const path = '/rest/consents/v1/crypto-fund-risk';
  const ask = () => acknowledgeCryptoFundRisk(getInstrument('NVCF_EQ'));
  expect(await acknowledgeCryptoFundRisk(getInstrument('ALDR_EQ'))).toBe(true);

  const answer = ask();
  await screen.findByText(/^Ada, this note follows/);
  await session.service.control('answer', { path, status: 500 });
  await press('I understand the risk');
  await waitFor(() => expect(screen.getByText('I understand the risk')).toBeTruthy());
  await session.service.control('answer', { path });
  await press('I understand the risk');
  expect(await answer).toBe(true);
  expect(await ask()).toBe(true);
});

test('prices outside the regular hours are each account’s own choice, shown at once and put back if it is refused', async () => {
  const getShown = () => [getExtendedMarketHoursPricesEnabled(), getUsesExtendedQuotesRoom()];
  const switched = setExtendedMarketHoursPricesEnabled(false);
  expect(getShown()).toEqual([false, false]);
  expect((await switched).ok).toBe(true);

  const path = '/rest/trading/v1/account/extended-market-hours-prices';
  await session.service.control('answer', { path, status: 409, body: { code: 'NotNow' } });
  const refused = setExtendedMarketHoursPricesEnabled(true);
  expect(getShown()).toEqual([true, true]);
  expect((await refused).ok).toBe(false);
  expect(getShown()).toEqual([false, false]);

  // A CFD account always has them, and asks nobody.
  await session.logIn('bruno@example.com');
  expect(getShown()).toEqual([true, true]);
  await session.logIn('ada@example.com');
  expect(getShown()).toEqual([false, false]);
});
