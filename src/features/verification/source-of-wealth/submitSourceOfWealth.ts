import { getCustomerDealer } from '@/store/customer/customer';
import { getIsSentForActivation, sendForActivation } from '../documents/sendOnce';
import { useGetCanSubmitSOW, useGetSOWSections, useSubmitSOW } from '../sourceOfWealth';

export function getDealer() {
  const dealer = getCustomerDealer();
  if (!dealer) throw new Error('Dealer is not defined');
  return dealer;
}

export const getIsSourceOfWealthSubmitted = (): boolean => getIsSentForActivation('sow');

export async function submitSourceOfWealth(): Promise<void> {
  const submit = () => useSubmitSOW.execute({ query: { dealer: getDealer() } });
  await sendForActivation('sow', submit);
  // The service may want others next time.
  useGetSOWSections.invalidate(() => true);
}

/** Says whether it was submitted: only when the service needs nothing more. */
export async function maybeSubmitSourceOfWealth(): Promise<boolean> {
  if (getIsSourceOfWealthSubmitted()) return true;
  const canSubmit = await useGetCanSubmitSOW.execute({}, { staleAfterMs: 0 });
  if (!canSubmit.ok) throw canSubmit.error;
  if (canSubmit.data) await submitSourceOfWealth();
  return canSubmit.data;
}
