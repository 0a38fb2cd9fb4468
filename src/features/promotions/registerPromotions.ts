import type { Feature } from '@/core/centralStore/feature';

export const promotions: Feature = {};
