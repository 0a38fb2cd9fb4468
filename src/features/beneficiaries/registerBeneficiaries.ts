import type { Feature } from '@/core/centralStore/feature';
import './beneficiaryFlyouts';
import './beneficiaryScreens';

export const beneficiaries: Feature = {};
