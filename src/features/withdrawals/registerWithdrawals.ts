import type { Feature } from '@/core/centralStore/feature';
import './sippFundsAccessRestrictedScreen';

export const withdrawals: Feature = {};
