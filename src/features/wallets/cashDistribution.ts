import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { oldAfterMovedMoney } from '@/store/account/movedMoney';

/** The money-market funds and banks that hold a customer's cash. */
export const CashDistributionSchema = z.array(
  z.object({
    id: z.string(),
    instrumentId: z.string().optional(),
    type: z.enum(['QMMF', 'BANK']),
    description: z.string().optional(),
    /** In the currency that was asked for. */
    amount: z.number(),
    /** 62.5 is 62.5 %. */
    percentage: z.number(),
  }),
);
export type CashDistributionItem = z.infer<typeof CashDistributionSchema>[number];

export const useGetCashDistributionBreakdown = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCashDistributionBreakdown',
      method: 'GET',
      path: '/rest/cash-distribution/v1/breakdown',
      payload: { query: { currency: z.string() } },
      response: CashDistributionSchema,
    },
  },
});
oldAfterMovedMoney(useGetCashDistributionBreakdown);

const ConsentableFundsSchema = z.array(
  z.object({
    id: z.string(),
    instrumentId: z.string(),
    description: z.string(),
    /** Of its key information document. */
    kidUrl: z.string().nullable(),
  }),
);
export type ConsentableFund = z.infer<typeof ConsentableFundsSchema>[number];

/** The money-market funds that a customer may consent to. */
export const useGetQmmfList = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getQmmfList',
      method: 'GET',
      path: '/rest/qmmf-distributor/v1/instruments/consentable',
      response: ConsentableFundsSchema,
    },
  },
  options: { staleAfterMs: 'never' },
});
