import { z } from 'zod';
import { safeStringUnion } from './tolerant';

export const SubSystemSchema = z.enum(['DEMO', 'LIVE']);
export type SubSystem = z.infer<typeof SubSystemSchema>;

/** The legal entity that serves the customer. */
export const DealerSchema = z.enum(['KORA', 'KORAUK', 'ZELVCY', 'ZELVAU', 'ZELVDE']);
export type Dealer = z.infer<typeof DealerSchema>;

export const TradingTypeSchema = safeStringUnion(['EQUITY', 'CFD', 'ISA', 'CASH_ISA', 'SIPP', 'CRYPTO']);
export type TradingType = z.infer<typeof TradingTypeSchema>;
