import { getPromosContainerLayout } from './promoLayout';

test.each([
  // count, width, height → promotions a row, their width and height
  [1, 375, 800, '0', undefined, undefined],
  [3, 375, 800, '0 1 2', undefined, undefined],
  [2, 700, 600, '01', 320, 360],
  [3, 700, 600, '01 2', 320, 155],
  [4, 700, 900, '01 23', 320, 360],
  [4, 1100, 900, '01 23', 450, 360],
  [4, 1400, 900, '0123', 325, 360],
  [5, 1400, 700, '012 34', 440, 155],
  [3, 1040, 500, '012', 320, 360],
  [3, 1039, 500, '01 2', 450, 155],
  [10, 2000, 2000, '0123 4567 89', 325, 360],
])('%d promotions in %d × %d: %s', (promosCount, availableWidth, availableHeight, rows, width, height) => {
  const layout = getPromosContainerLayout({ promosCount, availableWidth, availableHeight });
  expect(layout.rows.map((row) => row.join('')).join(' ')).toBe(rows);
  expect([layout.promoConfig.width, layout.promoConfig.height]).toEqual([width, height]);
});
