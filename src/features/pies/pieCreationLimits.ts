import { useGetPieCreationLimits } from './pieEndpoints';

// They are fetched once, after the log-in

/** Until the limits are there. */
export const DEFAULT_MIN_INSTRUMENT_BUY = 1;
const DEFAULT_MAX_INSTRUMENTS = 50;

/** The smallest amount that one instrument of a pie is bought for. */
export const getMinInstrumentBuy = (): number => useGetPieCreationLimits.getData({})?.minInstrumentBuy ?? DEFAULT_MIN_INSTRUMENT_BUY;
export const getMaxInstrumentsPerPie = (): number => useGetPieCreationLimits.getData({})?.maxInstruments ?? DEFAULT_MAX_INSTRUMENTS;
