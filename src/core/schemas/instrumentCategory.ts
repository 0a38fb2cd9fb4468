import { z } from 'zod';

export const InstrumentCategorySchema = z.enum(['EQUITY', 'CFD', 'CRYPTO']);
export type InstrumentCategory = z.infer<typeof InstrumentCategorySchema>;
