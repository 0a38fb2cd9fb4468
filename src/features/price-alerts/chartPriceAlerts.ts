import { notBuilt } from '@/core/util/notBuilt';

type Direction = 'buy' | 'sell' | null;

export const createPriceAlertFromChart = (_alert: { ticker: string; targetPrice: number | null; direction: Direction }): void =>
  notBuilt('creating a price alert');
export const editPriceAlertFromChart = (_id: string): void => notBuilt('editing a price alert');
export const cancelPriceAlertFromChart = (_id: string): void => notBuilt('removing a price alert');
export const changePriceAlertTargetPriceFromChart = (_id: string, _targetPrice: number): void => notBuilt('moving a price alert');
