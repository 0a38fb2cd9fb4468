import type { Feature } from '@/core/centralStore/feature';

export const portfolio: Feature = {};
