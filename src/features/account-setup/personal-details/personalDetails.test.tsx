/*
 * Runs account setup through the rendered app, from the nationality question to the financial
 * details introduction, and checks the one request that submits the personal details. The helpers
 * wait for a step to become the last in the open flow's path, then press, choose or type as a
 * customer would. The steps depend on each other, so the order of the calls is the order in which
 * the flow asks. A second test covers the message shown when a date of birth is refused.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { getReduxState } from '@/core/centralStore/centralStore';
import { customerDetails } from '@/features/customer-details/registerCustomerDetails';
import { getFlow, selectOpenFlow } from '@/features/flows/flowsSlice';
import { forceCloseFlow } from '@/features/flows/openFlow';
import { flows } from '@/features/flows/registerFlows';
import { accountProgress } from '@/store/onboarding/accountProgress';
import { renderInApp, setUpSession } from '@/store/testing';
import { type SetupStepName, accountSetupSteps } from '../flow/accountSetupSteps';
import { accountSetup } from '../registerAccountSetup';
import { useSubmitPersonalDetailsMutation, useValidateBirthday } from '../setupEndpoints';
import { startAccountSetup } from '../startAccountSetup';

const session = setUpSession({ features: [flows, customerDetails, accountSetup], email: 'nils@example.com' });
beforeEach(() => void renderInApp(<></>));

/**
 * Reads the flow's state and not the screen: the last entry of graphPath is the current step.
 * Waiting is needed because completing a step can involve requests.
 */
const shows = (name: SetupStepName) =>
  waitFor(() => expect(getReduxState(selectOpenFlow)?.graphPath.at(-1)?.step).toBe(accountSetupSteps.toStepId(name)));
/** A second press within 400 ms counts as the first. */
const press = async (text: string | RegExp) => {
  await new Promise((resolve) => setTimeout(resolve, 450));
  // Takes the last match, since a step that is still leaving can hold the same text, such as its
  // own Next button, earlier in the tree.
  fireEvent.click((await screen.findAllByText(text)).at(-1)!);
};
/** The step before may still be leaving, with the same list. */
const choose = async (name: SetupStepName, text: string) =>
  fireEvent.click(await within(await screen.findByTestId(accountSetupSteps.toStepId(name))).findByText(text));
/**
 * The test id may sit on the input itself or on a wrapper around it, so both are handled.
 */
const type = async (testId: string, value: string) => {
  const field = await screen.findByTestId(testId);
  fireEvent.change(field.matches('input') ? field : within(field).getByRole('textbox'), { target: { value } });
};

test('a new customer says who they are, and the service gets just that', async () => {
  // The spy lets the call through, so the flow goes on with a real answer from the test session
  // while the arguments are recorded for the check at the end.
  const submit = jest.spyOn(useSubmitPersonalDetailsMutation, 'execute');
  // The flow starts from the step that the account progress reports. Without one it never opens,
  // and the first wait for a step fails.
  const step = await accountProgress.getCurrentStep();
  if (step.ok && step.data) await startAccountSetup(step.data);

  await shows('nationality');
  await choose('nationality', 'United Kingdom');
  await press('I have a second one: it comes next');
  await press('Next');
  // Before anything else is asked.
  await press('No, it’s my own decision');
  await shows('second-nationality');
  await choose('second-nationality', 'Ireland');
  await press('Next');

  await shows('name');
  await type('input-firstName', 'Nils');
  await type('input-lastName', 'Whitlow');
  await press('Next');
  await shows('date-of-birth');
  for (const [part, choice] of [
    ['year', '1990'],
    ['month', 'May'],
    ['day', '17'],
  ] as const) {
    // Each part opens its own list before a value can be picked. The three choices 1990, May and
    // 17 come back in the request as 1990-05-17.
    fireEvent.click(await screen.findByTestId(`input-birthday-${part}`));
    await press(choice);
  }
  await press('Next');

  await shows('tax-country');
  // Who is one can't go on.
  fireEvent.click(await screen.findByTestId('us-person-toggle'));
  await press('Next');
  await press('Close');
  // Pressing the toggle again takes the statement back. While it is on, Next gives no answer and
  // the flow stays on this step.
  fireEvent.click(await screen.findByTestId('us-person-toggle'));
  await press('Next');
  await shows('nationality-tax-id');
  // Two characters are too short, which shows that a bad number keeps the customer here before the
  // full one is accepted.
  await type('input-nationality-tax-id', 'AB');
  await press('Next');
  await screen.findByText('This is too short');
  await type('input-nationality-tax-id', 'AB123456C');
  await press('Next');

  // No separate tax number is asked for: the number just given also serves for the tax country,
  // which is the same one, and so appears twice in the request below.
  await shows('address');
  await press('Enter it yourself');
  await type('input-address-street', '12 Harbour Lane');
  await type('input-address-city', 'Northwick');
  await type('input-address-zipCode', 'AB1 2CD');
  await press('Confirm address');
  await shows('phone-number');
  // The field already holds the country's prefix, so these ten digits end up as +447400123456. The
  // search is limited to this step, because a digit found elsewhere on the screen would make the
  // lookup ambiguous.
  for (const digit of '7400123456') fireEvent.click(within(screen.getByTestId('account-setup-step-phone-number')).getByText(digit));
  await press('Next');
  await shows('tracking-transparency');
  await press('Don’t allow');

  await shows('financial-details-intro');
  // Comparing the whole list of calls also proves that the details were submitted exactly once.
  expect(submit.mock.calls).toEqual([
    [
      {
        body: expect.objectContaining({
          nationalitiesCountryCodes: { primary: 'GB', secondary: 'IE' },
          taxesCountryCodes: { primary: 'GB', secondary: undefined },
          identifiers: {
            missingNationalityDocuments: false,
            nationality: [{ countryCode: 'GB', type: 'NINO', taxId: 'AB123456C' }],
            taxCountry: [{ countryCode: 'GB', type: 'TAX_ID', taxId: 'AB123456C' }],
          },
          addresses: [expect.objectContaining({ countryCode: 'GB', street: '12 Harbour Lane', city: 'Northwick', zipCode: 'AB1 2CD' })],
          personalDetails: { firstName: 'Nils', lastName: 'Whitlow', birthday: '1990-05-17', phone: '+447400123456' },
        }),
      },
    ],
  ]);
  // Closes the flow and waits until its state is empty, so nothing of it is left when the test
  // ends.
  forceCloseFlow();
  await waitFor(() => expect(getReduxState(getFlow)).toEqual({}));
});

test('who is refused for their date of birth hears that it is that', async () => {
  // Nothing in this body mentions a birthday, so the text expected below can't have been taken
  // from it.
  const body = { code: 'BusinessException', context: { type: 'Whatever' } };
  await session.service.control('answer', { path: '/rest/customers/v1/date-of-birth/validate', status: 400, body });
  const result = await useValidateBirthday.execute({ body: '1990-05-17' });
  // Handling the error is what brings up the message, and that changes what is rendered, hence
  // act.
  act(() => void (result.ok || result.error.handle()));
  expect(await screen.findByText(/can’t open an account with this date of birth/)).toBeTruthy();
});
