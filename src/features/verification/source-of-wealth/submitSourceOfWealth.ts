import { getCustomerDealer } from '@/store/customer/customer';
import { sendForActivation } from '../sendOnce';
import { useGetCanSubmitSOW, useGetSOWSections, useSubmitSOW } from '../sourceOfWealth';

export function getDealer() {
  const dealer = getCustomerDealer();
  if (!dealer) throw new Error('Dealer is not defined');
  return dealer;
}

export async function submitSourceOfWealth(): Promise<void> {
  const submit = () => useSubmitSOW.execute({ query: { dealer: getDealer() } });
  await sendForActivation('source-of-wealth', submit, ({ sow }) => sow?.status === 'PROVIDED' || sow?.status === 'VERIFIED');
  // The service may want others next time.
  useGetSOWSections.invalidate(() => true);
}

/** Says whether it was submitted: only when the service needs nothing more. */
export async function maybeSubmitSourceOfWealth(): Promise<boolean> {
  const canSubmit = await useGetCanSubmitSOW.execute({}, { staleAfterMs: 0 });
  if (!canSubmit.ok) throw canSubmit.error;
  if (canSubmit.data) await submitSourceOfWealth();
  return canSubmit.data;
}
