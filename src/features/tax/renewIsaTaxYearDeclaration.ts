import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { noteMovedMoney } from '@/store/account/movedMoney';
import { notificationsSlice } from '@/store/customer/notificationsSlice';
import { useGetIsaDelayedPaymentsAmount } from './isaDelayedPayments';

export const useRenewIsaTaxYearDeclaration = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'renewIsaTaxYearDeclaration', method: 'POST', path: '/rest/v2/customer/isa/renew' },
    options: { isIdempotent: true },
  },
  onDidExecute() {
    // What has waited is paid in.
    noteMovedMoney();
    useGetIsaDelayedPaymentsAmount.setData({}, { amount: null });
    for (const { id, localization } of getReduxState(notificationsSlice.selectors.getUnseenNotifications)) {
      if (localization?.key === 'isa-declaration-pending-deposit') dispatch(notificationsSlice.actions.markAsAcknowledged(id));
    }
  },
});
