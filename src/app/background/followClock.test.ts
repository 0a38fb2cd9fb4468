import { useGetServerTimestamp } from '@/core/api/useGetServerTimestamp';
import { ServerTime } from '@/core/util/serverTime';
import { Time, delay } from '@/core/util/time';
import { startFollowingClock } from './followClock';

afterEach(() => jest.useRealTimers());

test("the service's time stays right when somebody sets the device's clock, once the service can be asked", async () => {
  const start = Date.UTC(2026, 11, 25);
  jest.useFakeTimers({ now: start });
  const since = performance.now();
  const getTime = () => start + performance.now() - since;
  const error = { type: 'unknown' as const, statusCode: 500, info: {}, endpointId: '', handle() {} };
  const ask = jest.spyOn(useGetServerTimestamp.endpoint, 'executeParsed').mockImplementation(async () => ({ ok: true, data: getTime() }));
  const getError = () => Math.abs(ServerTime.now() - getTime());

  startFollowingClock();
  await jest.advanceTimersByTimeAsync(Time.MINUTE);
  expect(ask).toHaveBeenCalledTimes(1);
  ask.mockResolvedValueOnce({ ok: false, error });
  jest.setSystemTime(Date.now() - 2 * Time.HOUR);
  await jest.advanceTimersByTimeAsync(Time.MINUTE);
  expect([ask.mock.calls.length, getError() < Time.SECOND]).toEqual([3, true]);

  // It is set once more while a slow answer is on its way.
  ask.mockImplementationOnce(async (_payload, options) => {
    await delay(15 * Time.SECOND);
    return options?.signal?.aborted ? { ok: false, error } : { ok: true, data: getTime() };
  });
  jest.setSystemTime(Date.now() + 3 * Time.HOUR);
  await jest.advanceTimersByTimeAsync(15 * Time.SECOND);
  jest.setSystemTime(Date.now() - 2 * Time.HOUR);
  await jest.advanceTimersByTimeAsync(15 * Time.SECOND);
  expect([ask.mock.calls.length, getError() < Time.SECOND]).toEqual([4, true]);
});
