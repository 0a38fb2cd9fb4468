/*
 * Drives the page for changing a tax number and the tax step of a new address through the app,
 * then looks at what was handed to the save. A listener on `useSetPersonalDetails` notes the tax
 * countries of each save in `sent`, which the tests compare. The address tests first fill the
 * shared store, then call `completeUpdateAddressTaxStep`, which reads it and either opens a page
 * for a number or submits.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import type { AccountSetupTaxInfo } from '@/core/schemas/tax';
import { renderInApp, setUpSession } from '@/store/testing';
import { customerDetails } from './registerCustomerDetails';
import { useGetSettingsPersonalDetailsEndpoint, useSetPersonalDetails } from './settingsDetails';
import { PersonalDetailsTaxIdUpdateScreenContent } from './tax-ids/PersonalDetailsTaxIdUpdateScreenContent';
import { completeUpdateAddressTaxStep } from './updateAddress';
import { useUpdateAddressStore } from './updateAddressStore';

const session = setUpSession({ features: [customerDetails], email: 'mara@example.com' });

/**
 * An empty list means that nothing was saved; a list holding undefined means a save that named no
 * tax countries.
 */
const sent: (readonly AccountSetupTaxInfo[] | undefined)[] = [];
beforeAll(() => void useSetPersonalDetails.onWillExecute(({ body }) => void sent.push(body.taxCountries)));
// Emptied in place, because the listener keeps pushing to this same array.
beforeEach(() => void (sent.length = 0));

/**
 * The element is found before the pause and clicked after it, so it has to stay on the page in
 * between.
 */
const press = async (name: string, role = 'button') => {
  const element = await screen.findByRole(role, { name });
  await act(() => new Promise((resolve) => setTimeout(resolve, 450)));
  fireEvent.click(element);
};
/**
 * Takes the last field, as pages underneath may still hold one, and replaces its whole text. It
 * doesn't wait, so the field has to be there already.
 */
const type = (text: string) => fireEvent.change(screen.getAllByTestId('input-tax-id').at(-1)!, { target: { value: text } });

const tfn = { countryCode: 'AU', type: 'TFN', descriptionKey: 'tfn' };
const configuration = { requiredOnDifferentCountries: true, requiredOnSameCountries: true, types: [tfn] };
const goBack = jest.fn();
/**
 * An argument replaces the default as a whole: `{}` draws the page with neither a number nor a
 * reason.
 */
const drawUpdate = (known: { taxId?: string; skipReason?: 'UNKNOWN' } = { taxId: '123456782' }) =>
  renderInApp(
    <PersonalDetailsTaxIdUpdateScreenContent
      taxCountry="AU"
      configuration={configuration}
      taxData={{ countryCode: 'AU', type: 'TFN', status: 'editable', ...known }}
      fromType="optional-tfn-form"
      shouldDisplayTFNSkipWarning
      navigation={{ goBack } as never}
      useScreenContext={(() => [{}, () => {}]) as never}
    />,
  );

test('a number is saved once the service takes it', async () => {
  drawUpdate();
  type('12');
  await press('Update');
  expect(await screen.findByText(/tax number doesn’t look right/)).toBeTruthy();
  // Read after the alert has appeared: the refused number was neither saved nor did the page
  // close.
  expect([sent, goBack.mock.calls]).toEqual([[], []]);
  await press('OK');
  type('876 543 210');
  await press('Update');
  await waitFor(() => expect(goBack).toHaveBeenCalledTimes(1));
  // The spaces inside the number are kept.
  expect(sent).toEqual([[{ countryCode: 'AU', type: 'TFN', taxId: '876 543 210' }]]);
  // Asks the service again, so this covers what was stored and not just what was sent. If the
  // request failed, `details.ok` is false and the comparison fails.
  const details = await useGetSettingsPersonalDetailsEndpoint.execute({});
  expect(details.ok && details.data.taxCountries).toEqual([expect.objectContaining({ taxId: '876 543 210' })]);
});

test('a number that can’t be one isn’t called missing', async () => {
  drawUpdate({});
  await press('Update');
  // The element is kept so that the same message can be seen to change its words. "12 🏠" isn't
  // blank, so it is no longer missing, but the emoji still makes it invalid.
  const missing = await screen.findByText(/^Enter the number/);
  type('12 🏠');
  await waitFor(() => expect(missing.textContent).toMatch(/^This doesn’t look right/));
  await press('Update');
  expect(sent).toEqual([]);
});

test('who leaves the number out is warned, and their number is not sent', async () => {
  drawUpdate();
  await press('I’d rather not give it', 'checkbox');
  await press('Update');
  // Going back from the warning must send nothing, and the next press of Update has to warn again.
  await press('Go back');
  expect(sent).toEqual([]);
  await press('Update');
  await press('Continue');
  // The page began with 123456782, so an exact match shows that the old number doesn't travel with
  // the reason.
  await waitFor(() => expect(sent).toEqual([[{ countryCode: 'AU', type: 'TFN', skipReason: 'NOT_AVAILABLE' }]]));
});

test('a reason that is not on offer makes way for a number', async () => {
  drawUpdate({ skipReason: 'UNKNOWN' });
  type('876 543 210');
  await press('Update');
  // A leftover `skipReason` beside the number would fail this comparison.
  await waitFor(() => expect(sent).toEqual([[{ countryCode: 'AU', type: 'TFN', taxId: '876 543 210' }]]));
});

describe('a new address', () => {
  const begin = (...taxCountries: string[]) => {
    const onSubmitted = jest.fn();
    const store = useUpdateAddressStore.getState();
    store.begin(onSubmitted);
    // Has to come before the address and the tax countries, since setting the country clears them.
    // The GB in the address gives way to this AU when it is sent.
    store.setCountryCode('AU');
    store.setAddress({ street: 'Long Lane', countryCode: 'GB' });
    if (taxCountries[0]) store.setTaxCountryCode(taxCountries[0]);
    if (taxCountries[1]) store.setSecondTaxCountryCode(taxCountries[1]);
    return onSubmitted;
  };

  // Without a tax country both slots are skipped; for AE the rules offer no kind of number, so no
  // page opens either. Both end in one save.
  test.each([[[]], [['AE']]])('goes with the tax countries %j without a question', async (taxCountries: string[]) => {
    renderInApp(<></>);
    const onSubmitted = begin(...taxCountries);
    await completeUpdateAddressTaxStep();
    expect([sent, onSubmitted.mock.calls.length]).toEqual([[undefined], 1]);
  });

  test('isn’t sent once its customer has left it', async () => {
    renderInApp(<></>);
    begin('AE');
    // Not awaited yet: the store has to be emptied while the step is still waiting for the tax
    // rules. It then finds no country and stops before submitting.
    const step = completeUpdateAddressTaxStep();
    useUpdateAddressStore.getState().begin();
    await step;
    expect(sent).toHaveLength(0);
  });

  test('isn’t sent by the page for a tax number once its customer has gone back', async () => {
    renderInApp(<></>);
    begin('DE');
    await completeUpdateAddressTaxStep();
    await screen.findByText('Steuer-ID (Germany)');
    type('12345678901');
    const path = '/rest/customer-taxes/validations/tax';
    // Holds the check of the number back for a second, so that the page can be closed while it is
    // still running.
    await session.service.control('delay', { path, ms: 1000 });
    await press('Next');
    fireEvent.click(screen.getAllByTestId('screen-header-close-button').at(-1)!);
    // Twice the delay, so the answer has arrived before `sent` is read; a shorter wait could pass
    // merely because nothing had happened yet.
    await act(() => new Promise((resolve) => setTimeout(resolve, 2000)));
    expect(sent).toHaveLength(0);
    // The delay would otherwise hold up the tests that follow.
    await session.service.control('delay', { path, ms: 0 });
  });

  test('asks for the number of each tax country once, a reason being an answer', async () => {
    renderInApp(<></>);
    const onSubmitted = begin('AU', 'DE');
    await completeUpdateAddressTaxStep();
    // A reason leaves `taxId` empty, and the step skips only slots that have one. AU isn't asked
    // again because the second round starts at the second country.
    await press('I’m exempt: I get a pension', 'checkbox');
    await press('Next');
    await screen.findByText('Steuer-ID (Germany)');
    type('12345678901');
    await press('Next');
    await waitFor(() => expect(onSubmitted).toHaveBeenCalledTimes(1));
    expect(sent).toEqual([
      [
        { countryCode: 'AU', type: 'TFN', skipReason: 'PENSION_EXEMPTION' },
        { countryCode: 'DE', type: 'TAX_ID', taxId: '12345678901' },
      ],
    ]);
  });

  test('shows its tax number again once the service has refused it', async () => {
    renderInApp(<></>);
    begin('DE');
    // Comes after `begin`, as choosing a tax country clears its number. With the number known, the
    // first step submits without opening a page.
    useUpdateAddressStore.getState().setTaxConfiguration({ countryCode: 'DE', type: 'TAX_ID', taxId: '98765432109' });
    const path = '/rest/customers/v1/personal-details';
    await session.service.control('answer', { path, status: 409, body: { code: 'Refused' } });
    await completeUpdateAddressTaxStep();
    await press('OK');
    await session.service.control('answer', { path });
    // The refusal left the number in the store but set `isRefused`, so the same call now opens the
    // page instead of sending.
    await completeUpdateAddressTaxStep();
    await waitFor(() => expect((screen.getAllByTestId('input-tax-id').at(-1) as HTMLInputElement).value).toBe('98765432109'));
  });

  test('shows nobody else what becomes of it', async () => {
    const onSubmitted = begin();
    const path = '/rest/customers/v1/personal-details';
    await session.service.control('delay', { path, ms: 3000 });
    // With no tax country this submits at once and notes the session before waiting. The other
    // customer logs in during the delay, so the save counts as one, but `onSubmitted` isn't
    // called.
    const isSent = completeUpdateAddressTaxStep();
    await session.logIn('ada@example.com');
    await isSent;
    expect([sent.length, onSubmitted.mock.calls.length]).toEqual([1, 0]);
  });
});
