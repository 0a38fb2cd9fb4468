import { z } from 'zod';
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { Feature } from '@/core/centralStore/feature';
import { lazy } from '@/core/layout/lazy';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { registerInstrumentSections } from '@/features/instruments/instrumentSections';
import { setPieOrigin } from '@/features/pies/pieOrigin';
import { piesSlice } from '@/features/pies/piesSlice';
import { registerIntent } from '@/store/intents/intentKinds';
import { onLogOut } from '@/store/session/logOut';
import { onAfterLogIn } from '@/store/session/sessionSteps';
import './choose-pie-type/choosePieTypeToCreateScreen';
import './copy-social/copySocialPieScreens';
import './choose-pie-type/createCustomPieScreen';
import './new-pie/createPieScreens';
import './pieIdentityScreens';
import './pieImportExportScreens';
import './start-investing/startInvestingWithPiesScreen';
import { openCreateAndNavigateToPie } from './openCreatePieFlow';
import './updatePieSlicesScreen';

export const pieCreation: Feature = {
  workflows: [
    createWorkflow({
      on: piesSlice.actions.updateCopiedPie,
      policy: 'every',
      load: async () => (await import('./linked/updateCopiedPie')).onUpdateCopiedPie,
    }),
  ],
  start() {
    registerIntent('new-pie', () => import('./new-pie/newPies'));
    setPieOrigin(lazy(() => import('./linked/PieOrigin').then((module) => module.PieOrigin)));
    onAfterLogIn(async () => {
      const { setChooseHowToInvest } = await import('@/store/onboarding/accountProgressSteps');
      setChooseHowToInvest(() => openCreateAndNavigateToPie({ mode: 'start-investing-with-pies', sourceUI: 'onboarding' }));
    });
    // What one customer was told, the next one on this device wasn't.
    onLogOut(() => appLocalStorage.resetToDefault('hasSeenReadyMadePiesDisclaimer_v2'));
    registerServiceTarget({
      name: 'createPie',
      params: z.object({ sourceUI: z.string().optional() }),
      async open(params, context) {
        // Not waited for: the first screen is long there when the pie is.
        void openCreateAndNavigateToPie({
          mode: 'choose-pie-type',
          initialTab: 'institutional',
          sourceUI: params.sourceUI ?? context.sourceUI,
        });
      },
    });
    registerInstrumentSections({
      suggestedPies: lazy(() => import('./related-pies/SuggestedPiesForInstrument').then((module) => module.SuggestedPiesForInstrument)),
    });
  },
};
