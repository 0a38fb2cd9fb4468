import { z } from 'zod';
import { DealerSchema, OnboardingDealerSchema } from './accountKinds';
import { safeStringUnion } from './tolerant';

/** Who may register in a country, and with whom. */
export const CountrySchema = z.object({
  enabled: z.boolean(),
  banned: z.boolean(),
  prohibitedDealers: z.array(safeStringUnion(DealerSchema.options)),
  /** Its place in lists that don't go by name. */
  priority: z.number(),
  currencies: z.array(z.string()),
  dealer: OnboardingDealerSchema,
  eeaMember: z.boolean(),
  euMember: z.boolean(),
  registrationEnabled: z.boolean(),
  waitListTokenRequired: z.boolean(),
  requiredConsents: z.object({ reverseSolicitation: z.boolean().optional(), marketing: z.boolean().optional() }).optional(),
});
export type Country = z.infer<typeof CountrySchema>;
