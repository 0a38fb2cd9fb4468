/*
 * Checks two edges of the consent questions: a failed instrument lookup must hold the money back,
 * while an unknown market must not. Neither test renders an app, so both expect their answer
 * without anybody being asked.
 */
import { dispatch } from '@/core/centralStore/centralStore';
import { exchangesSlice } from '@/features/instruments/exchangesSlice';
import { instruments } from '@/features/instruments/registerInstruments';
import { setUpSession } from '@/store/testing';
import { acknowledgePieRisks, confirmPieActionConsents } from './confirmPieActionConsents';

const session = setUpSession({ features: [instruments] });

test('no money goes into what nobody could look up: it may need a consent', async () => {
  const path = '/instrumentarium/v2/instruments/find';
  await session.service.control('answer', { path, status: 500, body: {} });
  expect(await acknowledgePieRisks(['ALDR_EQ', 'UNHEARD_EQ'])).toBe(false);
  // This answer sets no failing status, and the same tickers then pass: it was the 500 that
  // refused them.
  await session.service.control('answer', { path });
  expect(await acknowledgePieRisks(['ALDR_EQ', 'UNHEARD_EQ'])).toBe(true);
});

test('a market that isn’t known isn’t called closed', async () => {
  dispatch(exchangesSlice.actions.setExchanges({ items: [], version: 0 }));
  expect(await confirmPieActionConsents({ tickers: ['ALDR_EQ'], actionType: 'withdraw', isWanted: () => true })).toBe(true);
});
