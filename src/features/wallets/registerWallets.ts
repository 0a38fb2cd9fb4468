import { dispatch } from '@/core/centralStore/centralStore';
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { Feature } from '@/core/centralStore/feature';
import { subscribeToPortfolioUpdates } from '@/core/socket/portfolioRooms';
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
    subscribeToPortfolioUpdates((update) => update.wallets && dispatch(setWallets(update.wallets)));
  },
};
