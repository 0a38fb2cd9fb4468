import { z } from 'zod';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import { createUseEndpoint } from './createUseEndpoint';

export const useGetServerTimestamp = createUseEndpoint({
  endpoint: {
    route: { name: 'getServerTimestamp', method: 'GET', path: '/rest/v1/timestamp', payload: {}, response: z.number() },
    options: { retryAttempts: 3, isForEverybody: true },
  },
  options: { staleAfterMs: 0 },
});

/** Sets `ServerTime` by the service's clock: at start and whenever the app returns. */
export async function adjustServerTime(): Promise<void> {
  const startedAt = Date.now();
  const result = await useGetServerTimestamp.execute({});
  // What took longer was spent on earlier attempts.
  if (result.ok) ServerTime.adjust(result.data, Math.min(Date.now() - startedAt, Time.SECOND));
}
