import { awaitBriefly, delay } from './time';

test.each([
  ['comes soon', 2000, undefined, 'here'],
  ['is late', 4000, undefined, undefined],
  ['is as slow as what is needed', 9000, 8000, 'here'],
  ['is late also then', 12_000, 8000, undefined],
])('what %s', async (_name, workMs, neededMs, expected) => {
  jest.useFakeTimers();
  const work = delay(workMs).then(() => 'here');
  const result = awaitBriefly(work, neededMs === undefined ? undefined : delay(neededMs));
  await jest.advanceTimersByTimeAsync(11_500);
  expect(await Promise.race([result, Promise.resolve('nobody knows')])).toBe(expected);
  jest.useRealTimers();
});
