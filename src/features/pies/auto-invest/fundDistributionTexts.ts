import type { TextKey } from '@/core/l10n/textKey';
import type { PieDistributionType } from '@/core/schemas/pies';

// How an amount is spread over a pie's slices, in words. Nothing for a way that only newer versions know.

const names = { BY_TARGETS: 'byTargets', SELF_BALANCING: 'selfBalancing', CUSTOM: 'custom' } as const;

export const getFundDistributionTypeTitleKey = (type: PieDistributionType): string =>
  type === 'UNKNOWN' ? '' : (`AutoInvest.fundDistribution.${names[type]}` satisfies TextKey);
export const getFundDistributionTypeDescriptionKey = (type: PieDistributionType, direction: 'buy' | 'sell'): string =>
  type === 'UNKNOWN' ? '' : (`AutoInvest.fundDistribution.${names[type]}.${direction}.description` satisfies TextKey);
