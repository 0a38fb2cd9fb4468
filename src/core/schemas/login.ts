import { z } from 'zod';
import { DealerSchema, RequiredTradingTypeSchema, SubSystemSchema } from './accountKinds';
import { CustomerActivationStatusSchema } from './customer';

export const LogInTypeSchema = z.enum([
  'with-password',
  'with-token',
  'switch-account',
  'switch-subsystem',
  'signup',
  'create-first-live-account-from-demo-only-customer',
  'create-live-account',
  'create-demo-account',
]);
export type LogInType = z.infer<typeof LogInTypeSchema>;

export const LoginResponseSchema = z.object({
  /** Of the sub-system that the account is in. */
  accountSession: z.string(),
  /** A new one is shown to the customer before anything else. */
  backupCode: z.string().nullish(),
  customerSession: z.string(),
  loginToken: z.string().nullish(),
  serverTimestamp: z.string(),
  sessionValiditySeconds: z.number(),
  /** Country of residence. */
  residencyCode: z.string().optional(),
  customer: z.object({
    id: z.number(),
    uuid: z.string(),
    email: z.string(),
    dealer: DealerSchema,
    lang: z.string().toLowerCase(),
    timezone: z.string(),
    registerDate: z.string(),
  }),
  account: z.object({
    id: z.number(),
    createdDate: z.string(),
    type: SubSystemSchema,
    tradingType: RequiredTradingTypeSchema,
    currencyCode: z.string(),
    readyToTrade: z.boolean(),
    status: CustomerActivationStatusSchema,
  }),
});
export type LoginResponse = z.infer<typeof LoginResponseSchema>;

export const CachedLoginResponseSchema = z
  .object({
    /** Milliseconds since the epoch. */
    validUntil: z.number(),
    /** Of a customer who doesn't stay logged in. */
    visitId: z.string().optional(),
    /** The token and the backup code are never kept here. */
    loginResponse: LoginResponseSchema.omit({ loginToken: true, backupCode: true }),
  })
  .nullable();
export type CachedLoginResponse = z.infer<typeof CachedLoginResponseSchema>;
