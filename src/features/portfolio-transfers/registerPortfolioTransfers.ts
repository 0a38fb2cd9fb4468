import type { Feature } from '@/core/centralStore/feature';
import { onAfterLogIn } from '@/store/session/sessionSteps';
import './incomingPortfolioTransferInstrumentDetailsScreen';
import './incomingTransferScreens';
import './outgoingTransferScreens';
import './transferScreens';

export const portfolioTransfers: Feature = {
  start() {
    // It may show something, which the log-in doesn't wait for.
    onAfterLogIn(() => void import('./followTransfers').then(({ fetchPortfolioTransfers }) => fetchPortfolioTransfers()));
  },
};
