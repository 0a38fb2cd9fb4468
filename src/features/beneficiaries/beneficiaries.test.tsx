import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { createSilentError } from '@/core/api/endpointErrors';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { press, pressAnyway, renderInApp, setUpSession } from '@/store/testing';
import { submitNewBeneficiary } from './add-beneficiary/submitNewBeneficiary';
import {
  useDiscardBeneficiaryChanges,
  useGetAccountBeneficiaries,
  useGetAccountBeneficiariesStatus,
  useSubmitAccountBeneficiariesAllocations,
  useSubmitAccountBeneficiary,
} from './beneficiaryEndpoints';
import type { AccountBeneficiary } from './beneficiarySchemas';
import { accountBeneficiariesAdjustAllocationScreen, addBeneficiaryScreen, editBeneficiaryScreen } from './dashboard/beneficiaryScreens';
import { EditBeneficiaryScreenContent } from './edit-beneficiary/EditBeneficiaryScreenContent';
import { openAccountBeneficiaries } from './openAccountBeneficiaries';
import { beneficiaries } from './registerBeneficiaries';

const session = setUpSession({ features: [beneficiaries], email: 'heidi@example.com' });
afterEach(closeAllAlerts);

const readList = async () => {
  const result = await useGetAccountBeneficiaries.execute({}, { staleAfterMs: 0 });
  return (result.ok && result.data) || [];
};
/** Without a share yet. */
async function addSomebody() {
  const { id: _id, allocation: _allocation, ...newcomer } = (await readList())[0]!;
  await useSubmitAccountBeneficiary.endpoint.execute({ body: newcomer });
}
const readShares = async () => (await readList()).map(({ allocation }) => allocation);

test('only a pension has beneficiaries', async () => {
  await session.logIn('ada@example.com');
  expect(await useGetAccountBeneficiariesStatus.execute({})).toMatchObject({
    ok: false,
    error: { statusCode: 403, info: { code: 'WrongTradingType' } },
  });
  await session.logIn('heidi@example.com');
});

test('whoever is added gets a share, and all shares are saved together', async () => {
  renderInApp(<></>);
  await act(() => openAccountBeneficiaries(false));
  expect(await screen.findByText('3 beneficiaries')).toBeTruthy();
  expect(screen.getByText(/Husband or wife · £42,\d+/)).toBeTruthy();

  const person = { type: 'person', firstName: 'Nora', lastName: 'Corran', relationship: 'friend', birthday: '2015-01-31' } as const;
  const added = await act(() =>
    useSubmitAccountBeneficiary.execute({ body: { ...person, address: { countryCode: 'GB', city: 'Leeds' } } }),
  );
  expect(added.ok).toBe(true);
  // The list on display follows by itself.
  expect(await screen.findByText('No share yet')).toBeTruthy();

  await press(screen.getByTestId('manage-beneficiaries'));
  expect((await screen.findByTestId('shares-rest')).textContent).toBe('Someone gets nothing yet');
  await press(screen.getByTestId('save-shares'));
  expect(screen.queryByTestId('agree-button')).toBeNull();

  await press(screen.getByTestId('share-out'));
  expect(screen.getByTestId('shares-rest').textContent).toBe('All of it is given');
  await press(screen.getByTestId('save-shares'));
  // Not without their consent.
  await press(await screen.findByText('Cancel'));
  await waitFor(() => expect(screen.queryByTestId('agree-button')).toBeNull());
  expect(await readShares()).toEqual([0.5, 0.35, 0.15, 0]);
  await press(screen.getByTestId('save-shares'));
  await press(await screen.findByTestId('agree-button'));
  await waitFor(() => expect(screen.queryByTestId('save-shares')).toBeNull());
  expect(await readShares()).toEqual([0.375, 0.2625, 0.1125, 0.25]);
});

test('removing somebody asks first, and changes left behind are not saved', async () => {
  const list = await readList();
  renderInApp(<></>);
  await act(() => accountBeneficiariesAdjustAllocationScreen.open({ initialSlices: list }, { strategy: 'modal' }));
  await press(screen.getByTestId(`open-${list[2]!.id}`));
  await press(screen.getByText('Remove'));
  expect(await screen.findByText('Remove Lantern Street Hospice?')).toBeTruthy();
  await press(screen.getAllByText('Remove').at(-1)!);
  await waitFor(() => expect(screen.queryByText('All of it is given')).toBeNull());

  await press(screen.getAllByTestId('screen-header-close-button').at(-1)!);
  await press(await screen.findByTestId('discard-changes'));
  await waitFor(() => expect(screen.queryByTestId('save-shares')).toBeNull());
  expect(await readList()).toEqual(list);
});

test('nobody loses whom they have begun to name by a press on the way back', async () => {
  renderInApp(<></>);
  await act(() => addBeneficiaryScreen.open({ onNewBeneficiary() {} }, { strategy: 'modal' }));
  const leave = async () => press(screen.getAllByTestId('screen-header-close-button').at(-1)!);
  fireEvent.change(await screen.findByTestId('input-first-name'), { target: { value: 'Nora' } });
  await leave();
  await press(await screen.findByText('Cancel'));
  await press(screen.getByText('Charity'));
  await press(screen.getByText('Person'));
  expect(screen.getByTestId('input-first-name')).toHaveProperty('value', 'Nora');
  await leave();
  await press(await screen.findByText('Leave'));
  await waitFor(() => expect(screen.queryByTestId('input-first-name')).toBeNull());
});

test('who adds one of two that they have begun is asked first: the other would be lost', async () => {
  const onNewBeneficiary = jest.fn();
  renderInApp(<></>);
  await act(() => addBeneficiaryScreen.open({ onNewBeneficiary }, { strategy: 'modal' }));
  const type = async (field: string, value: string) =>
    fireEvent.change((await screen.findAllByLabelText(field)).at(-1)!, { target: { value } });
  await type('First name', 'Nora');
  await press(screen.getByText('Charity'));
  await type('Name of the charity', 'Tern Rescue');
  await type('Registration number', ' 1045872 ');
  await press(screen.getAllByTestId('input-address').at(-1)!);
  await press(await screen.findByText('Continue'));
  await type('Street and number', '1 Mill Lane');
  await type('Town', 'Leeds');
  await type('Postcode', 'LS1 4AP');
  await press(screen.getByText('Confirm address'));
  await press(screen.getAllByTestId('submit-beneficiary').at(-1)!);
  await press(await screen.findByText('Cancel'));
  expect(onNewBeneficiary).not.toHaveBeenCalled();
  await press(screen.getAllByTestId('submit-beneficiary').at(-1)!);
  await press(screen.getAllByText('Add').at(-1)!);
  await waitFor(() => expect(onNewBeneficiary).toHaveBeenCalledTimes(1));
  expect((await readList()).at(-1)).toMatchObject({ registrationNumber: '1045872' });
  addBeneficiaryScreen.closeAllModals();
  await useDiscardBeneficiaryChanges.execute({});
});

test('who leaves a typed address is asked, and once for all that goes with it', async () => {
  renderInApp(<></>);
  await act(() => addBeneficiaryScreen.open({ onNewBeneficiary() {} }, { strategy: 'modal' }));
  fireEvent.change(await screen.findByTestId('input-first-name'), { target: { value: 'Nora' } });
  await press(screen.getByTestId('input-address'));
  await press(await screen.findByText('Continue'));
  // Typed and deleted again, there is nothing to lose.
  for (const value of ['1', '']) fireEvent.change(await screen.findByTestId('input-address-street'), { target: { value } });
  await press(screen.getAllByTestId('screen-header-back-button').at(-1)!);
  await waitFor(() => expect(screen.queryByTestId('input-address-street')).toBeNull());
  await press(await screen.findByText('Continue'));
  const street = await screen.findByTestId('input-address-street');
  fireEvent.change(street, { target: { value: '1 Mill Lane' } });
  await press(screen.getAllByTestId('screen-header-back-button').at(-1)!);
  await press(await screen.findByText('Cancel'));
  expect(street).toHaveProperty('value', '1 Mill Lane');
  await press(screen.getAllByTestId('screen-header-close-button').at(-1)!);
  await press(await screen.findByText('Leave'));
  await waitFor(() => expect(screen.queryByTestId('input-first-name')).toBeNull());
});

test('who was added and is discarded is gone from the list at once', async () => {
  const list = await readList();
  const { id: _id, allocation: _allocation, ...newcomer } = list[0]!;
  await useSubmitAccountBeneficiary.execute({ body: newcomer });
  expect(useGetAccountBeneficiaries.getData({})).toHaveLength(list.length + 1);
  const path = '/rest/v1/customers/beneficiaries/zero-allocated';
  await session.service.control('lose-answer', { path, status: 500 });
  const unanswered = await useDiscardBeneficiaryChanges.execute({});
  await session.service.control('lose-answer', { path });
  renderInApp(<></>);
  act(() => void (!unanswered.ok && unanswered.error.handle()));
  // There is nothing to check first.
  expect(await screen.findByText('Something went wrong. Please try again.')).toBeTruthy();
  await useDiscardBeneficiaryChanges.execute({});
  expect(useGetAccountBeneficiaries.getData({})).toEqual(list);
});

test('nobody leaves or changes shares that are being saved, as if they weren’t', async () => {
  await addSomebody();
  const list = await readList();
  renderInApp(<></>);
  await act(() => accountBeneficiariesAdjustAllocationScreen.open({ initialSlices: list }, { strategy: 'modal' }));
  await press(screen.getByTestId('share-out'));
  const path = '/rest/v1/customers/beneficiaries/distribution';
  await session.service.control('delay', { path, ms: 2000 });
  await press(screen.getByTestId('save-shares'));
  await press(await screen.findByTestId('agree-button'));
  await waitFor(() => expect(screen.queryByTestId('agree-button')).toBeNull());
  await pressAnyway(`open-${list[0]!.id}`);
  expect(screen.queryByText('Remove')).toBeNull();
  await press(screen.getAllByTestId('screen-header-close-button').at(-1)!);
  expect(screen.queryByTestId('discard-changes')).toBeNull();
  await waitFor(() => expect(screen.queryByTestId('save-shares')).toBeNull());
  await session.service.control('delay', { path, ms: 0 });
});

test('a changed detail leaves the others and the share as they are; a refused one stays as it was typed', async () => {
  const [first, second, ...others] = await readList();
  renderInApp(<></>);
  await act(() => editBeneficiaryScreen.open({ beneficiaryId: first!.id }, { strategy: 'modal' }));
  await press(await screen.findByTestId('edit-name'));
  const type = (text: string) => fireEvent.change(screen.getByTestId('input-last-name'), { target: { value: text } });
  await screen.findByTestId('input-last-name');
  type('M');
  await press(screen.getByTestId('update-button'));
  expect(await screen.findByText('This is too short')).toBeTruthy();

  type('Moor ');
  // Another device gives them another share meanwhile.
  const shares = [{ ...first!, allocation: second!.allocation }, { ...second!, allocation: first!.allocation }, ...others];
  const body = shares.map(({ id, allocation }) => ({ id, allocation, isDeleted: false }));
  await useSubmitAccountBeneficiariesAllocations.endpoint.execute({ body });
  const path = '/rest/v1/customers/beneficiaries';
  await session.service.control('answer', { path, status: 409, body: { code: 'Refused' } });
  await press(screen.getByTestId('update-button'));
  await press(await screen.findByText('OK'));
  expect(screen.getByTestId<HTMLInputElement>('input-last-name').value).toBe('Moor ');
  await session.service.control('answer', { path });
  await press(screen.getByTestId('update-button'));
  await waitFor(() => within(screen.getByTestId('edit-beneficiary')).getByText('Thomas Moor'));
  expect((await readList())[0]).toEqual({ ...first, allocation: second!.allocation, lastName: 'Moor' });
});

test('a change right after another one, or after new shares, doesn’t take that back', async () => {
  const list = await readList();
  const [first, second, ...others] = list;
  const getFirst = () => useGetAccountBeneficiaries.getData({})![0]!;
  await useSubmitAccountBeneficiariesAllocations.execute({
    body: [
      { id: first!.id, allocation: second!.allocation, isDeleted: false },
      { id: second!.id, allocation: first!.allocation, isDeleted: false },
      ...others.map(({ id, allocation }) => ({ id, allocation, isDeleted: false })),
    ],
  });
  await useSubmitAccountBeneficiary.execute({ body: { ...getFirst(), firstName: 'Tom' } as AccountBeneficiary });
  await useSubmitAccountBeneficiary.execute({ body: { ...getFirst(), birthday: '1961-05-18' } as AccountBeneficiary });
  expect((await readList())[0]).toEqual({ ...first, allocation: second!.allocation, firstName: 'Tom', birthday: '1961-05-18' });
});

test('somebody who has been removed elsewhere isn’t waited for', async () => {
  renderInApp(<EditBeneficiaryScreenContent beneficiaryId={999} />);
  expect(await screen.findByText('This isn’t there any more')).toBeTruthy();
});

test('who shares out what another device has changed meanwhile reads so, and goes on with what that has set', async () => {
  await addSomebody();
  const list = await readList();
  renderInApp(<></>);
  await act(() => accountBeneficiariesAdjustAllocationScreen.open({ initialSlices: list }, { strategy: 'modal' }));
  const save = async () => {
    await press(screen.getByTestId('share-out'));
    await press(screen.getByTestId('save-shares'));
    await press(await screen.findByTestId('agree-button'));
  };
  const readOfChange = async () => {
    expect(await screen.findByText('Your beneficiaries have changed')).toBeTruthy();
    closeAllAlerts();
  };
  const shares = list.map((_, index) => (index === 0 ? 1 - (list.length - 1) / 100 : 0.01));
  const body = list.map(({ id }, index) => ({ id, allocation: shares[index]!, isDeleted: false }));
  await useSubmitAccountBeneficiariesAllocations.endpoint.execute({ body });
  await save();
  await readOfChange();
  await waitFor(() => expect(screen.getByTestId('shares-rest').textContent).toBe('All of it is given'));
  expect(await readShares()).toEqual(shares);

  await addSomebody();
  await press(screen.getByTestId(`open-${list[1]!.id}`));
  await press(screen.getByText('Remove'));
  await press(screen.getAllByText('Remove').at(-1)!);
  await save();
  await readOfChange();
  await waitFor(() => expect(screen.getByTestId('shares-rest').textContent).toBe('Someone gets nothing yet'));
  await save();
  await waitFor(() => expect(screen.queryByTestId('save-shares')).toBeNull());
  expect((await readShares()).filter((share) => share > 0)).toHaveLength(list.length + 1);
});

test.each([
  ['again, since no answer came, adds them once, as they are said to be by then', 'first form', 1],
  ['after a namesake who got no answer adds a second one', 'next form', 2],
])('who adds somebody %s', async (_name, form, added) => {
  renderInApp(<></>);
  const count = (await readList()).length;
  const path = '/rest/v1/customers/beneficiaries';
  const organizationName = 'Lantern Street Hospice';
  const add = (registrationNumber: string, from: string) =>
    act(() => submitNewBeneficiary({ type: 'charity', organizationName, registrationNumber, address: { countryCode: 'GB' } }, from));
  await session.service.control('lose-answer', { path, status: 504 });
  // Nor can the list be read.
  const read = jest
    .spyOn(useGetAccountBeneficiaries, 'execute')
    .mockResolvedValueOnce({ ok: false, error: createSilentError('cancelled') });
  expect(await add('1045872', 'first form')).toBeUndefined();
  read.mockRestore();
  closeAllAlerts();
  await session.service.control('lose-answer', { path });
  expect(await add('1045873', form)).toMatchObject({ organizationName, registrationNumber: '1045873' });
  expect(await readList()).toHaveLength(count + added);
});
