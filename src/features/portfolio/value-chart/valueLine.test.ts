/*
 * Checks the height a drawn line takes up in a 106 by 46 box, which leaves 40 between the insets.
 */
import { buildValueLine } from './valueLine';

const size = { width: 106, height: 46 };
/**
 * Reads the y values back from the path text, without its leading M.
 */
const drawnHeight = (values: readonly number[], leastRange?: number) => {
  const heights = buildValueLine(values, size, leastRange)!
    .path.slice(1)
    .split('L')
    .map((point) => Number(point.split(' ')[1]));
  return Math.max(...heights) - Math.min(...heights);
};

test('a day fills the height, unless it brought next to nothing', () => {
  expect([drawnHeight([100, 140]), drawnHeight([0, 0.02], 20), drawnHeight([5, 5])]).toEqual([40, 0, 0]);
});
