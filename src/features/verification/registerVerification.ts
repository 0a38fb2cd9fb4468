import type { Feature } from '@/core/centralStore/feature';
import { setCustomerHooks } from '@/store/customer/customerHooks';
import { getIsIdentityVerificationFlowSuspended } from './identityVerificationSuspension';

export const verification: Feature = {
  start() {
    setCustomerHooks({ getIsIdentityVerificationSuspended: getIsIdentityVerificationFlowSuspended });
  },
};
