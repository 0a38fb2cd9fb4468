import { scaleFontSize } from './scaleFontSize';

test.each([
  [9, 60],
  [10, 54],
  [11, 48],
  [15, 42],
])('a text of %i characters has size %i', (length, size) => {
  expect(
    scaleFontSize(60, length, [
      [11, 0.8],
      [10, 0.9],
      [12, 0.7],
    ]),
  ).toBe(size);
});
