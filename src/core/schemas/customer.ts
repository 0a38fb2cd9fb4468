import { z } from 'zod';

export const CustomerActivationStatusSchema = z.enum(['ACTIVE', 'PENDING_ACTIVATION', 'REJECTED']);
export type CustomerActivationStatus = z.infer<typeof CustomerActivationStatusSchema>;

export const EmailVerificationStatusSchema = z.enum(['VERIFIED', 'UNVERIFIED', 'NOT_REQUIRED']);
export type EmailVerificationStatus = z.infer<typeof EmailVerificationStatusSchema>;

export const CustomerPersonalDetailsSchema = z.object({
  birthday: z.string().nullish(),
  firstName: z.string().nullish(),
  lastName: z.string().nullish(),
  middleName: z.string().nullish(),
  phone: z.string().nullish(),
});
export type CustomerPersonalDetails = z.infer<typeof CustomerPersonalDetailsSchema>;

export const CustomerAddressSchema = z.object({
  addressLine1: z.string().optional(),
  addressLine2: z.string().optional(),
  city: z.string().optional(),
  countryCode: z.string().optional(),
  building: z.string().optional(),
  details: z.string().optional(),
  street: z.string().optional(),
  zipCode: z.string().optional(),
  state: z.string().optional(),
});
export type CustomerAddress = z.infer<typeof CustomerAddressSchema>;

/** A currency in which a practice account can start again, with the sums between which it may. */
export const CurrencySchema = z.object({
  code: z.string(),
  minDemoResetSum: z.number(),
  maxDemoResetSum: z.number(),
});
export type Currency = z.infer<typeof CurrencySchema>;
