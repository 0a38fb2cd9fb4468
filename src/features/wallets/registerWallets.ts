import { dispatch } from '@/core/centralStore/centralStore';
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { Feature } from '@/core/centralStore/feature';
import { subscribeToPortfolioUpdates } from '@/core/socket/portfolioRooms';
import { walletsArch } from './wallets';
import { useGetWalletsEndpoint } from './walletsEndpoint';
import { walletsSlice } from './walletsSlice';

const { createNotReadyToTradeWallets, fetchWallets, seedWallets, setWallets } = walletsSlice.actions;
const seeding = () => import('./seedWallets');

export const wallets: Feature = {
  accountSlices: [walletsSlice],
  workflows: [
    createWorkflow({ on: fetchWallets, policy: 'latest', load: async () => (await seeding()).onFetchWallets }),
    createWorkflow({ on: seedWallets, policy: 'latest', load: async () => (await seeding()).onSeedWallets }),
    createWorkflow({
      on: createNotReadyToTradeWallets,
      policy: 'latest',
      load: async () => (await seeding()).onCreateNotReadyToTradeWallets,
    }),
  ],
  start() {
    useGetWalletsEndpoint.onDataUpdated((received, { query: { currencyCodes } }) => {
      dispatch(setWallets(received));
      // Money has moved between these.
      if (currencyCodes) walletsArch.emit('sortCurrencyWallets', {});
    });
    subscribeToPortfolioUpdates((update) => update.wallets && dispatch(setWallets(update.wallets)));
  },
};
