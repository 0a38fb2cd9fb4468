import { notBuilt } from '@/core/util/notBuilt';
import type { Instrument } from './instrument';

/** From the catalogue, which may not have it. */
export const getInstrument = (_ticker: string): Instrument | undefined => notBuilt('the catalogue of instruments', undefined);
