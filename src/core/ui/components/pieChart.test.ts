import Color from 'color';
import { getPadAngle } from './PieChart';
import { getPieChartColor } from './pieChartColors';

test('slices past the eleventh have the same colours, a little darker or lighter', () => {
  const value = (index: number) => Color(getPieChartColor('light', index)).hsv().value();
  expect([getPieChartColor('light', 10), getPieChartColor('light', 55)]).toEqual(['#0776b5', '#29aaf5']);
  expect([value(11), value(22), value(44)].map((brightness) => Math.round(brightness - value(0)))).toEqual([-1, 0, 2]);
});

test.each([
  [8, 360, 2, 2],
  [30, 360, 2, 1.5],
  [3, 180, 20, 20],
])('%i slices over %i degrees with gaps of up to %i have gaps of %i', (slices, endAngle, maxSlicePaddingAngle, expected) => {
  expect(getPadAngle({ slices, startAngle: 0, endAngle, maxSlicePaddingAngle })).toBe(expected);
});
