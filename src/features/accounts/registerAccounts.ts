import type { Feature } from '@/core/centralStore/feature';

export const accounts: Feature = {};
