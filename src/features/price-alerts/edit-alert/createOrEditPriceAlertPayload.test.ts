import type { PriceAlert } from '../priceAlertSchemas';
import { buildPriceAlertRequest } from './createOrEditPriceAlertPayload';
import { findLastAt } from './PriceAlertChart';
import { getRoundStep, stepPrice } from './priceSteps';

const base = { id: 'a', instrumentCode: 'ALDR_EQ', timeCreated: '', isRecurring: false, direction: 'sell', isSystem: false } as const;
const target: PriceAlert = { ...base, rule: 'target', targetPrice: 20 };
const change: PriceAlert = { ...base, rule: 'since_current', deviation: 0.05, refPrice: 18 };

type Case = {
  alert?: PriceAlert;
  targetPrice?: number;
  deviation?: number;
  direction?: 'buy' | 'sell';
  note?: string;
  keeps?: boolean;
  price?: number;
};

const build = ({ alert, targetPrice, deviation, keeps, direction = 'sell', note, price = 18.5 }: Case) =>
  buildPriceAlertRequest(
    {
      isRecurring: false,
      selectedTab: deviation === undefined ? 'price-target' : 'percent-change',
      'price-target': { rule: 'target', targetPrice },
      'percent-change': { rule: 'since_current', deviation, shouldKeepAlertCurrentRefPrice: keeps },
    },
    { ticker: 'ALDR_EQ', alert, direction, note, price },
  );

test.each<[string, Case, string | undefined]>([
  ['without an amount', {}, 'price-alert.problem.empty'],
  ['at the price of now', { targetPrice: 18.5 }, 'price-alert.problem.reached'],
  ['at another price', { targetPrice: 18.49 }, undefined],
  ['for a change of nothing', { deviation: 0 }, 'price-alert.problem.empty'],
  ['changed in nothing', { alert: target, targetPrice: 20, note: ' ' }, 'price-alert.problem.unchanged'],
  ['with a note', { alert: target, targetPrice: 20, note: 'Sell' }, undefined],
  ['for the other side', { alert: target, targetPrice: 20, direction: 'buy' }, undefined],
  ['that goes on measuring', { alert: change, deviation: 0.05, keeps: true }, 'price-alert.problem.unchanged'],
  ['that measures anew', { alert: change, deviation: 0.05, keeps: false }, undefined],
])('an alert %s: %j', (_name, entries, problem) => {
  expect(build(entries).problem).toBe(problem);
});

test.each<[Case, boolean]>([
  [{ alert: change, deviation: 0.1, keeps: true }, false],
  [{ alert: change, deviation: 0.1, keeps: false }, true],
  // What the other side cost when it was set nobody knows.
  [{ alert: change, deviation: 0.1, keeps: true, direction: 'buy' }, true],
  [{ alert: target, deviation: 0.1, keeps: true }, true],
  [{ alert: target, targetPrice: 21 }, false],
])('%j measures from the price of now: %s', (entries, isAnew) => {
  expect(build(entries).alterRefPrice).toBe(isAnew);
});

test.each([
  [64.56, 2, 0.5, [65, 64.5]],
  [7.345, 3, 0.05, [7.35, 7.3]],
  [812_450, 2, 5000, [815_000, 810_000]],
  [0.02, 2, 0.01, [0.03, 0.01]],
  [0.01, 2, 0.01, [0.02, 0.01]],
])('a price of %s goes in round steps, and stays one', (price, precision, step, steps) => {
  expect(getRoundStep(price / 100, precision)).toBe(step);
  expect(([1, -1] as const).map((way) => stepPrice(price, step, way, precision))).toEqual(steps);
});

test('tells when the price was last there', () => {
  const past = [10, 12, 11, 15].map((close, timestamp) => ({ close, timestamp }));
  expect(findLastAt(past, 12)).toEqual({ index: 2.25, timestamp: 3 });
  expect(findLastAt(past, 10.5)).toEqual({ index: 0.25, timestamp: 1 });
  expect(findLastAt(past, 16)).toBeUndefined();
  expect(findLastAt([...past, { close: 14, low: 10, high: 15, timestamp: 4 }], 10.5)).toEqual({ index: 4, timestamp: 4 });
});
