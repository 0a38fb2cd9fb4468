/*
 * Checks the consent questions in a rendered app, where the closed market alert can be found and
 * pressed. The lookup answers and the exchange state are set by each test before it asks.
 */
import { screen } from '@testing-library/react';
import { dispatch } from '@/core/centralStore/centralStore';
import { exchangesSlice } from '@/features/instruments/exchangesSlice';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { instruments } from '@/features/instruments/registerInstruments';
import { press, renderInApp, setUpSession } from '@/store/testing';
import { acknowledgePieRisks, confirmPieActionConsents } from './confirmPieActionConsents';

const session = setUpSession({ features: [instruments] });

test('no money goes into what nobody could look up: it may need a consent', async () => {
  const path = '/instrumentarium/v2/instruments/find';
  await session.service.control('answer', { path, status: 500, body: {} });
  expect(await acknowledgePieRisks(['ALDR_EQ', 'UNHEARD_EQ'])).toBe(false);
  await session.service.control('answer', { path });
  expect(await acknowledgePieRisks(['ALDR_EQ', 'UNHEARD_EQ'])).toBe(true);
});

test('a pie waits for the regular hours, and says so before them too', async () => {
  // The alert needs a mounted app to appear in, though the test has no screen of its own.
  renderInApp(<></>);
  // Called for its lookup: the next line reads the instrument from the store and counts on it
  // being there.
  await acknowledgePieRisks(['ALDR.US_EQ']);
  const { exchangeId: id } = getInstrument('ALDR.US_EQ')!;
  dispatch(exchangesSlice.actions.updateExchangeWorkingSchedule([{ id, status: 'PRE_MARKET' }]));
  // Not awaited yet, as the promise settles when the alert closes, and the press that closes it
  // comes further down.
  const answer = confirmPieActionConsents({ tickers: ['ALDR.US_EQ'], actionType: 'withdraw', isWanted: () => true });
  await screen.findByText('Some markets are closed');
  await press(screen.getByText('Continue'));
  expect(await answer).toBe(true);
});

test('a market that isn’t known isn’t called closed', async () => {
  // A withdrawal skips the risk questions, so the market check alone decides here, with no
  // exchange left to read a status from.
  dispatch(exchangesSlice.actions.setExchanges({ items: [], version: 0 }));
  expect(await confirmPieActionConsents({ tickers: ['ALDR_EQ'], actionType: 'withdraw', isWanted: () => true })).toBe(true);
});
