import { z } from 'zod';
import type { Feature } from '@/core/centralStore/feature';
import { lazy } from '@/core/layout/lazy';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { registerInstrumentSection } from '@/features/instruments/instrumentSections';
import './choosePieTypeToCreateScreen';
import './copySocialPieScreens';
import './createCustomPieScreen';
import './createPieScreens';
import './pieIdentityScreens';
import './pieImportExportScreens';
import './startInvestingWithPiesScreen';
import { openCreateAndNavigateToPie } from './openCreatePieFlow';
import './updatePieSlicesScreen';

export const pieCreation: Feature = {
  start() {
    registerServiceTarget({
      name: 'createPie',
      params: z.object({ sourceUI: z.string().optional() }),
      async open(params, { sourceUI = params.sourceUI }) {
        // Not waited for: the first screen is long there when the pie is.
        void openCreateAndNavigateToPie({ mode: 'choose-pie-type', initialTab: 'institutional', sourceUI });
      },
    });
    registerInstrumentSection(
      'suggestedPies',
      lazy(() => import('./instrument/SuggestedPiesForInstrument').then((module) => module.SuggestedPiesForInstrument)),
    );
  },
};
