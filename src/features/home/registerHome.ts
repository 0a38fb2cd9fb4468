import type { Feature } from '@/core/centralStore/feature';
import './screens/homeScreen';

export const home: Feature = {};
