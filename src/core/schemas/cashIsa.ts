import { z } from 'zod';

/** True for a collapsed section of the cash ISA home. */
export const CashIsaCollapsibleSectionsSchema = z.partialRecord(
  z.enum(['withdrawals', 'isaReplaceableFunds', 'isaAllowance']),
  z.boolean().optional(),
);
export type CashIsaCollapsibleSections = z.infer<typeof CashIsaCollapsibleSectionsSchema>;
