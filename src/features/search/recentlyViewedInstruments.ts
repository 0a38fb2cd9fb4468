import { notBuilt } from '@/core/util/notBuilt';

export const addRecentlyViewedInstrument = (_ticker: string): void => notBuilt('remembering which instruments were viewed');
