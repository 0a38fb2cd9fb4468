import type { Feature } from '@/core/centralStore/feature';

export const watchlists: Feature = {};
