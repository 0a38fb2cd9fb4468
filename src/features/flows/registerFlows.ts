import type { Feature } from '@/core/centralStore/feature';

export const flows: Feature = {};
