import { z } from 'zod';
import type { Feature } from '@/core/centralStore/feature';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { onAfterLogIn } from '@/store/session/sessionSteps';
import './cfdHistoryScreens';
import './cryptoHistoryScreens';
import './equityHistoryScreens';
import './pieHistoryScreens';
import { historyExportFinishedScreen } from './historyExportScreens';

export const history: Feature = {
  start() {
    let isFollowing = false;
    onAfterLogIn(async () => {
      const { followExports } = await import('./export/exportedReports');
      if (!isFollowing) followExports();
      isFollowing = true;
    });
    registerServiceTarget({
      name: historyExportFinishedScreen.id,
      params: z.object({ url: z.string().regex(/^https?:/), format: z.string() }),
      open: (params) => historyExportFinishedScreen.open(params, { strategy: 'modal' }),
    });
  },
};
