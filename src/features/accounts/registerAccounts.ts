import { z } from 'zod';
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { Feature } from '@/core/centralStore/feature';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { registerFlow } from '@/features/flows/flowDefinitions';
import { customerStateArch, getAccountTradingType } from '@/store/customer/customer';
import { customerActions } from '@/store/customer/customerActions';
import { setCustomerCallbacks } from '@/store/customer/customerCallbacks';
import { useGetEligibleTradingTypesEndpoint } from '@/store/customer/eligibleTradingTypes';
import { onAfterLogIn } from '@/store/session/sessionSteps';
import { explainRefusedClosing } from './closeAccountScreen';
import { proUpgradeSteps } from './pro-upgrade/proUpgradeSteps';
import { proAccountStatusSlice } from './proAccountStatus';
import { resetAccountScreen } from './resetAccountScreen';
import { tradingTypeIntroFlyout } from './tradingTypeIntroFlyout';

const proAccount = () => import('./pro-upgrade/proAccount');

export const accounts: Feature = {
  accountSlices: [proAccountStatusSlice],
  workflows: [
    createWorkflow({
      on: customerActions.openProAccountUpgrade,
      policy: 'latest-other',
      load: async () => (await proAccount()).openProAccountUpgradeFlow,
    }),
    createWorkflow({
      on: proAccountStatusSlice.actions.deleteEvidenceForCriterionType,
      policy: 'latest-per-id',
      getId: ({ payload }) => payload,
      load: async () => (await proAccount()).deleteEvidence,
    }),
  ],
  start() {
    setCustomerCallbacks({ explainRefusedClosing, openTradingTypeIntro: (params) => void tradingTypeIntroFlyout.open(params) });
    registerServiceTarget({ name: resetAccountScreen.id, params: z.object({}), open: () => resetAccountScreen.open() });
    // Shown at once where an account is introduced.
    useGetEligibleTradingTypesEndpoint.onDataUpdated(() => {
      void import('./tradingTypeTags').then(({ prefetchTradingTypesTags }) => prefetchTradingTypesTags()).catch(() => {});
    });
    registerFlow({
      ...proUpgradeSteps.definition,
      async load() {
        const { ProUpgradeFlowBehaviour, proUpgradeStepBehaviours } = await import('./pro-upgrade/proUpgradeFlow');
        return { behaviour: ProUpgradeFlowBehaviour, steps: proUpgradeStepBehaviours };
      },
    });
    // Until then it has the defaults.
    customerStateArch.on('becomeReadyToTrade', async () => {
      if (getAccountTradingType() === 'CFD') (await import('@/features/trading/cfdAccountInfo')).useGetCfdAccountInfo.invalidate({});
    });
    onAfterLogIn(async () => {
      if (getAccountTradingType() !== 'CFD') return;
      const { maybeFetchAndSetCfdAccountInfo } = await import('@/features/trading/cfdAccountInfo');
      await maybeFetchAndSetCfdAccountInfo({ errorHandling: 'none', forceFetch: true });
    });
  },
};
