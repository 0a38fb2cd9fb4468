import type { Feature } from '@/core/centralStore/feature';
import './choosePieTypeToCreateScreen';
import './createCustomPieScreen';
import './createPieScreens';
import './pieIdentityScreens';
import './pieImportExportScreens';
import './startInvestingWithPiesScreen';
import './updatePieSlicesScreen';

export const pieCreation: Feature = {};
