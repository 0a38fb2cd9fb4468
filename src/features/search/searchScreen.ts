import { notBuiltScreen } from '@/core/layout/notBuiltScreen';
import type { SearchScreenParams } from './searchParams';

/** To let the customer pick an instrument for something else, use `selectInstrumentFromSearch`. */
export const searchScreen = notBuiltScreen<SearchScreenParams>('search');
