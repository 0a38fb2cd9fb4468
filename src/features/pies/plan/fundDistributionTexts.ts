import type { PieDistributionType } from '@/core/schemas/pies';

// How an amount is spread over a pie's slices, in words. Nothing for a way that only newer versions know.

const names: Partial<Record<PieDistributionType, string>> = {
  BY_TARGETS: 'byTargets',
  SELF_BALANCING: 'selfBalancing',
  CUSTOM: 'custom',
};
export const fundDistributionNames = Object.values(names);

export const getFundDistributionTypeTitleKey = (type: PieDistributionType): string =>
  names[type] ? `AutoInvest.fundDistribution.${names[type]}` : '';
export const getFundDistributionTypeDescriptionKey = (type: PieDistributionType, direction: 'buy' | 'sell'): string =>
  names[type] ? `AutoInvest.fundDistribution.${names[type]}.${direction}.description` : '';
