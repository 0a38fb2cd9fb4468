import { z } from 'zod';
import { safeStringUnion } from './tolerant';

/** One way to reach the support. */
export const ContactUsOptionSchema = z.object({
  action: safeStringUnion(['NEW_CHAT', 'EMAIL_US', 'CALL_US']),
  link: z.string().nullish(),
  translationKey: z.string(),
  translationContext: z.record(z.string(), z.string()).nullish(),
});
export type ContactUsOption = z.infer<typeof ContactUsOptionSchema>;

/** A link to the outside review site, made for the customer. @public */
export const TrustpilotLinkSchema = z.object({ businessGeneratedLink: z.string() });
