import { notBuiltScreen } from '@/core/layout/notBuiltScreen';

export type PriceAlertScreenParams = { mode: 'create'; ticker: string; sourceUI: string } | { mode: 'edit'; id: string };

export const priceAlertScreen = notBuiltScreen<PriceAlertScreenParams>('priceAlert');
