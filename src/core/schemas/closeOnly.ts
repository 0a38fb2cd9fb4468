import { z } from 'zod';
import { safeStringUnion } from './tolerant';

/** Why a customer may only close positions. */
export const CloseOnlyReasonSchema = safeStringUnion([
  'VERIFICATION_RECHECK',
  'UNEMPLOYED_ON_BENEFITS',
  'VULNERABILITY',
  'NEGATIVE_TARGET_MARKET',
  'INVESTMENT_GOALS',
  'RISK_TOLERANCE',
]);
export type CloseOnlyReason = z.infer<typeof CloseOnlyReasonSchema>;

export const CloseOnlyResponseSchema = z.discriminatedUnion('activeCloseOnly', [
  z.object({ activeCloseOnly: z.literal(false) }),
  z.object({
    activeCloseOnly: z.literal(true),
    closeOnlyReason: CloseOnlyReasonSchema,
    /** Until when the customer can't change what led to it. */
    coolingOffDeadline: z.string().optional(),
  }),
]);
export type CloseOnlyResponse = z.infer<typeof CloseOnlyResponseSchema>;
