import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import { getHighLowStaleTime } from './highLow';

afterEach(() => ServerTime.adjust(Date.now()));

test.each([-10, 0, 10])('with a phone’s clock that is %i minutes off, coins’ ranges hold until the service renews them', (minutes) => {
  jest.spyOn(Date, 'now').mockReturnValue(Date.UTC(2027, 0, 14, 10, 7 + minutes));
  const now = Date.UTC(2027, 0, 14, 10, 7);
  ServerTime.adjust(now);
  const holds = getHighLowStaleTime('CRYPTO', { fetchedAt: now, receivedAt: Date.now() }, now);
  expect(holds).toBeGreaterThan(8 * Time.MINUTE);
  expect(holds).toBeLessThan(8.5 * Time.MINUTE);
});
