import { notBuilt } from '@/core/util/notBuilt';

/** Lets the customer confirm what is sensitive by fingerprint, face or password. */
export const LocalAuthentication = {
  init: (_owner: { customerId: number; deviceId: string }): Promise<void> =>
    notBuilt('confirming sensitive actions on the device', Promise.resolve()),
  reset: (): void => notBuilt('confirming sensitive actions on the device'),
};
