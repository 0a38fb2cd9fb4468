import { createCustomerStore } from '@/core/util/stores';

/** Whether the customer has shown, since they logged in, that their details are their own to see. */
export const useMyAccountAccess = createCustomerStore<{ isGranted: boolean }>(() => ({ isGranted: false }));
