import { replaceEqualDeep } from '@tanstack/query-core';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { useBoundScreenOpener } from '@/core/layout/layoutContexts';
import { holdWhile } from '@/core/ui/components/globalLoader';
import { useBusy } from '@/core/util/hooks';
import { useGetAccountBeneficiaries, useSubmitAccountBeneficiary } from '../beneficiaryEndpoints';
import type { AccountBeneficiary, AccountBeneficiaryEntity } from '../beneficiarySchemas';
import { editBeneficiaryScreen } from '../dashboard/beneficiaryScreens';

type Entity<Type> = Omit<Extract<AccountBeneficiaryEntity, { type: Type }>, 'type'>;
export type BeneficiaryChanges = Partial<Entity<'person'>> | Partial<Entity<'charity'>>;

async function getIsStored(id: number, changes: BeneficiaryChanges): Promise<boolean> {
  const list = await useGetAccountBeneficiaries.execute({}, { staleAfterMs: 0 });
  const stored = list.ok && list.data?.find((beneficiary) => beneficiary.id === id);
  return Boolean(stored) && replaceEqualDeep(stored, { ...stored, ...changes }) === stored;
}

/** Whether there is something new to show; if not, the customer knows why. */
async function save(id: number, changes: BeneficiaryChanges): Promise<boolean> {
  // All that is known of them is sent: another device may have given them another share since.
  const list = await useGetAccountBeneficiaries.execute({}, { staleAfterMs: 0 });
  if (!list.ok) {
    list.error.handle();
    return false;
  }
  const beneficiary = list.data?.find((other) => other.id === id);
  // Removed there: their page says so.
  if (!beneficiary) return true;
  const result = await useSubmitAccountBeneficiary.execute({ body: { ...beneficiary, ...changes } as AccountBeneficiary });
  if (result.ok || (isOutcomeUnknown(result.error) && (await getIsStored(id, changes)))) return true;
  result.error.handle();
  return false;
}

/** Saves a detail of a beneficiary, and leads back to all of them. */
export function useEditBeneficiaryData(beneficiaryId: number) {
  const openInPlace = useBoundScreenOpener(editBeneficiaryScreen.open);
  const [isLoading, execute] = useBusy(async (changes: BeneficiaryChanges) => {
    // The way back takes every form away, also one that was opened meanwhile.
    if (await holdWhile(save(beneficiaryId, changes))) await openInPlace({ beneficiaryId }, { behaviour: 'replace-all' });
  });
  return { isLoading, execute };
}
