import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { ok } from '@/core/util/result';
import { getFlow, selectOpenFlow } from '@/features/flows/flowsSlice';
import { forceCloseFlow } from '@/features/flows/openFlow';
import { flows } from '@/features/flows/registerFlows';
import { useGetCustomerDueDiligenceInfo } from '@/features/verification/dueDiligence';
import { Customer } from '@/store/customer/customerActions';
import { press, pressButton, renderInApp, setUpSession } from '@/store/testing';
import { fetchProAccountApplication } from './pro-upgrade/proAccountApplication';
import { type ProUpgradeStepName, proUpgradeSteps } from './pro-upgrade/proUpgradeSteps';
import { useSubmitProAccountApplication } from './proAccountCalls';
import { getIsEligibleForPro, proAccountStatusSlice, selectProAccountStatus } from './proAccountStatus';
import { accounts } from './registerAccounts';

const session = setUpSession({ features: [flows, accounts], email: 'bruno@example.com' });
beforeEach(() => void renderInApp(<></>));

const getPath = () => getReduxState(selectOpenFlow)?.graphPath.map(({ step }) => proUpgradeSteps.toName(step));
const reach = (name: ProUpgradeStepName) => waitFor(() => expect(getPath()?.at(-1)).toBe(name));
const hasClosed = () => waitFor(() => expect(getReduxState(getFlow)).toEqual({}));
const open = () => Customer.actions.openProAccountUpgrade({ sourceUI: 'more-menu', isUserInitiated: true });

/** Of the step on top: those beneath stay drawn. */
async function goOn() {
  await new Promise((resolve) => setTimeout(resolve, 450));
  await waitFor(() => expect(screen.getAllByTestId('flow-next-button').at(-1)!.getAttribute('aria-busy')).not.toBe('true'));
  fireEvent.click(screen.getAllByTestId('flow-next-button').at(-1)!);
}

test('nobody gives up their protection by accident, and two of three criteria need evidence', async () => {
  expect(getIsEligibleForPro()).toBe(true);
  open();
  await reach('intro');
  await goOn();
  await reach('overview');
  await goOn();
  fireEvent.click(await screen.findByTestId('pro-upgrade-overview-understood'));
  expect(getPath()?.at(-1)).toBe('overview');
  await goOn();

  await reach('trading-risks');
  fireEvent.click(await screen.findByTestId('answer-NO'));
  await screen.findByText(/stay as you are/);
  await goOn();
  await new Promise((resolve) => setTimeout(resolve, 300));
  expect(getPath()?.at(-1)).toBe('trading-risks');
  fireEvent.click(screen.getByTestId('answer-YES'));
  await goOn();
  await reach('knowledge');
  fireEvent.click((await screen.findAllByTestId('answer-YES')).at(-1)!);
  await goOn();

  // There is an application now, and no way back from it.
  await waitFor(() => expect(getPath()).toEqual(['upgrade-criteria']));
  fireEvent.click(await screen.findByTestId('add-evidence-experience'));
  await reach('criteria-evidence');
  const texts = { role: 'Trader', employer: 'Alder & Finch', linkedin: 'linkedin.com/in/bruno' };
  for (const [name, value] of Object.entries(texts)) {
    fireEvent.change(await screen.findByTestId(`experience-${name}`), { target: { value } });
  }
  // A press too many loses nothing of it.
  await press(screen.getAllByTestId('screen-header-close-button').at(-1)!);
  await press(await screen.findByText('Cancel'));
  await press(screen.getAllByTestId('screen-header-back-button').at(-1)!);
  await reach('upgrade-criteria');
  await pressButton('Close');
  await press(await screen.findByText('Cancel'));
  act(() => void dispatch(proAccountStatusSlice.actions.setTradesEvidence(['statement.pdf'])));
  await press(await screen.findByTestId('remove-evidence-trades'));
  await press(await screen.findByTestId('add-evidence-portfolio'));
  await press(await screen.findByText('Cancel'));
  await press(await screen.findByTestId('add-evidence-experience'));
  await reach('criteria-evidence');
  expect(await screen.findByTestId('experience-role')).toHaveProperty('value', 'Trader');
  await goOn();
  await reach('upgrade-criteria');
  await screen.findByText('One is done.');
  await goOn();
  await new Promise((resolve) => setTimeout(resolve, 300));
  expect(getPath()).toEqual(['upgrade-criteria']);

  const path = '/rest/v1/pro-account/applications';
  await session.service.control('answer', { path, status: 400, body: { code: 'InternalError' } });
  dispatch(proAccountStatusSlice.actions.deleteEvidenceForCriterionType('experience'));
  await screen.findByText(/went wrong/);
  await session.service.control('answer', { path });
  // It couldn't be taken back, and so it is still there.
  await screen.findByText('One is done.');

  // Pressed while the application is handed in, they neither lead away from what became of that nor take anything out of it.
  const submit = jest.spyOn(useSubmitProAccountApplication, 'execute').mockImplementation(async () => {
    fireEvent.click(screen.getByTestId('add-evidence-trades'));
    await new Promise((resolve) => setTimeout(resolve, 450));
    fireEvent.click(screen.getByTestId('remove-evidence-trades'));
    await new Promise((resolve) => setTimeout(resolve, 300));
    return ok(undefined as never);
  });
  dispatch(proAccountStatusSlice.actions.setTradesEvidence(['statement.pdf']));
  await screen.findByText(/Two are done/);
  await goOn();
  await reach('pending');
  expect(getReduxState(selectProAccountStatus)).toMatchObject({ trades: ['statement.pdf'] });
  submit.mockRestore();
  forceCloseFlow();
  await hasClosed();
});

test('what became of an application is told once', async () => {
  await session.logIn('hedda@example.com');
  const readNews = () => useGetCustomerDueDiligenceInfo.execute({}, { staleAfterMs: 0 });
  expect(await readNews()).toMatchObject({ data: { currentFlow: 'pro-account-applications' } });
  open();
  await reach('rejected');
  await screen.findByText('You stay a retail client');
  await goOn();
  await hasClosed();
  expect(await fetchProAccountApplication()).toMatchObject({ applicationStatus: 'completed' });
  expect(await readNews()).toMatchObject({ data: '' });
  open();
  await reach('intro');
});
