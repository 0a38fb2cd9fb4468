import type { Feature } from '@/core/centralStore/feature';

export const charts: Feature = {};
