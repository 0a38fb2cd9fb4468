import type { Feature } from '@/core/centralStore/feature';
import './screens/beneficiaryFlyouts';
import './screens/beneficiaryScreens';

export const beneficiaries: Feature = {};
