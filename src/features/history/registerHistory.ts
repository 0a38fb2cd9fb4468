import { z } from 'zod';
import { isServiceUrl } from '@/core/api/apiConfiguration';
import type { Feature } from '@/core/centralStore/feature';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { continuePress } from '@/core/util/unansweredPresses';
import { paymentsWsClient } from '@/features/payments/paymentsWsClient';
import { getAccountTradingType } from '@/store/customer/customer';
import { onAfterLogIn } from '@/store/session/sessionSteps';
import { openCfdHistory } from './cfd/cfdHistoryScreens';
import { CfdHistoryTypesList } from './cfdHistorySchemas';
import './crypto/cryptoHistoryScreens';
import './equity/equityHistoryScreens';
import { historyExportFinishedScreen } from './export/historyExportScreens';
import { pieHistoryScreen } from './pieHistoryScreens';

export const history: Feature = {
  start() {
    let isFollowing = false;
    onAfterLogIn(async () => {
      const { followExports } = await import('./export/exportedReports');
      if (!isFollowing) followExports();
      isFollowing = true;
    });
    paymentsWsClient.subscribe('account-events', async ({ payload }) => {
      if (payload.type !== 'WithdrawRequestStatusChanged') return;
      // Its record says what has become of it.
      const [equity, crypto] = await Promise.all([import('./equityHistoryEndpoints'), import('./cryptoHistoryEndpoints')]);
      equity.useGetEquityHistoryForAccountAndType.readAgain();
      equity.useGetEquityHistoryRecordDetails.invalidate(() => true);
      crypto.useSearchCryptoHistory.readAgain();
      crypto.useGetCryptoHistoryRecordDetails.invalidate(() => true);
    });
    registerServiceTarget({
      name: 'history',
      params: z.object({}),
      open: async (_params, { sourceUI }) => (await continuePress(import('./openHistory'))).openHistory(sourceUI),
    });
    registerServiceTarget({
      name: 'cfdHistory',
      params: z.object({ historyType: z.enum(CfdHistoryTypesList).default('result') }),
      // An account of another kind has no such records.
      open: async ({ historyType }, { sourceUI }) =>
        getAccountTradingType() === 'CFD'
          ? openCfdHistory({ sourceUI, historyType, isShowingMigratedAccountData: false })
          : (await continuePress(import('./openHistory'))).openHistory(sourceUI),
    });
    registerServiceTarget({
      name: 'instrumentHistory',
      params: z.object({ ticker: z.string().min(1) }),
      async open(params) {
        const { waitForInstrumentNames } = await continuePress(import('@/features/instruments/fetchInstrumentsByTickers'));
        const { instrumentHistoryScreen } = await continuePress(import('./instrumentHistoryScreen'));
        // Its title is the name.
        await continuePress(waitForInstrumentNames([params.ticker]));
        return instrumentHistoryScreen.open(params);
      },
    });
    registerServiceTarget({
      name: pieHistoryScreen.id,
      params: z.object({ pieId: z.number() }),
      open: (params) => pieHistoryScreen.open(params),
    });
    registerServiceTarget({
      name: historyExportFinishedScreen.id,
      // The file is fetched and handed on, wherever it lies; only the service on one's own machine does without encryption.
      params: z.object({ url: z.string().refine((url) => /^https:/i.test(url) || isServiceUrl(url)), format: z.string() }),
      open: (params) => historyExportFinishedScreen.open(params, { strategy: 'modal' }),
    });
  },
};
