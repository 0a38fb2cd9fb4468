import { z } from 'zod';

export const MerchantCategorySchema = z
  .enum([
    'AIRLINES',
    'AUTOMOBILE',
    'AUTOMOBILE_RENTAL',
    'BUSINESS_SERVICES',
    'CASH',
    'CLOTHING_STORES',
    'CONTRACTED_SERVICES',
    'ENTERTAINMENT',
    'GOVERNMENT_SERVICES',
    'HOTELS',
    'MAIL_OR_TELEPHONE_ORDER',
    'MEMBERSHIPS',
    'MISCELLANEOUS',
    'PERSONAL_SERVICES',
    'RESTAURANTS',
    'RETAIL_STORES',
    'SERVICE_PROVIDERS',
    'TRANSPORT',
    'UTILITIES',
  ])
  .catch('MISCELLANEOUS');
export type MerchantCategory = z.infer<typeof MerchantCategorySchema>;
