import { z } from 'zod';

export const TradingDirectionSchema = z.enum(['sell', 'buy']);
export type TradingDirection = z.infer<typeof TradingDirectionSchema>;
