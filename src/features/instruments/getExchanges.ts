import { createEndpoint } from '@/core/api/createEndpoint';
import { dispatch } from '@/core/centralStore/centralStore';
import { ExchangesResponseSchema } from '@/core/schemas/exchanges';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { repeatUntilDone } from '@/core/util/keepTrying';
import { exchangesSlice } from './exchangesSlice';
import { workingSchedulesWsClient } from './workingSchedules';

export const getExchangesEndpoint = createEndpoint({
  access: 'read',
  route: { name: 'getExchanges', method: 'GET', path: '/instrumentarium/v1/exchanges', response: ExchangesResponseSchema },
  options: { isForEverybody: true },
});

const { setExchanges, updateExchangeWorkingSchedule } = exchangesSlice.actions;

let latestRun = 0;

/**
 * Fills the store with what the device remembers, then with what the service answers. Every market counts as closed until then, and
 * nobody else asks: after a failure it goes on by itself.
 */
export async function getExchanges(): Promise<void> {
  const run = ++latestRun;
  const stored = appLocalStorage.get('exchangesResponse');
  if (stored) dispatch(setExchanges(stored));
  if (!(await fetchExchanges())) void repeatUntilDone(async () => run !== latestRun || fetchExchanges());
}

async function fetchExchanges(): Promise<boolean> {
  const result = await getExchangesEndpoint.execute({});
  if (!result.ok) return false;
  dispatch(setExchanges(result.data));
  void appLocalStorage.set('exchangesResponse', result.data);
  return true;
}

/** Called once at start-up. */
export function startFollowingWorkingSchedules(): void {
  workingSchedulesWsClient.subscribe(['working-schedule', 'working-schedule-sync'], ({ payload }) => {
    dispatch(updateExchangeWorkingSchedule([payload].flat()));
  });
}
