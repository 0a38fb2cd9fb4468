import type { Feature } from '@/core/centralStore/feature';
import { lazy } from '@/core/layout/lazy';
import { registerInstrumentSection } from '@/features/instruments/instrumentSections';
import './choosePieTypeToCreateScreen';
import './copySocialPieScreens';
import './createCustomPieScreen';
import './createPieScreens';
import './pieIdentityScreens';
import './pieImportExportScreens';
import './startInvestingWithPiesScreen';
import './updatePieSlicesScreen';

export const pieCreation: Feature = {
  start() {
    registerInstrumentSection(
      'suggestedPies',
      lazy(() => import('./instrument/SuggestedPiesForInstrument').then((module) => module.SuggestedPiesForInstrument)),
    );
  },
};
