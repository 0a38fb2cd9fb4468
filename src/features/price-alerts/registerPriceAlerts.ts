import type { Feature } from '@/core/centralStore/feature';

export const priceAlerts: Feature = {};
