import type { CloseOnlyResponse } from '@/core/schemas/closeOnly';
import { getSessionStamp, isCurrentCustomer } from '@/core/util/session';
import { getCustomerDealer } from '@/store/customer/customer';
import { waitForCloseOnlyConfirmation } from './financial-details/waitForCloseOnlyConfirmation';
import { type UpdateFinancialDetailsBody, useUpdateFinancialDetailsMutation } from './financialDetails';

/** Saves answers, and asks for each restriction that the customer has to accept for them. Gives nothing unless they have been saved. */
export async function updateFinancialDetails(body: UpdateFinancialDetailsBody): Promise<CloseOnlyResponse | undefined> {
  const dealer = getCustomerDealer();
  if (!dealer) return undefined;
  const stamp = getSessionStamp();
  const result = await useUpdateFinancialDetailsMutation.execute({ body, query: { dealer } });
  // What follows is asked of whoever sent them.
  if (!isCurrentCustomer(stamp)) return undefined;
  if (result.ok) return result.data;
  const { error } = result;
  if (error.type === 'CloseOnlyAcknowledgementRequired') {
    const { closeOnlyReason } = error.info.context;
    if (await waitForCloseOnlyConfirmation(closeOnlyReason)) {
      const acknowledgedCloseOnlyReasons = [...(body.acknowledgedCloseOnlyReasons ?? []), closeOnlyReason];
      return updateFinancialDetails({ ...body, acknowledgedCloseOnlyReasons });
    }
  }
  error.handle();
  return undefined;
}
