import { z } from 'zod';
import { startTiming } from '@/core/util/elapsed';
import { ServerTime } from '@/core/util/serverTime';
import { createUseEndpoint } from './createUseEndpoint';

export const useGetServerTimestamp = createUseEndpoint({
  endpoint: {
    route: { name: 'getServerTimestamp', method: 'GET', path: '/rest/v1/timestamp', response: z.number() },
    options: { retryAttempts: 3, isForEverybody: true },
  },
  options: { staleAfterMs: 0 },
});

/** Sets `ServerTime` by the service's clock: at start and whenever the app returns. */
export async function adjustServerTime(): Promise<void> {
  const getElapsed = startTiming();
  const result = await useGetServerTimestamp.execute({});
  if (result.ok) ServerTime.adjust(result.data, getElapsed());
}
