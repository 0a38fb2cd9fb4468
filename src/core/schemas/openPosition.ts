import { z } from 'zod';

/** One record for every kind of account; each fills what concerns it. The sign of `quantity` is the direction. */
export const OpenPositionSchema = z
  .object({
    /** The ticker. */
    code: z.string(),
    created: z.string().nullish(),
    positionId: z.string(),
    humanId: z.string(),
    ppl: z.number(),
    quantity: z.number(),
    value: z.number().nullish(),
    averagePrice: z.number(),

    // CFD. The prices and the distance belong to the orders that are attached to the position.
    pplAdjustment: z.number().nullish(),
    limitPrice: z.number().nullish(),
    stopPrice: z.number().nullish(),
    trailingStop: z.number().nullish(),
    trailingStopPrice: z.number().nullish(),
    margin: z.number().nullish(),
    fxFee: z.number().optional(),
    dividend: z.number().optional(),
    interest: z.number().optional(),

    // Invest. "manual" is what was bought by hand, outside of pies.
    manualValue: z.number().nullish(),
    fxPpl: z.number().nullish(),
    manualPpl: z.number().nullish(),
    investment: z.number().nullish(),
    manualInvestment: z.number().nullish(),
    /** Held through pies. */
    autoInvestQuantity: z.number().nullish(),
    /** In the account's currency. */
    averagePriceConverted: z.number().nullish(),
    /** Crypto too. */
    sellableQuantity: z.number().optional(),
    manualOpenTime: z.string().nullish(),
  })
  .transform((position) => ({ ...position, category: 'open-position' as const }));
export type OpenPosition = z.output<typeof OpenPositionSchema>;
