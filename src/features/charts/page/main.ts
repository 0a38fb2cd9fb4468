import type { ChartPageCalls, ChartPageEvent } from '../chartProtocol';
import { createAdvancedChart } from './advancedChart';
import { createIntervalChart } from './intervalChart';
import { createPriceChart } from './priceChart';

declare const tellApp: (event: ChartPageEvent) => void;

const root = document.getElementById('chart') as HTMLElement;

addEventListener('error', ({ message, filename, lineno }) => tellApp({ type: 'error', data: { message, filename, lineno } }));

const calls: Partial<{ [Name in keyof ChartPageCalls]: (argument: ChartPageCalls[Name]) => void }> = {
  ...createPriceChart(root, tellApp),
  ...createIntervalChart(root, tellApp),
  ...createAdvancedChart(root, tellApp),
};
Object.assign(window, calls);
// They are there by the time that the app has answered.
void document.fonts.load('12px ZelvioSans');
// A frame that isn't on display has no size, and the library fails to draw without one. It may have its height before its width.
const sizes = new ResizeObserver(start);
function start(): void {
  if (root.clientWidth === 0 || root.clientHeight === 0) return sizes.observe(root);
  sizes.disconnect();
  tellApp({ type: 'loaded' });
}
start();
