import type { ChartPageCalls, ChartPageEvent } from '../chartProtocol';
import { createPriceChart } from './priceChart';

declare const tellApp: (event: ChartPageEvent) => void;

const root = document.getElementById('chart') as HTMLElement;

addEventListener('error', ({ message, filename, lineno }) => tellApp({ type: 'error', data: { message, filename, lineno } }));

const calls: Partial<{ [Name in keyof ChartPageCalls]: (argument: ChartPageCalls[Name]) => void }> = {
  ...createPriceChart(root, tellApp),
};
Object.assign(window, calls);
tellApp({ type: 'loaded' });
