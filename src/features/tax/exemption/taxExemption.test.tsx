import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { useValidateExemptionTaxIdMutation } from '@/core/api/sharedEndpoints';
import { closeLayers } from '@/core/layout/layers';
import { getOpenScreens } from '@/core/layout/places';
import { useGlobalLoaderStore } from '@/core/ui/components/globalLoader';
import { holdAnswer, press, pressButton, renderInApp, setUpSession } from '@/store/testing';
import { TaxOverviewScreenContent } from '../overview/TaxOverviewScreenContent';
import { tax } from '../registerTax';
import { useGetCustomerTaxExemption, useSubmitCustomerTaxExemption } from '../taxExemptionEndpoints';
import { taxExemptionDetailsScreen, taxExemptionIntroScreen } from '../taxExemptionScreens';
import { startSpouseDetails, useSpouseDetailsStore } from './spouseDetailsStore';
import {
  taxExemptionSpouseNameScreen,
  taxExemptionSpousePersonalDetailsScreen,
  taxExemptionSpouseTaxIdScreen,
} from './taxExemptionSpouseScreens';
import { changeTaxExemption, getPresentTaxYear, useTaxExemptionStore } from './taxExemptionStore';

const session = setUpSession({ features: [tax], email: 'greta@example.com' });
const rest = () => new Promise((resolve) => setTimeout(resolve, 500));
const open = () => taxExemptionDetailsScreen.open({ sourceUI: 'tax-overview-exemption-section-header' });
const submit = jest.spyOn(useSubmitCustomerTaxExemption, 'execute');
beforeEach(() => submit.mockClear());

test('an order goes out once, with what the customer saw, and the overview follows', async () => {
  renderInApp(<TaxOverviewScreenContent />);
  const getRest = () => Number(screen.getByTestId('tax-exemption-rest').textContent!.slice(1));
  await waitFor(() => expect(getRest()).toBeGreaterThan(0));
  const free = getRest();
  await open();
  const save = await screen.findByTestId('save-tax-exemption');
  expect(save.getAttribute('aria-disabled')).toBe('true');
  changeTaxExemption({ type: 'amount', amount: 750 });
  await waitFor(() => expect(save.textContent).toContain('€750'));
  await press('save-tax-exemption');
  fireEvent.click(save);
  await press('close-button');
  await waitFor(() => expect(screen.queryByTestId('save-tax-exemption')).toBeNull());
  await waitFor(() => expect(getRest()).toBeCloseTo(free + 150));
  expect(submit.mock.calls).toEqual([[{ body: expect.objectContaining({ exemptionId: 2, currentExemptionLimit: 750 }) }]]);
});

test('an order that another device has changed meanwhile is shown, and not undone', async () => {
  renderInApp(<></>);
  await open();
  const body = { exemptionId: 2, year: getPresentTaxYear(), autoRenew: true, currentExemptionLimit: 650, maritalStatus: 'SINGLE' } as const;
  await useSubmitCustomerTaxExemption.endpoint.execute({ body });
  act(() => changeTaxExemption({ type: 'amount', amount: 800 }));
  await press('save-tax-exemption');
  await pressButton('OK');
  expect(submit).not.toHaveBeenCalled();
  expect((await screen.findByTestId('save-tax-exemption')).textContent).toContain('€650');
  await press('screen-header-close-button');
  await waitFor(() => expect(screen.queryByTestId('save-tax-exemption')).toBeNull());
});

test('nobody who goes back while an order is on its way hears that it was not saved', async () => {
  const path = '/rest/customer-taxes/v1/customers/exemption';
  renderInApp(<></>);
  await open();
  changeTaxExemption({ type: 'amount', amount: 720 });
  await screen.findByText(/Save €720/);
  const order = holdAnswer(path);
  await press('save-tax-exemption');
  await press('screen-header-close-button');
  await rest();
  expect(screen.queryByText('Discard changes')).toBeNull();
  await order.isHeld();
  order.letThrough();
  await screen.findByText('Your exemption order is in place');
  await press('close-button');
  await waitFor(() => expect(screen.queryByTestId('save-tax-exemption')).toBeNull());
});

test('one step back from a first order asks, too, before it is lost', async () => {
  renderInApp(<></>);
  await taxExemptionIntroScreen.open();
  await press('next-button');
  await screen.findByTestId('save-tax-exemption');
  act(() => changeTaxExemption({ type: 'amount', amount: 730 }));
  await press('screen-header-back-button');
  expect(await screen.findByText('Discard changes')).toBeTruthy();
  await press('action-sheet-option-0');
  await waitFor(() => expect(screen.queryByTestId('save-tax-exemption')).toBeNull());
  act(taxExemptionIntroScreen.closeAllModals);
});

test('another year asks, too, before what was changed is lost', async () => {
  renderInApp(<></>);
  await open();
  act(() => changeTaxExemption({ type: 'amount', amount: 740 }));
  const { taxYear } = useTaxExemptionStore.getState();
  const chooseEarlierYear = async () => {
    await press('tax-year');
    fireEvent.click(await screen.findByText(String(Number(taxYear) - 1)));
    await screen.findByText('Discard changes');
  };
  await chooseEarlierYear();
  await press('action-sheet-option-1');
  expect(useTaxExemptionStore.getState()).toMatchObject({ taxYear, currentExemptionLimit: 740 });
  await chooseEarlierYear();
  await press('action-sheet-option-0');
  await waitFor(() => expect(useTaxExemptionStore.getState().taxYear).not.toBe(taxYear));
  act(() => changeTaxExemption({ type: 'year', taxYear }));
  await press('screen-header-close-button');
});

test('an order that arrived without an answer is not sent again', async () => {
  renderInApp(<></>);
  await open();
  changeTaxExemption({ type: 'amount', amount: 913 });
  await press('save-tax-exemption');
  await press('close-button');
  expect(submit).toHaveBeenCalledTimes(1);
  expect(useTaxExemptionStore.getState()).toMatchObject({ isInDoubt: false, currentExemptionLimit: 913 });
});

test('an order that never arrived can be saved again, with what was entered', async () => {
  renderInApp(<></>);
  await open();
  changeTaxExemption({ type: 'amount', amount: 914 });
  await press('save-tax-exemption');
  await screen.findByText('Not confirmed yet');
  expect(useTaxExemptionStore.getState().currentExemptionLimit).toBe(914);
  fireEvent.click(screen.getByText('OK'));
  changeTaxExemption({ type: 'amount', amount: 800 });
  await press('save-tax-exemption');
  await press('close-button');
  expect(submit).toHaveBeenCalledTimes(2);
});

test('a spouse’s number is checked for each day of birth', async () => {
  const check = jest.spyOn(useValidateExemptionTaxIdMutation, 'execute');
  renderInApp(<></>);
  await taxExemptionSpousePersonalDetailsScreen.open();
  act(() => useSpouseDetailsStore.setState({ firstName: 'Eva', lastName: 'Weber', taxId: '4711', dateOfBirth: '1990-05-11' }));
  await press('save-spouse');
  await screen.findByText(/tax number doesn’t look right/);
  expect(check.mock.calls).toMatchObject([[{ body: { birthday: '1990-05-11', taxId: '4711' } }]]);
  expect(useTaxExemptionStore.getState().spouseDetails).toBeUndefined();
  await press('modal-alert-button-0');

  // What was corrected meanwhile would go with the page.
  act(() => changeTaxExemption({ type: 'maritalStatus', maritalStatus: 'MARRIED' }));
  act(() => useSpouseDetailsStore.setState({ taxId: '47036892816' }));
  const checking = holdAnswer('/rest/customer-taxes/v1/customers/exemption/tax/validate');
  await press('save-spouse');
  await checking.isHeld();
  expect(useGlobalLoaderStore.getState()['without-mask']).toBe(true);
  checking.letThrough();
  await waitFor(() => expect(useTaxExemptionStore.getState().spouseDetails).toMatchObject({ taxId: '47036892816' }));
});

test('who has emptied a spouse’s number is asked for it instead of saving', async () => {
  const check = jest.spyOn(useValidateExemptionTaxIdMutation, 'execute').mockClear();
  renderInApp(<></>);
  await taxExemptionSpousePersonalDetailsScreen.open();
  act(() => useSpouseDetailsStore.setState({ firstName: 'Eva', lastName: 'Weber', taxId: '', dateOfBirth: '1990-05-11' }));
  await press('save-spouse');
  await waitFor(() => expect(getOpenScreens().map(({ screenId }) => screenId)).toContain(taxExemptionSpouseTaxIdScreen.id));
  expect(check).not.toHaveBeenCalled();
  act(startSpouseDetails);
  closeLayers({ maxZIndex: 0 });
});

test('a spouse who is being entered, or changed, is not lost without a question', async () => {
  renderInApp(<></>);
  const spouseDetails = { firstName: 'Eva', lastName: 'Weber', taxId: '47036892816', dateOfBirth: '1990-05-10' };
  act(() => changeTaxExemption({ type: 'maritalStatus', maritalStatus: 'MARRIED' }));
  for (const { open: openSpouse } of [taxExemptionSpouseNameScreen, taxExemptionSpousePersonalDetailsScreen]) {
    await openSpouse();
    await screen.findByTestId('input-firstName');
    act(() => useSpouseDetailsStore.setState({ firstName: 'Ada' }));
    await press('screen-header-close-button');
    await press('action-sheet-option-0');
    await waitFor(() => expect(screen.queryByTestId('input-firstName')).toBeNull());
    act(() => changeTaxExemption({ type: 'spouse', spouseDetails }));
  }
  await taxExemptionSpousePersonalDetailsScreen.open();
  act(() => useSpouseDetailsStore.setState({ firstName: 'Evelyn' }));
  await press('save-spouse');
  await waitFor(() => expect(screen.queryByTestId('save-spouse')).toBeNull());
  expect(useTaxExemptionStore.getState().spouseDetails).toMatchObject({ firstName: 'Evelyn' });
});

test('who is single again has an order without the former spouse', async () => {
  const order = { exemptionId: 2, year: getPresentTaxYear(), autoRenew: true, currentExemptionLimit: 800 };
  const spouseDetails = { firstName: 'Eva', lastName: 'Weber', taxId: '47036892816', dateOfBirth: '1990-05-10' };
  const getOrder = async () => {
    const answer = await useGetCustomerTaxExemption.execute({}, { staleAfterMs: 0 });
    return answer.ok && answer.data.exemptionByYear[order.year];
  };
  await useSubmitCustomerTaxExemption.execute({ body: { ...order, maritalStatus: 'MARRIED', spouseDetails } });
  expect(await getOrder()).toMatchObject({ maritalStatus: 'MARRIED', spouseDetails });
  await useSubmitCustomerTaxExemption.execute({ body: { ...order, maritalStatus: 'SINGLE' } });
  expect(await getOrder()).toMatchObject({ maritalStatus: 'SINGLE' });
  expect(await getOrder()).not.toHaveProperty('spouseDetails');
});

test('nobody sees the spouse of another customer', async () => {
  const spouseDetails = { firstName: 'Eva', lastName: 'Weber', taxId: '47036892816', dateOfBirth: '1990-05-10' };
  changeTaxExemption({ type: 'maritalStatus', maritalStatus: 'MARRIED' });
  changeTaxExemption({ type: 'spouse', spouseDetails });
  startSpouseDetails();
  expect(useSpouseDetailsStore.getState()).toMatchObject({ ...spouseDetails, birthdayInput: [1, 0, 0, 5, 1, 9, 9, 0] });
  await session.logIn('otto@example.com');
  expect(useTaxExemptionStore.getState().spouseDetails).toBeUndefined();
  expect(useSpouseDetailsStore.getState()).toMatchObject({ firstName: '', taxId: '', dateOfBirth: '', birthdayInput: [] });
});
