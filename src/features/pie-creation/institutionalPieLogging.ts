import type { EventProperties } from '@/core/analytics/amplitude';
import type { InstitutionalPieGroup } from '@/features/pies/pieSchemas';

const capitalise = (word: string): string => word.charAt(0).toUpperCase() + word.slice(1);

/** What of a ready-made pie stands in what is logged. */
export const getInstitutionalPieBaseLoggingParams = (group: InstitutionalPieGroup, institutionalPieId: number): EventProperties => ({
  institutionalPieId,
  groupName: group.groupName,
  pieVariant: group.pieVariants
    .find(({ id }) => id === institutionalPieId)
    ?.name.split('-')
    .map(capitalise)
    .join('-'),
  provider: group.providerName,
  highlightType: group.highlightType,
});

export const getInstitutionalPieLoggingParams = (
  group: InstitutionalPieGroup,
  institutionalPieId: number,
  sourceUI: string,
): EventProperties => ({
  ...getInstitutionalPieBaseLoggingParams(group, institutionalPieId),
  sourceUI,
});
