import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { useGetAccountBeneficiaries, useSubmitAccountBeneficiary } from '../beneficiaryEndpoints';
import type { AccountBeneficiary, AccountBeneficiaryEntity } from '../beneficiarySchemas';
import { getBeneficiaryName } from '../beneficiaryTexts';

/** The beneficiary as stored; nothing, once the customer knows why, if there is none. */
export async function submitNewBeneficiary(entity: AccountBeneficiaryEntity): Promise<AccountBeneficiary | undefined> {
  const idsBefore = useGetAccountBeneficiaries.getData({})?.map(({ id }) => id) ?? [];
  const result = await useSubmitAccountBeneficiary.execute({ body: entity });
  if (result.ok) return result.data;
  if (isOutcomeUnknown(result.error)) {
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
