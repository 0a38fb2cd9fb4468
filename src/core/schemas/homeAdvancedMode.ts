import { z } from 'zod';

export const HomeAdvancedModeTableTabSchema = z.enum(['open-positions', 'pending-orders', 'pies', 'price-alerts']);
export type HomeAdvancedModeTableTab = z.infer<typeof HomeAdvancedModeTableTabSchema>;
