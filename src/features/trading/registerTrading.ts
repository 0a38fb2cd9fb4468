import type { Feature } from '@/core/centralStore/feature';
import { notBuilt } from '@/core/util/notBuilt';

export const trading: Feature = {
  start() {
    notBuilt('following the setting for prices outside market hours: instruments, an open ticket and the value chart depend on it');
  },
};
