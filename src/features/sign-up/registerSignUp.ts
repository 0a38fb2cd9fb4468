import type { Feature } from '@/core/centralStore/feature';

export const signUp: Feature = {};
