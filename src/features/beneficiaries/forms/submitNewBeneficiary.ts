import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { holdWhile } from '@/core/ui/components/globalLoader';
import { getSessionStamp, isCurrentCustomer, isCurrentSession } from '@/core/util/session';
import { useGetAccountBeneficiaries, useSubmitAccountBeneficiary } from '../beneficiaryEndpoints';
import type { AccountBeneficiary, AccountBeneficiaryEntity } from '../beneficiarySchemas';
import { getBeneficiaryName } from './beneficiaryTexts';

/**
 * The beneficiary as stored; nothing, once the customer knows why, if there is none. What comes of it leads back from the form: that must
 * still be on display.
 */
export const submitNewBeneficiary = (entity: AccountBeneficiaryEntity): Promise<AccountBeneficiary | undefined> =>
  holdWhile(submit(entity));

async function submit(entity: AccountBeneficiaryEntity): Promise<AccountBeneficiary | undefined> {
  const idsBefore = useGetAccountBeneficiaries.getData({})?.map(({ id }) => id) ?? [];
  const stamp = getSessionStamp();
  const result = await useSubmitAccountBeneficiary.execute({ body: entity });
  // In another account, or for somebody else, there is nothing to share out.
  if (result.ok) return isCurrentSession(stamp) ? result.data : undefined;
  if (!isCurrentCustomer(stamp)) return undefined;
  if (isOutcomeUnknown(result.error) && isCurrentSession(stamp)) {
    // Sent once more, they might be stored twice.
    const list = await useGetAccountBeneficiaries.execute({}, { staleAfterMs: 0 });
    const isStored = (other: AccountBeneficiary) =>
      !idsBefore.includes(other.id) && other.allocation === 0 && getBeneficiaryName(other) === getBeneficiaryName(entity);
    const stored = list.ok && list.data?.find(isStored);
    if (stored) return stored;
  }
  result.error.handle();
  return undefined;
}
