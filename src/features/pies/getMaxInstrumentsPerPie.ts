import { notBuilt } from '@/core/util/notBuilt';

export const getMaxInstrumentsPerPie = (): number => notBuilt('how many instruments a pie may hold', 50);
