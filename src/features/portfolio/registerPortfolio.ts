import type { Feature } from '@/core/centralStore/feature';
import './portfolioReorderSectionsScreen';
import './portfolioScreens';

export const portfolio: Feature = {};
