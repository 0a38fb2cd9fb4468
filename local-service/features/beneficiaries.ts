import {
  useDiscardBeneficiaryChanges,
  useGetAccountBeneficiaries,
  useGetAccountBeneficiariesStatus,
  useGetBeneficiariesRelationshipOptions,
  useSubmitAccountBeneficiariesAllocations,
  useSubmitAccountBeneficiary,
} from '@/features/beneficiaries/beneficiaryEndpoints';
import type { AccountBeneficiary, AccountBeneficiaryEntity } from '@/features/beneficiaries/beneficiarySchemas';
import type { Account } from '../customers';
import { createNewcomer } from '../newcomers';
import { Refusal, type Service } from '../service';

const relationships = ['spouse', 'partner', 'child', 'parent', 'sibling', 'grandchild', 'friend', 'other'];
const WHOLE = 10_000;

const toParts = (share = 0) => Math.round(share * WHOLE);
const formatAddress = ({ address }: AccountBeneficiaryEntity): string =>
  [address.building, address.street, address.addressLine2, address.city, address.state, address.zipCode].filter(Boolean).join(', ');

/** Who gets a pension once its owner has died. */
export function answerBeneficiaries(service: Service): void {
  const heidi = createNewcomer(211, 'Heidi', 'Corran', 'SIPP');
  heidi.accounts[0]!.start.deposit = 84000;
  // Theirs holds nothing yet.
  const ansel = createNewcomer(212, 'Ansel', 'Moor', 'SIPP');
  service.customers.push(heidi, ansel);

  let lastId = 0;
  const store = (entity: AccountBeneficiaryEntity, allocation: number, id = ++lastId): AccountBeneficiary => ({
    ...entity,
    id,
    allocation,
    formattedAddress: formatAddress(entity),
  });
  const address = { street: '18 Harbour Lane', city: 'Leeds', zipCode: 'LS1 4DY', countryCode: 'GB' };
  const person = { type: 'person', lastName: 'Corran', address } as const;
  const charity = { type: 'charity', organizationName: 'Lantern Street Hospice', registrationNumber: '1045872', address } as const;
  const lists = new Map<number, AccountBeneficiary[]>([
    [
      heidi.accounts[0]!.id,
      [
        store({ ...person, firstName: 'Thomas', relationship: 'spouse', birthday: '1961-05-17' }, 0.5),
        store({ ...person, firstName: 'Maximiliane', relationship: 'child', birthday: '1992-09-02' }, 0.35),
        store(charity, 0.15),
      ],
    ],
  ]);

  const getList = ({ id, tradingType }: Account): AccountBeneficiary[] => {
    if (tradingType !== 'SIPP') throw new Refusal(403, { code: 'WrongTradingType' });
    return lists.get(id) ?? [];
  };

  service.answer(useGetBeneficiariesRelationshipOptions, () => relationships);
  service.answer(useGetAccountBeneficiaries, ({ account }) => getList(account));
  service.answer(useGetAccountBeneficiariesStatus, ({ account }) => {
    const list = getList(account);
    if (list.length === 0) return { status: 'no-data' as const };
    return { status: list.some(({ allocation }) => allocation === 0) ? ('draft' as const) : ('configured' as const) };
  });

  service.answer(useSubmitAccountBeneficiary, ({ account, body: { id, allocation = 0, ...entity } }) => {
    const list = getList(account);
    if (id !== undefined && !list.some((beneficiary) => beneficiary.id === id)) throw new Refusal(404, { code: 'BeneficiaryNotFound' });
    const stored = store(entity, allocation, id);
    const isNew = id === undefined;
    lists.set(account.id, isNew ? [...list, stored] : list.map((beneficiary) => (beneficiary.id === id ? stored : beneficiary)));
    return stored;
  });

  service.answer(useSubmitAccountBeneficiariesAllocations, ({ account, body }) => {
    const next = getList(account).flatMap((beneficiary) => {
      const change = body.find(({ id }) => id === beneficiary.id);
      return change?.isDeleted ? [] : [{ ...beneficiary, allocation: change?.allocation ?? beneficiary.allocation }];
    });
    const parts = next.map(({ allocation }) => toParts(allocation));
    const isWhole = parts.every((part) => part > 0) && parts.reduce((sum, part) => sum + part, 0) === WHOLE;
    if (next.length > 0 && !isWhole) throw new Refusal(400, { code: 'InvalidDistribution' });
    lists.set(account.id, next);
  });

  service.answer(useDiscardBeneficiaryChanges, ({ account }) => {
    lists.set(
      account.id,
      getList(account).filter(({ allocation }) => allocation > 0),
    );
  });
}
