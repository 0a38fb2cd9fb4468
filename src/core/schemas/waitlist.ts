import { z } from 'zod';

/** The customer's place on the sign-up waitlist. */
export const OnboardingWaitlistStatusSchema = z.enum(['REQUIRED', 'WAITLISTED', 'INVITED', 'NOT_REQUIRED']);
export type OnboardingWaitlistStatus = z.infer<typeof OnboardingWaitlistStatusSchema>;

export const ConversionTrackingDataSchema = z.object({
  campaignName: z.string().optional(),
  campaignAdditionalInfo: z.string().optional(),
  advertisingId: z.string().optional(),
  appsflyerId: z.string().optional(),
  everflowTransactionId: z.string().optional(),
  inviterId: z.string().optional(),
});

/** What stands behind the token of an invitation. */
export const WaitlistTokenDataSchema = z.object({
  email: z.string(),
  countryCode: z.string().nullable(),
  conversionTrackingData: ConversionTrackingDataSchema.optional(),
});
export type WaitlistTokenData = z.infer<typeof WaitlistTokenDataSchema>;

/** @public */
export const AccountSetupWaitlistDataSchema = WaitlistTokenDataSchema.extend({ token: z.string() });
