import type { Feature } from '@/core/centralStore/feature';

export const deposits: Feature = {};
