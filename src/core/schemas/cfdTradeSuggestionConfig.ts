import { z } from 'zod';

/** A chip of the CFD ticket that suggests an amount. */
export const CfdTradeSuggestionConfigSchema = z.object({
  enabled: z.boolean(),
  /** Of the chip's text. */
  key: z.string(),
  /** The share of the funds that it applies, up to 1. */
  percentage: z.number(),
});
export type CfdTradeSuggestionConfig = z.infer<typeof CfdTradeSuggestionConfigSchema>;

/** Leaves some funds free, since a position opened with all of them is soon closed for want of margin. */
export const CfdTradeOpenMaxSuggestionDefaultConfig: CfdTradeSuggestionConfig = {
  enabled: true,
  key: 'cfd-trade.max-suggestion',
  percentage: 0.9,
};
