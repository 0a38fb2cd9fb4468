import type { Feature } from '@/core/centralStore/feature';

export const search: Feature = {};
