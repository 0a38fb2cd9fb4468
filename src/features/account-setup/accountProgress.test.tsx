import { fireEvent, screen, waitFor, within } from '@testing-library/react';
import { amplitudeArch } from '@/core/analytics/amplitude';
import { getReduxState } from '@/core/centralStore/centralStore';
import { socketLayerEvents } from '@/core/socket/connection';
import { getFlow } from '@/features/flows/flowsSlice';
import { forceCloseFlow } from '@/features/flows/openFlow';
import { flows } from '@/features/flows/registerFlows';
import { accountProgress } from '@/store/onboarding/accountProgress';
import { renderInApp, setUpSession } from '@/store/testing';
import { buildProgress } from '~/local-service/newcomers';
import { AccountProgressSteps } from './AccountProgressSteps';
import { AccountProgressWidget } from './AccountProgressWidget';
import { accountSetup } from './registerAccountSetup';

const session = setUpSession({ features: [flows, accountSetup], email: 'nils@example.com' });

const getList = () => within(screen.getByTestId('account-progress-steps'));
const tell = (progress: ReturnType<typeof buildProgress>) =>
  session.service.control('event', { customerId: 41, event: 'customer-account-progress-v2', payload: progress });

test('the list shows what the service says, and leads to the next step alone', async () => {
  const events: string[] = [];
  amplitudeArch.on('logEvent', ({ name, params }) => name.startsWith('account-progress') && events.push(`${name} ${params.sourceUI}`));
  renderInApp(<></>);
  // The log-in has opened it.
  await screen.findByText('Start investing now');
  await waitFor(() => expect(getList().getByText('Takes 6 min')).toBeTruthy());

  // What was asked for before may be answered after it.
  await waitFor(async () => {
    await tell(buildProgress('VERIFY_IDENTITY'));
    await screen.findByText('You’re almost there');
    expect(getList().getByText('Account set up')).toBeTruthy();
  });
  await tell(buildProgress('PERSONAL_DETAILS'));
  await screen.findByText('Start investing now');

  fireEvent.click(getList().getByText('Make your first deposit'));
  fireEvent.click(getList().getByTestId('account-progress-start'));
  await waitFor(() => expect(getReduxState(getFlow).flow).toBe('account-setup'));
  await waitFor(() => expect(screen.queryByTestId('account-progress-steps')).toBeNull());
  forceCloseFlow();
  await waitFor(() => expect(getReduxState(getFlow)).toEqual({}));

  // Nothing left: it goes by itself.
  accountProgress.open({ sourceUI: 'button' });
  await screen.findByTestId('account-progress-steps');
  const { steps, ...rest } = buildProgress('VERIFY_IDENTITY');
  await tell({ ...rest, steps: steps.map((step) => ({ ...step, completed: true })) });
  await waitFor(() => expect(screen.queryByTestId('account-progress-steps')).toBeNull());
  // Whoever goes on with a step hasn't turned away.
  expect(events.filter((event) => event !== 'account-progress-open login')).toEqual([
    'account-progress-open button',
    'account-progress-dismiss button',
  ]);
});

test('a list that can’t be read again stays on home, and is read again with the next connection', async () => {
  renderInApp(<AccountProgressWidget forceLoading={false} marginHorizontal={0} marginTop={0} />);
  const getWidget = () => within(screen.getByTestId('account-progress-widget'));
  await tell(buildProgress('PERSONAL_DETAILS'));
  await waitFor(() => expect(getWidget().getByText('Set up your account')).toBeTruthy());
  const path = '/rest/v3/customers/accounts/progress';
  await session.service.control('answer', { path, status: 500, body: {} });
  expect((await accountProgress.get({ forceFetch: true })).ok).toBe(false);
  expect(getWidget().getByText('Set up your account')).toBeTruthy();
  await session.service.control('answer', { path, status: 200, body: buildProgress('VERIFY_IDENTITY') });
  socketLayerEvents.emit('settled');
  await waitFor(() => expect(getWidget().queryByText('Set up your account')).toBeNull());
  await session.service.control('answer', { path });
});

test('a free share that is over while home is open says so', async () => {
  renderInApp(<AccountProgressWidget forceLoading={false} marginHorizontal={0} marginTop={0} />);
  const expiryDate = new Date(Date.now() + 3000).toISOString();
  await tell({ ...buildProgress('VERIFY_IDENTITY'), steps: [{ name: 'FREE_SHARE', completed: false, additionalDetails: { expiryDate } }] });
  await screen.findByText('Expires in 1 hour');
  expect(await screen.findByText('This offer is over.', {}, { timeout: 5000 })).toBeTruthy();
});

test('who was refused for a while isn’t invited to go on, and reads from when on they may', async () => {
  const context = { type: 'CoolingOffPeriodException', coolingOffDeadline: '2126-01-24T12:00:00Z', reason: 'RISK_TOLERANCE', videos: null };
  const path = '/rest/v1/rejected-customers/validate';
  await session.service.control('answer', { path, status: 400, body: { code: 'BusinessException', context } });
  await session.logIn('ugo@example.com');
  renderInApp(
    <>
      <AccountProgressWidget forceLoading={false} marginHorizontal={0} marginTop={0} />
      <AccountProgressSteps steps={buildProgress('PERSONAL_DETAILS').steps} testID="friend" />
    </>,
  );
  const widget = within(await screen.findByTestId('account-progress-widget'));
  expect(await widget.findByText('Possible again from 24 Jan')).toBeTruthy();
  expect(within(screen.getByTestId('friend')).getByText('Takes 6 min')).toBeTruthy();
  expect(screen.queryByTestId('account-progress-steps')).toBeNull();
  await session.service.control('answer', { path });
});

test('who was rejected is neither “almost there” nor asked to pay in', async () => {
  await session.logIn('neve@example.com');
  renderInApp(<AccountProgressWidget forceLoading={false} marginHorizontal={0} marginTop={0} />);
  const widget = await screen.findByTestId('account-progress-widget');
  await waitFor(() => expect(widget.textContent).toBe('We can’t open your accountWe couldn’t confirm who you are'));
});
