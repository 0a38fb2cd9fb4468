import type { Feature } from '@/core/centralStore/feature';
import { piesSlice } from './piesSlice';

export const pies: Feature = {
  accountSlices: [piesSlice],
};
