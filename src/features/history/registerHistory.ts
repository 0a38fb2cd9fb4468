import type { Feature } from '@/core/centralStore/feature';

export const history: Feature = {};
