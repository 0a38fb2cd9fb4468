import { z } from 'zod';
import { CustomerAddressSchema } from '@/core/schemas/customer';

export const AccountBeneficiaryTypeSchema = z.enum(['person', 'charity']);
export type AccountBeneficiaryType = z.infer<typeof AccountBeneficiaryTypeSchema>;

const person = z.object({
  type: z.literal('person'),
  firstName: z.string(),
  lastName: z.string(),
  /** One of the ids that the service lists. */
  relationship: z.string(),
  /** "YYYY-MM-DD" */
  birthday: z.string(),
  address: CustomerAddressSchema,
});

const charity = z.object({
  type: z.literal('charity'),
  organizationName: z.string(),
  registrationNumber: z.string(),
  address: CustomerAddressSchema,
});

/** What the customer says about somebody who gets a share of their pension. */
export const AccountBeneficiaryEntitySchema = z.discriminatedUnion('type', [person, charity]);
export type AccountBeneficiaryEntity = z.infer<typeof AccountBeneficiaryEntitySchema>;

const stored = {
  id: z.number(),
  /** A fraction in whole ten-thousandths; 0 for who was just added. */
  allocation: z.number(),
  /** In one line, without the country. */
  formattedAddress: z.string(),
};

export const AccountBeneficiarySchema = z.discriminatedUnion('type', [person.extend(stored), charity.extend(stored)]);
export type AccountBeneficiary = z.infer<typeof AccountBeneficiarySchema>;

export const AccountBeneficiariesListSchema = z.array(AccountBeneficiarySchema);

const change = { id: z.number().optional(), allocation: z.number().optional() };
export const AccountBeneficiarySubmissionSchema = z.discriminatedUnion('type', [person.extend(change), charity.extend(change)]);

export const AccountBeneficiaryEditAllocationSchema = z.object({
  id: z.number(),
  isDeleted: z.boolean(),
  allocation: z.number().optional(),
});

export const AccountBeneficiariesStatusSchema = z.enum(['no-data', 'draft', 'configured']);
