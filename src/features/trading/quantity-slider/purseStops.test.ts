import { getPurseStops } from './purseStops';

const write = (...request: Parameters<typeof getPurseStops>) => getPurseStops(...request)?.map(({ value }) => value);

test('the slider ends with all that there is, and has modest amounts for every purse', () => {
  expect(write(1, 12.34, 0)).toEqual([0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 12.34]);
  expect(write(0.02, 0.031, 2)).toEqual([0, 0.02, 0.03, 0.031]);
  const rich = write(1, 87_654.32, 0)!;
  expect([rich.at(-1), rich.filter((value) => value <= 100).length > rich.length / 4, rich.length < 120]).toEqual([87_654.32, true, true]);
  expect([write(1, 1, 0), write(1, 0.5, 0)]).toEqual([[0, 1], undefined]);
});
