import type { Feature } from '@/core/centralStore/feature';
import './moreScreen';

export const settings: Feature = {};
