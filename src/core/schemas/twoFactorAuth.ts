import { z } from 'zod';
import { CustomerIdVerificationProviderSchema } from './activationState';
import { tolerantArray } from './tolerant';

/** A device from which the customer logs in. */
export const DeviceSchema = z.object({
  id: z.string(),
  model: z.string().nullable(),
  type: z.enum(['android', 'ios', 'windows', 'macos', 'chromeos', 'linux', 'ipados', 'unknown']).catch('unknown'),
  lastLoginEvent: z.object({
    /** Milliseconds since the epoch. */
    date: z.number(),
    ip: z.string(),
    location: z.string().nullable(),
  }),
  trusted: z.boolean(),
});
export type Device = z.infer<typeof DeviceSchema>;

/** The error body by which the service demands a second factor. A device that can't be read would lock the customer out. */
export const TwoFactorAuthErrorSchema = z.looseObject({
  code: z.literal('BusinessException'),
  context: z.object({
    authenticationType: z.enum(['otp', 'trusted-device-confirmation', 'selfie-reauth']),
    isSelfieVerificationAllowed: z.boolean(),
    devices: tolerantArray(DeviceSchema),
    action: z.string().optional().catch(undefined),
    verificationProvider: CustomerIdVerificationProviderSchema,
    shouldAskToTrustDevice: z.boolean().default(true).catch(true),
  }),
});
export type TwoFactorAuthError = z.infer<typeof TwoFactorAuthErrorSchema>;
