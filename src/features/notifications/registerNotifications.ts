import type { Feature } from '@/core/centralStore/feature';
import { notificationsSlice } from './notificationsSlice';

export const notifications: Feature = { accountSlices: [notificationsSlice] };
