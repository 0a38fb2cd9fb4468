import { z } from 'zod';
import { EligibleTradingTypesSchema, SubSystemSchema, TradingTypeSchema } from './accountKinds';

export const TradingTypeConfigsBySubSystemSchema = z.partialRecord(SubSystemSchema, EligibleTradingTypesSchema);
export type TradingTypeConfigsBySubSystem = z.infer<typeof TradingTypeConfigsBySubSystemSchema>;

/** @public */
export const TradingTypesBySubSystemSchema = z.partialRecord(SubSystemSchema, z.array(TradingTypeSchema));
