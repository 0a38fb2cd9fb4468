import type { Feature } from '@/core/centralStore/feature';
import { walletsSlice } from './walletsSlice';

export const wallets: Feature = { accountSlices: [walletsSlice] };
