import { notBuiltScreen } from '@/core/layout/notBuiltScreen';

/** How much the cards may spend. */
export const cardLimitsScreen = notBuiltScreen<{ sourceUI: string; activeTab?: string }>('cardLimits');
