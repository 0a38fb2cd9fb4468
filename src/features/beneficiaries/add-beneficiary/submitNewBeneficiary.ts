import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { holdWhile } from '@/core/ui/components/globalLoader';
import { ok } from '@/core/util/result';
import { getSessionStamp, isCurrentCustomer, isCurrentSession } from '@/core/util/session';
import { createAccountStore } from '@/core/util/stores';
import { useGetAccountBeneficiaries, useSubmitAccountBeneficiary } from '../beneficiaryEndpoints';
import type { AccountBeneficiary, AccountBeneficiaryEntity } from '../beneficiarySchemas';
import { getBeneficiaryName } from '../dashboard/beneficiaryTexts';

/**
 * The beneficiary as stored; nothing, once the customer knows why, if there is none. What comes of it leads back from the form: that must
 * still be on display. `form` tells who is corrected from a namesake, who is filled in anew.
 */
export const submitNewBeneficiary = (entity: AccountBeneficiaryEntity, form: string): Promise<AccountBeneficiary | undefined> =>
  holdWhile(submit(entity, form));

/** Who was sent without an answer, as whom the same form has sent them, and who was there before. */
type Unanswered = { form?: string; sent: readonly AccountBeneficiaryEntity[]; idsBefore?: readonly number[] };
const useUnansweredStore = createAccountStore<Unanswered>(() => ({ form: undefined, sent: [], idsBefore: undefined }));

const identify = (one: AccountBeneficiaryEntity): string =>
  [getBeneficiaryName(one), one.type === 'person' ? one.birthday : one.registrationNumber].join();

async function findStored(sent: readonly AccountBeneficiaryEntity[], idsBefore: readonly number[]) {
  const list = await useGetAccountBeneficiaries.execute({}, { staleAfterMs: 0 });
  const identities = sent.map(identify);
  const isStored = (other: AccountBeneficiary) =>
    !idsBefore.includes(other.id) && other.allocation === 0 && identities.includes(identify(other));
  return list.ok ? ok(list.data?.find(isStored)) : list;
}

async function submit(entity: AccountBeneficiaryEntity, form: string): Promise<AccountBeneficiary | undefined> {
  const stamp = getSessionStamp();
  const { idsBefore: idsThen, ...then } = useUnansweredStore.getState();
  const idsBefore = idsThen ?? useGetAccountBeneficiaries.getData({})?.map(({ id }) => id) ?? [];
  const sent = then.form === form ? [...then.sent, entity] : [entity];
  const keep = (stored: AccountBeneficiary) => {
    // In another account, or for somebody else, there is nothing to share out.
    if (!isCurrentSession(stamp)) return undefined;
    useUnansweredStore.setState({ idsBefore: undefined, sent: [] });
    return stored;
  };
  // Sent once more as somebody new, they might be stored twice; without being sent, as they were before the customer corrected them.
  const earlier = idsThen && (await findStored(sent, idsThen));
  if (!isCurrentSession(stamp)) return undefined;
  if (earlier?.ok === false) return void earlier.error.handle();
  const result = await useSubmitAccountBeneficiary.execute({ body: { ...entity, id: earlier?.data?.id } });
  if (result.ok) return keep(result.data);
  if (!isCurrentCustomer(stamp)) return undefined;
  if (isOutcomeUnknown(result.error) && isCurrentSession(stamp)) {
    useUnansweredStore.setState({ form, sent, idsBefore });
    const found = await findStored([entity], idsBefore);
    // Whom an earlier press had stored may still be as they were then.
    if (found.ok && found.data && !earlier?.data) return keep(found.data);
  }
  result.error.handle();
  return undefined;
}
