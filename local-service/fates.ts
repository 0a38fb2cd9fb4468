import { z } from 'zod';

/** What can be made to end badly, where no card, amount, instrument or customer stands for it. */
export const FateSchema = z.strictObject({
  of: z.enum([
    'deposit',
    'collection',
    'withdrawal',
    'order',
    'pie-order',
    'card-payment',
    'card-refund',
    'new-card',
    'transfer',
    'identity-check',
  ]),
  /** As its record says it in the end. */
  status: z.string(),
  reason: z.string().optional(),
  /** How much of it is done all the same, from 0 to 1. */
  part: z.number().min(0).max(1).optional(),
  /** Until then it looks well. Absent: it ends at once. */
  afterMs: z.number().optional(),
});
export type Fate = z.infer<typeof FateSchema>;

/** How the next one of its kind is to end. Each comes true once. */
export function takeFate({ fates }: { fates: Fate[] }, of: Fate['of']): Fate | undefined {
  const index = fates.findIndex((fate) => fate.of === of);
  return index < 0 ? undefined : fates.splice(index, 1)[0];
}
