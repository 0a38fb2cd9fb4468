import { z } from 'zod';
import { safeStringUnion } from './tolerant';

/** In the order in which a customer chooses among them. */
export const PieSlicesSortingTypeValues = ['target-weight', 'actual-weight', 'alphabetical'] as const;

export const PieSlicesSortingTypeSchema = safeStringUnion(PieSlicesSortingTypeValues);
export type PieSlicesSortingType = z.infer<typeof PieSlicesSortingTypeSchema>;

/** How a customer sorts each list of a pie's slices, by pie id. */
export const PieSlicesSortingConfigurationSchema = z.record(
  z.string(),
  z
    .looseObject({
      'with-issues': PieSlicesSortingTypeSchema.optional(),
      tradable: PieSlicesSortingTypeSchema.optional(),
      removed: PieSlicesSortingTypeSchema.optional(),
    })
    .optional(),
);
export type PieSlicesSortingConfiguration = z.infer<typeof PieSlicesSortingConfigurationSchema>;
