import { notBuilt } from '@/core/util/notBuilt';

type PieLink = { id?: string; tradingType?: string; navigation?: string; sourceUI: string };

/** Opens the customer's own pie in the real-money account of that type; "autoinvest" leads to its investment plan. */
export const openPieFromLink = (_link: PieLink): Promise<void> => notBuilt('pies', Promise.resolve());
