import type { Feature } from '@/core/centralStore/feature';
import './homeScreen';

export const home: Feature = {};
