import type { Feature } from '@/core/centralStore/feature';
import './moreScreen';
import './settingsScreen';

export const settings: Feature = {};
