import { notBuilt } from '@/core/util/notBuilt';

/** By which names posts and comments speak of instruments. */
export const fetchCashtags = (): Promise<void> => notBuilt('names of instruments in posts', Promise.resolve());

/** Which instruments have a written summary. */
export const fetchSummarySupportedInstruments = (): Promise<void> => notBuilt('summaries of instruments', Promise.resolve());
