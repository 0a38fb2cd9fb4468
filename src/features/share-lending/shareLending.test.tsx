/*
 * Runs share lending end to end against a controllable test service: tests dispatch actions or
 * press buttons, then look at the open flow, the stored status and the requests sent. Session and
 * service outlive a single test, so the status one test leaves behind is where the next one
 * starts, and their order matters. Spies on the status change and on the dashboard screen show
 * what was sent and opened. The last two tables check the projection and the reading check as
 * plain functions.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import type { EndpointError } from '@/core/api/endpointTypes';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { useGlobalLoaderStore } from '@/core/ui/components/globalLoader';
import { flowsSlice, selectOpenFlow, setStepStateCreator } from '@/features/flows/flowsSlice';
import { completeFlowStep } from '@/features/flows/flowSteps';
import { forceCloseFlow } from '@/features/flows/openFlow';
import { flows } from '@/features/flows/registerFlows';
import { CreatePieStateManagerActions } from '@/features/pie-creation/createPieState';
import { createEquityQuantityOrder } from '@/features/trading/equityOrderEndpoints';
import { fetchAccountTradingData } from '@/store/account/accountTradingData';
import { renderInApp, setUpSession } from '@/store/testing';
import { InstrumentShareLendingFlyoutContent } from './instrument/InstrumentShareLendingFlyoutContent';
import { InstrumentExploreFurtherEarnInterestItem } from './InstrumentExploreFurtherEarnInterestItem';
import { getShareLendingProjection } from './opt-in/projection';
import { hasReadToEnd } from './opt-in/readToEnd';
import { shareLendingSlice } from './opt-in/shareLendingSlice';
import { shareLendingSteps } from './opt-in/shareLendingSteps';
import { shareLending } from './registerShareLending';
import {
  useGetInstrumentShareLendingInfo,
  useGetShareLendingEstimatedIncome,
  useGetShareLendingOverview,
  useGetShareLendingStatus,
  useSetShareLendingStatus,
} from './shareLendingEndpoints';
import { useGetShareLendingDailyPaymentDetails, useGetShareLendingDailyPayments } from './shareLendingPayments';
import { shareLendingDashboardTabScreen } from './shareLendingScreens';
import { getShareLendingStatus } from './shareLendingStatus';

/**
 * The slice's reducers do nothing, so without the shareLending feature registered here no
 * dispatched action would have an effect.
 */
const session = setUpSession({ features: [flows, shareLending] });
const { openOptInFlow, openOptInFlowOrDashboard, updateStatus } = shareLendingSlice.actions;
const { toStepId } = shareLendingSteps;
const sourceUI = 'test';
const statusPath = '/rest/trading/v1/share-lending/account/status';
const openDashboard = jest.spyOn(shareLendingDashboardTabScreen, 'open');
/**
 * Spies still call through, so changes do reach the service. Calls made through the endpoint
 * property aren't counted here, which lets a test change the status as if from elsewhere.
 */
const put = jest.spyOn(useSetShareLendingStatus, 'execute');
// Clears the recorded calls only; the spies stay in place.
beforeEach(() => jest.clearAllMocks());

/**
 * The last entry of the path is the step on screen. Without an open flow this is undefined.
 */
const getStep = () => getReduxState(selectOpenFlow)?.graphPath.at(-1)?.step;
const reach = (name: Parameters<typeof toStepId>[0]) => waitFor(() => expect(getStep()).toBe(toStepId(name)));
const hasClosed = () => waitFor(() => expect(getReduxState(selectOpenFlow)).toBeUndefined());
/**
 * For checks that something did not happen: waitFor would pass at once there, before a late
 * request had its chance.
 */
const wait = () => new Promise((resolve) => setTimeout(resolve, 200));

/**
 * Opens the flow and completes step after step in table order, stopping on the given one without
 * completing it.
 */
async function goTo(last: Parameters<typeof toStepId>[0]) {
  dispatch(openOptInFlow({ sourceUI }));
  await reach('how-it-works');
  for (const name of shareLendingSteps.names) {
    await reach(name);
    if (name === last) return;
    // The risks can't be completed until they count as read, so that state is set directly in
    // place of scrolling.
    if (name === 'risks-overview') dispatch(setStepStateCreator(toStepId(name))({ isNextEnabled: true }));
    completeFlowStep(toStepId(name));
  }
}

test('whoever never agreed reads of the risks first, and switches nothing on by a look at an instrument', async () => {
  renderInApp(
    <>
      <InstrumentExploreFurtherEarnInterestItem instrument={{ ticker: 'HLCN_EQ' }} />
      <InstrumentShareLendingFlyoutContent ticker="HLCN_EQ" close={() => {}} />
    </>,
  );
  const earn = await screen.findByTestId('share-lending-flyout-earn-interest-button');
  expect((await screen.findByTestId('share-lending-rate')).textContent).toBe('14.20%');
  expect(screen.queryByTestId('share-lending-value')).toBeNull();
  fireEvent.click(earn);
  await reach('how-it-works');
  // Opening the flow alone must leave the status as it was and send nothing.
  expect([getShareLendingStatus(), put.mock.calls]).toEqual(['EMPTY', []]);
  // As after a session that ran out: it says nothing of what the customer wants.
  forceCloseFlow();
  await hasClosed();
  await wait();
  expect(put).not.toHaveBeenCalled();
});

test('who leaves without a decision takes nothing back that they have agreed to on another device', async () => {
  renderInApp(<></>);
  // Taken from the endpoint and not from the spied hook, so this change isn't among the calls that
  // put must not have seen.
  const { execute } = useSetShareLendingStatus.endpoint;
  dispatch(openOptInFlow({ sourceUI }));
  await reach('how-it-works');
  await execute({ body: { status: 'ACCEPTED' } });
  dispatch(flowsSlice.actions.close(undefined));
  await hasClosed();
  // The status is ACCEPTED although this flow was closed undecided: leaving must not overwrite it
  // with a refusal.
  await waitFor(() => expect(getShareLendingStatus()).toBe('ACCEPTED'));
  await wait();
  expect(put).not.toHaveBeenCalled();
  // Puts the service back to undecided and reads it anew, with no cached answer accepted, because
  // the next test starts from there.
  await execute({ body: { status: 'EMPTY' } });
  await useGetShareLendingStatus.execute({}, { staleAfterMs: 0 });
});

test('consent is given once, after all of it was read, and leads to the dashboard', async () => {
  renderInApp(<></>);
  await goTo('risks-overview');
  // Completed without being marked as read, so the flow has to stay on this step.
  completeFlowStep(toStepId('risks-overview'));
  await wait();
  expect(getStep()).toBe(toStepId('risks-overview'));
  dispatch(flowsSlice.actions.close(undefined));
  await hasClosed();
  // Here, unlike in the test before, nobody has agreed in the meantime, and leaving is stored as
  // not interested.
  await waitFor(() => expect(getShareLendingStatus()).toBe('NOT_INTERESTED'));
  // Forgets what leaving has sent, so that the counts below are about the consent alone.
  put.mockClear();

  await goTo('confirmation');
  completeFlowStep(toStepId('confirmation'));
  await wait();
  expect(put).not.toHaveBeenCalled();
  dispatch(setStepStateCreator(toStepId('confirmation'))({ isNextEnabled: true }));
  // Nobody can go back from it while it is sent.
  const covers: boolean[] = [];
  // Records the masking loader at each change of its store. Exactly [true, false] is expected
  // further down: put up once and taken away once.
  const unsubscribe = useGlobalLoaderStore.subscribe((loaders) => void covers.push(loaders['with-mask']));
  completeFlowStep(toStepId('confirmation'));
  // Completed twice in a row like a double press, yet only one request may go out.
  completeFlowStep(toStepId('confirmation'));
  await reach('success');
  unsubscribe();
  expect(covers).toEqual([true, false]);
  expect(put.mock.calls).toEqual([[{ body: { status: 'ACCEPTED' } }]]);
  completeFlowStep(toStepId('success'));
  await waitFor(() => expect(openDashboard).toHaveBeenCalledWith({ sourceUI: 'opt-in-success' }, { strategy: 'modal' }));
  await hasClosed();
  expect(put).toHaveBeenCalledTimes(1);

  dispatch(openOptInFlow({ sourceUI }));
  dispatch(openOptInFlowOrDashboard({ sourceUI }));
  // One of the two openings is that of the success step, so one more has come since. The customer
  // has agreed by now, and no flow opens.
  await waitFor(() => expect(openDashboard).toHaveBeenCalledTimes(2));
  expect(getReduxState(selectOpenFlow)).toBeUndefined();
});

test('who is making a pie hears why lending has to wait', async () => {
  renderInApp(<></>);
  CreatePieStateManagerActions.setMainScreen('createCustomPie');
  dispatch(openOptInFlow({ sourceUI, forceOpen: true }));
  expect(await screen.findByText(/already making a pie/)).toBeTruthy();
  expect(getReduxState(selectOpenFlow)).toBeUndefined();
  // Alert and pie state are global and would otherwise reach into the tests that follow.
  closeAllAlerts();
  CreatePieStateManagerActions.reset();
});

test('a refused change changes nothing, and after a lost answer the truth is read before another one is sent', async () => {
  renderInApp(<></>);
  // Makes the status path answer 403 until control is called again without a status, as happens
  // below.
  await session.service.control('answer', { path: statusPath, status: 403 });
  dispatch(updateStatus({ status: 'REJECTED', sourceUI }));
  await waitFor(() => expect(put).toHaveBeenCalled());
  // Waits for the refusal itself; right after the call the status would be unchanged in any case.
  // ACCEPTED is what the consent test has left.
  await put.mock.results[0]!.value;
  expect(getShareLendingStatus()).toBe('ACCEPTED');
  await session.service.control('answer', { path: statusPath });

  const { execute } = useSetShareLendingStatus.endpoint;
  const handle = jest.fn();
  // Plays a change that arrives although its answer is lost: the real request goes through first,
  // then the path is set to fail, and the caller gets an unknown error. From then on reading the
  // status fails too.
  const lose = async (...args: Parameters<typeof execute>) => {
    await execute(...args);
    await session.service.control('answer', { path: statusPath, status: 500 });
    return {
      ok: false as const,
      error: { type: 'unknown', statusCode: null, info: null, endpointId: '', handle } as unknown as EndpointError<{}>,
    };
  };
  put.mockClear();
  put.mockImplementationOnce(lose as never);
  dispatch(updateStatus({ status: 'REJECTED', sourceUI }));
  await waitFor(() => expect(handle).toHaveBeenCalled());
  // Neither the old nor the new value may be claimed here, as nobody can tell which one holds.
  expect(getShareLendingStatus()).toBeUndefined();
  await session.service.control('answer', { path: statusPath });
  dispatch(updateStatus({ status: 'REJECTED', sourceUI }));
  await waitFor(() => expect(getShareLendingStatus()).toBe('REJECTED'));
  // Still the one lost request: the second dispatch finds REJECTED already in force when it reads,
  // and has nothing left to send.
  expect(put).toHaveBeenCalledTimes(1);
});

test('what lending would bring counts the shares of an order that was filled later, and no funds', async () => {
  // A failed request and a ticker without an entry both count as 0, so that there are numbers to
  // compare.
  const getIncome = async (ticker = 'HLCN_EQ') => {
    const income = await useGetShareLendingEstimatedIncome.execute({});
    return (income.ok && income.data.earningsByTicker[ticker]) || 0;
  };
  // The account's figures are fetched before the first reading as well, so the two readings differ
  // by the order of 2 shares.
  await fetchAccountTradingData();
  const before = await getIncome();
  const placed = await createEquityQuantityOrder.execute({
    body: {
      ...{ instrumentCode: 'HLCN_EQ', currencyCode: 'GBP', orderType: 'MARKET', quantity: 2 },
      ...{ timeValidity: 'GOOD_TILL_CANCEL', enabledExtendedMarketHours: false },
    },
  });
  expect(placed.ok).toBe(true);
  // Its answer has told of nothing here: the account's figures do.
  await fetchAccountTradingData();
  expect(await getIncome()).toBeGreaterThan(before);
  expect(await getIncome('WRLD_EQ')).toBe(0);
});

test('an account that can’t lend says so and asks nothing, and what one has earned adds up', async () => {
  await session.logIn('bruno@example.com');
  const read = jest.spyOn(useGetShareLendingStatus, 'execute');
  renderInApp(<></>);
  dispatch(openOptInFlowOrDashboard({ sourceUI }));
  expect(await screen.findByText(/can’t be lent/)).toBeTruthy();
  // The refusal comes from what is known of the account, without a request for its status.
  expect(read).not.toHaveBeenCalled();
  closeAllAlerts();

  await session.logIn('wilma@example.com');
  await session.service.control('answer', { path: statusPath, status: 500 });
  // Drops the status held so far, so that it has to be read and runs into the 500 set above.
  useGetShareLendingStatus.reset({});
  dispatch(openOptInFlowOrDashboard({ sourceUI }));
  fireEvent.click(await screen.findByTestId('modal-alert-button-0'));
  await session.service.control('answer', { path: statusPath });
  dispatch(openOptInFlowOrDashboard({ sourceUI }));
  // A single opening in all: the attempt during the failure ended in an alert and opened nothing.
  await waitFor(() => expect(openDashboard).toHaveBeenCalledTimes(1));
  const overview = await useGetShareLendingOverview.execute({});
  const facts = await useGetInstrumentShareLendingInfo.execute({ query: { ticker: 'HLCN_EQ' } });
  expect(facts).toMatchObject({ ok: true, data: { demand: 'HIGH', lentOutShares: 14 } });

  // Summed in whole hundredths, since fractions drift: 0.1 + 0.2 gives 0.30000000000000004, but 10
  // + 20 is exactly 30, and dividing by 100 at the end gives 0.3.
  let total = 0;
  // Walks through the pages from the newest on. The first request has no olderThan; each later one
  // passes the date of the last payment received, until hasNext is false.
  for (let olderThan: string | undefined, hasNext = true; hasNext;) {
    const page = await useGetShareLendingDailyPayments.endpoint.execute({ query: { olderThan } });
    if (!page.ok) throw new Error(page.error.type);
    for (const { interest } of page.data.payments) total += Math.round(interest * 100);
    olderThan = page.data.payments.at(-1)?.paymentDate;
    hasNext = page.data.pagination.hasNext;
    // Only the last page gets past this. The parts of its last payment must add up to that day's
    // interest, again in hundredths.
    if (hasNext) continue;
    const last = page.data.payments.at(-1)!;
    const day = await useGetShareLendingDailyPaymentDetails.execute({ path: { id: last.transactionId } });
    const parts = day.ok ? day.data.payments : [];
    expect(parts.reduce((sum, { interest }) => sum + Math.round(interest * 100), 0)).toBe(Math.round(last.interest * 100));
  }
  expect(overview.ok && overview.data.interest.total).toBe(total / 100);
});

// Simple interest: 10,000 at 0.02 over 10 years is 2000, and spread over 3650 days about 0.548 a
// day. In the second row 333.33 × 0.0365 is 12.1665, rounded to 12.17.
test.each([
  [{ amount: 10_000, interestRate: 0.02, years: 10 }, 2000, 0.548],
  [{ amount: 333.33, interestRate: 0.0365, years: 1 }, 12.17, 0.033],
  [{ amount: 5000, interestRate: 0, years: 30 }, 0, 0],
])('projects %j without interest on interest', (given, projectedInterest, dailyInterest) => {
  const projection = getShareLendingProjection(given);
  expect(projection.projectedInterest).toBe(projectedInterest);
  expect(projection.dailyInterest).toBeCloseTo(dailyInterest, 3);
});

// What can be seen reaches to offset + visible − covered. Under the buttons that is 0 + 700 − 100
// = 600, short of 650; scrolled by 50 it is exactly 650, which is enough. A covered height of 0
// means not measured yet, so the second row is unread although 700 exceeds 650.
test.each([
  ['nothing measured yet', { offset: 0, visible: 0, covered: 0, end: 0 }, false],
  ['its buttons not measured yet', { offset: 0, visible: 700, covered: 0, end: 650 }, false],
  ['its last lines under the buttons', { offset: 0, visible: 700, covered: 100, end: 650 }, false],
  ['scrolled to its end', { offset: 50, visible: 700, covered: 100, end: 650 }, true],
  ['short enough to be seen whole', { offset: 0, visible: 700, covered: 100, end: 300 }, true],
])('a text with %s', (_name, reading, isRead) => expect(hasReadToEnd(reading)).toBe(isRead));
