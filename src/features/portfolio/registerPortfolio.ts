import type { Feature } from '@/core/centralStore/feature';
import './portfolioScreens';

export const portfolio: Feature = {};
