import type { Feature } from '@/core/centralStore/feature';

export const shareLending: Feature = {};
