import type { TradingType } from '@/core/schemas/accountKinds';
import { sortBy } from '@/core/util/collections';

const loggingValues: Record<TradingType, string> = {
  EQUITY: 'invest',
  CFD: 'cfd',
  ISA: 'isa',
  CASH_ISA: 'cash_isa',
  SIPP: 'sipp',
  CRYPTO: 'crypto',
  UNKNOWN: 'unknown',
};

/** A trading type as analytics events name it. @public */
export const getTradingTypeLoggingValue = (tradingType: TradingType): string => loggingValues[tradingType];

const bySignificance: readonly TradingType[] = ['EQUITY', 'CFD', 'CRYPTO', 'ISA', 'CASH_ISA', 'SIPP'];

/** A type outside the list comes first. */
export const sortTradingTypesBySignificance = (tradingTypes: readonly TradingType[]): TradingType[] =>
  sortBy(tradingTypes, (type) => bySignificance.indexOf(type));

export const sortByTradingTypeSignificance = <T extends { tradingType: TradingType }>(records: readonly T[]): T[] =>
  sortBy(records, ({ tradingType }) => bySignificance.indexOf(tradingType));
