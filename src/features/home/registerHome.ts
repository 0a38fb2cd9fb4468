/*
 * Importing this registers home's screens and components as a side effect; the feature object
 * itself is empty.
 */
import type { Feature } from '@/core/centralStore/feature';
import './layout/homeScreen';

export const home: Feature = {};
