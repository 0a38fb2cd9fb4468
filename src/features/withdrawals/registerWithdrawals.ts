import type { Feature } from '@/core/centralStore/feature';

export const withdrawals: Feature = {};
