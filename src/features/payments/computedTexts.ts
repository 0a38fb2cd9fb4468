import { DepositMethodTypeSchema } from '@/core/schemas/depositMethods';

const types = DepositMethodTypeSchema.options;

export const computedTexts = {
  'payments.method.{}.name': types,
  'payments.method.{}.subtitle': types,
  // A kind that has none goes without.
  'payments.method.{}.name.v2': [],
  'payments.method.{}.description': [],
};
