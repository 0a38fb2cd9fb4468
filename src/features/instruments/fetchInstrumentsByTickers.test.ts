import { waitFor } from '@testing-library/react';
import { setDeviceIdForInterceptors } from '@/core/api/bruteForceMitigation';
import { settings } from '@/core/util/buildSettings';
import { type RunningService, startLocalService } from '~/local-service/testing';
import { fetchInstrumentsByTickers } from './fetchInstrumentsByTickers';
import { useGetInstrumentsByTickers } from './instrumentEndpoints';
import {
  getInstrument,
  getIsInstrumentDisabledByTicker,
  getTickerForUppercaseTicker,
  parseInstruments,
  setInstruments,
  updateInstruments,
} from './instrumentsStore';

let service: RunningService;

beforeAll(async () => {
  service = await startLocalService();
  settings.serviceUrls.public = `${service.url}/live`;
  setDeviceIdForInterceptors('device');
});
afterAll(() => service.stop());

test('the catalogue gets what it lacks: once, in one request, and never what the service doesn’t know', async () => {
  const asked = jest.spyOn(useGetInstrumentsByTickers, 'execute');
  const early = fetchInstrumentsByTickers(['ALDR_EQ', 'NONE', 'ALDR_EQ']);
  expect(asked).not.toHaveBeenCalled();

  const known = { ...getRecord('Known_EQ') };
  setInstruments(parseInstruments([known]));
  const answers = await Promise.all([early, fetchInstrumentsByTickers(['DUNE_EQ', 'Known_EQ', 'NONE', 'constructor'])]);
  expect(asked.mock.calls.map(([{ body }]) => body.toSorted())).toEqual([['ALDR_EQ', 'DUNE_EQ', 'NONE', 'constructor']]);
  expect(answers.map((answer) => answer.ok && answer.data.map(({ ticker }) => ticker))).toEqual([['ALDR_EQ'], ['DUNE_EQ']]);
  expect([getInstrument('DUNE_EQ')?.shortName, getInstrument('constructor')]).toEqual(['DUNE', undefined]);
  expect(['KNOWN_EQ', 'ALDR_EQ'].map(getTickerForUppercaseTicker)).toEqual(['Known_EQ', 'ALDR_EQ']);

  expect(getIsInstrumentDisabledByTicker('NONE')).toBe(true);
  expect(await fetchInstrumentsByTickers(['ALDR_EQ', 'NONE'])).toEqual({ ok: true, data: [] });
  expect(asked).toHaveBeenCalledTimes(1);

  // It was listed after all. And what a new catalogue leaves out can be fetched again.
  updateInstruments(parseInstruments([getRecord('NONE')]));
  expect(['NONE', 'constructor'].map(getIsInstrumentDisabledByTicker)).toEqual([false, true]);
  setInstruments(parseInstruments([known]));
  await fetchInstrumentsByTickers(['ALDR_EQ']);
  expect(getInstrument('ALDR_EQ')?.shortName).toBe('ALDR');
});

test('what couldn’t be had comes later, though nobody asks again', async () => {
  setInstruments(parseInstruments([getRecord('Known_EQ')]));
  const answer = (status?: number) => service.control('answer', { path: '/instrumentarium/v2/instruments/find', status, body: {} });
  await answer(503);
  expect(await fetchInstrumentsByTickers(['ALDR_EQ'])).toMatchObject({ ok: false });
  await answer();
  await waitFor(() => expect(getInstrument('ALDR_EQ')?.shortName).toBe('ALDR'));
});

const getRecord = (ticker: string) =>
  ({
    ticker,
    type: 'STOCK',
    category: 'EQUITY',
    fullName: ticker,
    shortName: ticker,
    exchangeId: 1,
    currency: 'GBP',
    digitsPrecision: 2,
    quantityPrecision: 6,
  }) as const;
