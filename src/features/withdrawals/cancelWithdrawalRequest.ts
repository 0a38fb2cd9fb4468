/*
 * Cancels a withdrawal request and keeps the cached list of requests in step with it. The wrapper
 * at the end reads the amount from that list, starts its watch, then sends the DELETE through the
 * endpoint above it. On success the endpoint's own hook marks the request and notes the moved
 * money.
 */
import { z } from 'zod';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { formatMoney } from '@/core/l10n/formatMoney';
import { translate } from '@/core/l10n/translate';
import { watchForLeaving } from '@/store/account/leftAccount';
import { noteMovedMoney } from '@/store/account/movedMoney';
import { FirstWithdrawalRequests, useGetWithdrawalRequests } from './withdrawalRequests';

export const useCancelWithdrawalRequest = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'cancelWithdrawalRequest',
      method: 'DELETE',
      path: '/rest/v3/withdraw/requests/:requestId',
      payload: { path: { requestId: z.string() } },
    },
  },
  // A failed read of the list, or a list without the request, counts as not done.
  async isDone({ path: { requestId } }) {
    const requests = await useGetWithdrawalRequests.endpoint.execute(FirstWithdrawalRequests);
    return requests.ok && requests.data.some(({ id, status }) => id === requestId && status === 'CANCELLED');
  },
  onDidExecute(_answer, { path: { requestId } }) {
    useGetWithdrawalRequests.updateEntity(requestId, (request) => void (request.status = 'CANCELLED'));
    noteMovedMoney();
  },
});

/** Answers whether it is cancelled; if not, the customer has been told. */
export async function cancelWithdrawalRequest(requestId: string): Promise<boolean> {
  const request = useGetWithdrawalRequests.getEntities({})?.find(({ id }) => id === requestId);
  const amount = request && formatMoney(request.quantity, request.currency);
  // The watch has to begin before the request is sent.
  const hasLeft = watchForLeaving(translate('UIControls.cancelWithdrawalRequest'), amount);
  const result = await useCancelWithdrawalRequest.execute({ path: { requestId } });
  // True from hasLeft ends it here with false, before the error is handled.
  if (result.ok || (await hasLeft(result))) return result.ok;
  // It may be cancelled all the same, or on its way by now.
  noteMovedMoney();
  result.error.handle();
  return false;
}
