import type { Feature } from '@/core/centralStore/feature';

export const notifications: Feature = {};
