import { z } from 'zod';
import type { Feature } from '@/core/centralStore/feature';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { setUseIsTransferred } from '@/features/search/transferredInstruments';
import { registerIntent } from '@/store/intents/intentKinds';
import { onLogOut } from '@/store/session/logOut';
import { onAfterLogIn } from '@/store/session/sessionSteps';
import './incomingPortfolioTransferInstrumentDetailsScreen';
import './incomingTransferScreens';
import './outgoing/outgoingTransferScreens';
import { useIsInstrumentInIncomingTransfer } from './incomingTransferFlow';
import { portfolioTransfersDashboardScreen } from './transferScreens';

export const portfolioTransfers: Feature = {
  start() {
    registerIntent('transfer', () => import('./incoming/sentTransfers'));
    setUseIsTransferred(useIsInstrumentInIncomingTransfer);
    registerServiceTarget({
      name: portfolioTransfersDashboardScreen.id,
      params: z.object({}),
      open: () => portfolioTransfersDashboardScreen.open(),
    });
    onLogOut(async () => (await import('./incoming/transferDraft')).forgetTransferDrafts());
    // It may show something, which the log-in doesn't wait for.
    onAfterLogIn(async () => {
      const { fetchPortfolioTransfers } = await import('./followTransfers');
      void fetchPortfolioTransfers();
    });
  },
};
