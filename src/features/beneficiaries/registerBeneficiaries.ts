import type { Feature } from '@/core/centralStore/feature';
import './dashboard/beneficiaryFlyouts';
import './dashboard/beneficiaryScreens';

export const beneficiaries: Feature = {};
