import type { ReactNode } from 'react';
import { notBuilt } from '@/core/util/notBuilt';

/** Reminds of tests on complex instruments that are about to expire. */
export const EquityPortfolioTabComplexInstrumentsAppropriatenessTests = (): ReactNode =>
  notBuilt('tests on complex instruments that expire', null);
