import { type PayloadAction, createSlice } from '@reduxjs/toolkit';
import { useReduxState } from '@/core/centralStore/centralStore';
import type { ExchangeResponse, ExchangesResponse, WorkingScheduleId } from '@/core/schemas/exchanges';
import type { Instrument } from './instrument';
import type { MarketStatus, WorkingSchedule } from './workingSchedules';

/** A market with one of its timetables, and how that stands now. */
export type Exchange = ExchangeResponse &
  Partial<Omit<WorkingSchedule, 'status'>> & {
    /** Of this timetable. */
    extendedHours: boolean;
    status: MarketStatus;
  };

type State = {
  exchangesByExchangeId: Record<number, Exchange>;
  /** The key is the exchange's `localizationKey`. */
  countryCodesByExchangeKey: Record<string, string[]>;
  version: number | null;
  /** The last that was told of each timetable, also of one that no exchange has yet. */
  schedulesById: Record<number, WorkingSchedule>;
};

const initialState: State = { exchangesByExchangeId: {}, countryCodesByExchangeKey: {}, version: null, schedulesById: {} };

export const getCountryCodesByExchangeKey = (exchanges: readonly ExchangeResponse[]): Record<string, string[]> =>
  Object.fromEntries(
    exchanges.map(({ localizationKey, workingSchedules }) => [
      localizationKey,
      [...new Set(workingSchedules.flatMap(({ countryCode }) => countryCode ?? []))],
    ]),
  );

export const exchangesSlice = createSlice({
  name: 'exchanges',
  initialState,
  reducers: {
    setExchanges({ schedulesById }, { payload: { items, version } }: PayloadAction<ExchangesResponse>): State {
      const exchangesByExchangeId: Record<number, Exchange> = {};
      for (const exchange of items) {
        for (const { id, extendedHours = false } of exchange.workingSchedules) {
          exchangesByExchangeId[id] = { ...exchange, extendedHours, status: 'CLOSED', ...schedulesById[id] };
        }
      }
      return { exchangesByExchangeId, countryCodesByExchangeKey: getCountryCodesByExchangeKey(items), version, schedulesById };
    },
    updateExchangeWorkingSchedule({ exchangesByExchangeId, schedulesById }, { payload }: PayloadAction<readonly WorkingSchedule[]>) {
      for (const schedule of payload) {
        schedulesById[schedule.id] = schedule;
        const exchange = exchangesByExchangeId[schedule.id];
        // What is no longer told, such as when it opens, no longer holds.
        if (exchange) Object.assign(exchange, { nextWorking: undefined, nextClosing: undefined, previousStatus: undefined }, schedule);
      }
    },
    resetState: () => initialState,
  },
});

export type ExchangesRoot = { exchanges: State };
type MaybeInstrument = Instrument | null | undefined;

export const getExchangesByExchangeId = ({ exchanges }: ExchangesRoot) => exchanges.exchangesByExchangeId;

export const getExchange = (state: ExchangesRoot, workingScheduleId: number | null | undefined): Exchange | undefined =>
  workingScheduleId == null ? undefined : getExchangesByExchangeId(state)[workingScheduleId];

export const getExchangeForInstrument = (state: ExchangesRoot, instrument: MaybeInstrument): Exchange | undefined =>
  getExchange(state, instrument?.exchangeId);

export const useExchangeForInstrument = (instrument: MaybeInstrument): Exchange | undefined =>
  useReduxState((state: ExchangesRoot) => getExchangeForInstrument(state, instrument));

/** @public */
export const useWorkingScheduleForInstrument = (instrument: MaybeInstrument): WorkingScheduleId | undefined =>
  useExchangeForInstrument(instrument)?.workingSchedules.find(({ id }) => id === instrument?.exchangeId);
