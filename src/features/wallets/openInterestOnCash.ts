import { notBuilt } from '@/core/util/notBuilt';

type Options = { sourceUI: string; targetCurrency?: string; loader: string };

export const openInterestOnCash = (_options: Options): Promise<void> => notBuilt('interest on cash', Promise.resolve());
