import { dispatch } from '@/core/centralStore/centralStore';
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { Feature } from '@/core/centralStore/feature';
import { extendedMarketHoursSlice } from '@/features/instruments/extendedMarketHoursSlice';
import { equityTradeSlice } from './equityTradeSlice';
import { onExtendedMarketHoursPricesEnabledChanged, startFollowingExtendedHoursPrices } from './extendedHoursPrices';
import { orderSlice } from './orderMachine';

export const trading: Feature = {
  accountSlices: [equityTradeSlice, orderSlice],
  workflows: [
    createWorkflow({
      on: extendedMarketHoursSlice.actions.setIsTradingEnabled,
      policy: 'first-only',
      load: async () => (await import('./extendedHoursConsent')).onSetIsTradingEnabled,
    }),
  ],
  start() {
    startFollowingExtendedHoursPrices();
    onExtendedMarketHoursPricesEnabledChanged(() => dispatch(extendedMarketHoursSlice.actions.onExtendedMarketHoursPricesEnabledChange()));
  },
};
