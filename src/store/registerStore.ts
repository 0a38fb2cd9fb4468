import type { Feature } from '@/core/centralStore/feature';
import { appSlice } from './customer/appSlice';
import { customerEmailVerificationSlice } from './customer/customerEmailVerificationSlice';
import { permissionsSlice } from './customer/permissionsSlice';
import { heavyLoaderSlice, startAnnouncingHeavyLoader } from './session/heavyLoader';

/** What the way in needs. All else that the customer has stands in `registerAccount.ts`. */
export const store: Feature = {
  customerSlices: [customerEmailVerificationSlice],
  slices: [appSlice, heavyLoaderSlice, permissionsSlice],
  start: startAnnouncingHeavyLoader,
};
