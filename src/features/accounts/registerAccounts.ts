import type { Feature } from '@/core/centralStore/feature';
import './cfdWarnings';
import './tradingTypeIntroFlyout';

export const accounts: Feature = {};
