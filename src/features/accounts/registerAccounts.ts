import type { Feature } from '@/core/centralStore/feature';
import './tradingTypeIntroFlyout';

export const accounts: Feature = {};
