import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import {
  type TaxExemptionOrder,
  refreshTaxExemption,
  useGetCustomerTaxExemption,
  useSubmitCustomerTaxExemption,
} from '../taxExemptionEndpoints';
import { changeTaxExemption, isTaxExemptionKept, useTaxExemptionStore } from './taxExemptionStore';

/** Undefined when that can't be found out now. */
async function isKept(order: TaxExemptionOrder): Promise<boolean | undefined> {
  const known = await useGetCustomerTaxExemption.execute({}, { staleAfterMs: 0 });
  return known.ok ? isTaxExemptionKept(order, known.data.exemptionByYear) : undefined;
}

/** Says whether the order stands. It goes out once: after a missing answer the orders are read before another try. */
export async function sendTaxExemption(shown: TaxExemptionOrder): Promise<boolean> {
  let order = shown;
  const stamp = getSessionStamp();
  const end = (outcome: 'sent' | 'unknown' | 'changed' | 'refused'): boolean => {
    if (!isCurrentSession(stamp)) return false;
    if (outcome === 'sent') changeTaxExemption({ type: 'sent', order });
    else if (outcome !== 'refused') {
      showAlert({ title: translate(`tax-exemption.${outcome}.title`), message: translate(`tax-exemption.${outcome}.message`) });
    }
    return outcome === 'sent';
  };
  const endByRecord = (wasKept: boolean | undefined) => {
    if (wasKept) refreshTaxExemption();
    // What isn't there yet may still arrive.
    return end(wasKept ? 'sent' : 'unknown');
  };

  if (useTaxExemptionStore.getState().isInDoubt) {
    const wasKept = await isKept(order);
    if (wasKept !== false) return endByRecord(wasKept);
    if (!isCurrentSession(stamp)) return false;
    // An earlier one may have arrived after all, and is changed now.
    order = { ...order, exemptionId: useTaxExemptionStore.getState().exemptionByYear[order.year]?.exemptionId };
  } else {
    // All of it is sent: what another device has set meanwhile would be undone unseen.
    const known = await useGetCustomerTaxExemption.endpoint.execute({});
    if (!isCurrentSession(stamp)) return false;
    const seen = useTaxExemptionStore.getState().exemptionByYear[order.year];
    const present = known.ok ? known.data.exemptionByYear[order.year] : undefined;
    if (known.ok && seen && present?.currentExemptionLimit !== undefined) {
      if (!isTaxExemptionKept({ ...seen, year: order.year }, known.data.exemptionByYear)) {
        useGetCustomerTaxExemption.setData({}, known.data);
        return end('changed');
      }
      order = { ...order, exemptionId: present.exemptionId };
    }
  }
  const result = await useSubmitCustomerTaxExemption.execute({ body: order });
  if (result.ok) return end('sent');
  if (!isCurrentSession(stamp)) return false;
  if (!isOutcomeUnknown(result.error)) {
    result.error.handle();
    return end('refused');
  }
  changeTaxExemption({ type: 'unanswered' });
  return endByRecord(await isKept(order));
}
