import type { Feature } from '@/core/centralStore/feature';
import { type IdentityCheckOutcome, setIdentityCheckStandIn } from '@/platform/identityCheck';
import { setCustomerHooks } from '@/store/customer/customerHooks';
import { identityCheckStandInScreen } from './identityCheckScreens';
import { getIsIdentityVerificationFlowSuspended } from './identityVerificationSuspension';

export const verification: Feature = {
  start() {
    setCustomerHooks({ getIsIdentityVerificationSuspended: getIsIdentityVerificationFlowSuspended });
    setIdentityCheckStandIn(async (check) => {
      let outcome: IdentityCheckOutcome = 'left';
      await identityCheckStandInScreen.openAndWait({ check, onResult: (chosen) => (outcome = chosen) }, { strategy: 'modal' });
      return outcome;
    });
  },
};
