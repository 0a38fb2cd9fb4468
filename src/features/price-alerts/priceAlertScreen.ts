import { notBuiltScreen } from '@/core/layout/notBuiltScreen';

export const priceAlertScreen = notBuiltScreen<{ mode: 'create'; ticker: string; sourceUI: string }>('priceAlert');
