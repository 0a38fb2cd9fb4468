import type { Feature } from '@/core/centralStore/feature';
import './choosePieTypeToCreateScreen';
import './createCustomPieScreen';
import './createPieScreens';
import './startInvestingWithPiesScreen';

export const pieCreation: Feature = {};
