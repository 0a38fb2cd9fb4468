import { createEndpoint } from '@/core/api/createEndpoint';
import { dispatch } from '@/core/centralStore/centralStore';
import { ExchangesResponseSchema } from '@/core/schemas/exchanges';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { exchangesSlice } from './exchangesSlice';
import { workingSchedulesWsClient } from './workingSchedules';

export const getExchangesEndpoint = createEndpoint({
  access: 'read',
  route: {
    name: 'getExchanges',
    method: 'GET',
    path: '/instrumentarium/v1/exchanges',
    payload: {},
    response: ExchangesResponseSchema,
  },
  options: { isForEverybody: true },
});

const { setExchanges, updateExchangeWorkingSchedule } = exchangesSlice.actions;

/** Fills the store with what the device remembers, then with what the service answers. */
export async function getExchanges(): Promise<void> {
  const stored = appLocalStorage.get('exchangesResponse');
  if (stored) dispatch(setExchanges(stored));
  const result = await getExchangesEndpoint.execute({});
  // The last ones hold.
  if (!result.ok) return;
  dispatch(setExchanges(result.data));
  void appLocalStorage.set('exchangesResponse', result.data);
}

/** Called once at start-up. */
export function startFollowingWorkingSchedules(): void {
  workingSchedulesWsClient.subscribe(['working-schedule', 'working-schedule-sync'], ({ payload }) => {
    dispatch(updateExchangeWorkingSchedule([payload].flat()));
  });
}
