/*
 * Tries the making of a pie against a test service: how the flow starts and ends, and what
 * createPie and createManualInvestPie do when an answer is lost, late or refused, or when they are
 * called twice. The choices go into the create-pie store first, mostly through begin, because both
 * functions read them from there. Tests of the making then compare the outcome with what the
 * service holds, fetched afresh by countPies and readCreatedPie. What a test changes in the
 * service's answers it sets back before it ends, as the next one talks to the same service.
 */
import { screen, waitFor } from '@testing-library/react';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { closeLayers } from '@/core/layout/layers';
import { getOpenScreens } from '@/core/layout/places';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { noteInput, noteMovement } from '@/core/util/hastyPresses';
import { delay } from '@/core/util/time';
import { ensureAccountHasUnrestrictedTrading } from '@/features/account-setup/ensureAccountHasUnrestrictedTrading';
import { useGetCustomerCloseOnlyReason } from '@/features/customer-details/closeOnlyReason';
import { useInstrumentsStore } from '@/features/instruments/instrumentsStore';
import { getMaxInstrumentsPerPie } from '@/features/instruments/pieCreationLimits';
import { instruments } from '@/features/instruments/registerInstruments';
import { notifications } from '@/features/notifications/registerNotifications';
import { ChoosePieTypeToCreateScreenId, CreateCustomPieScreenId } from '@/features/pies/createPieScreenIds';
import { fetchAllPies, fetchPie } from '@/features/pies/fetchPies';
import { generateCreatePieInitialAutoInvestmentPlan } from '@/features/pies/initialPlan';
import { pieArch } from '@/features/pies/pieArch';
import { calculatePieTotalValue } from '@/features/pies/pieFacts';
import { useExecutePieInvest } from '@/features/pies/pieOrderEndpoints';
import { pieRebalanceScreen } from '@/features/pies/pieRebalanceScreens';
import { piesSlice } from '@/features/pies/piesSlice';
import { getAllPies, getPie } from '@/features/pies/pieStore';
import { pies } from '@/features/pies/registerPies';
import { notificationsSlice } from '@/store/customer/notificationsSlice';
import { pressButton, renderInApp, setUpSession } from '@/store/testing';
import { CreatePieStateManagerActions, getCreatePieStateManagerValue } from '../createPieState';
import { getIsPieCreationInProgress } from '../getIsPieCreationInProgress';
import { pieCreation } from '../registerPieCreation';
import { shareEqually } from '../targetShares';
import { createManualInvestPie, createPie } from './createPie';
import { CreatePieActions, getCreatePieValue } from './createPieStore';
import { openCreatePie } from './openCreatePie';

const session = setUpSession({ features: [instruments, notifications, pies, pieCreation] });

/**
 * The first test also expects openCreatePie to make exactly these of the same three tickers,
 * shares and issues included.
 */
const slices = shareEqually(['WRLD_EQ', 'GILT_EQ', 'MEMSH_EQ'].map((ticker) => ({ ticker, expectedShare: 0.1, issues: [] })));
/**
 * Fetches before it counts, so a pie that the service made without the app hearing of it is
 * counted too.
 */
const countPies = async (name: string): Promise<number> => {
  await fetchAllPies(true);
  return getAllPies().filter(({ settings }) => settings.name === name).length;
};

/**
 * Both resets come first: they forget the pie made before, so the next call makes a new one
 * instead of changing that, and they would wipe the choices if they came later. With MANUAL,
 * getPlanFields gives nothing and the pie is sent without a plan.
 */
function begin(name: string): void {
  CreatePieStateManagerActions.reset();
  CreatePieActions.reset();
  CreatePieActions.setSlices(slices);
  CreatePieActions.setName(name);
  CreatePieActions.setInvestingPlanType('MANUAL');
}

/**
 * The customer who stays on the page. Without this, followPage would count them as gone and the
 * steps after a wait would stop.
 */
const isHere = () => true;

test('one pie is made at a time, and the way out leaves nothing behind', async () => {
  await appLocalStorage.set('hasSeenReadyMadePiesDisclaimer_v2', true);
  expect(await openCreatePie({ mode: 'create-custom-pie', initialTickers: ['WRLD_EQ', 'GILT_EQ', 'MEMSH_EQ'], sourceUI: 'home' })).toBe(
    true,
  );
  expect(getOpenScreens().map(({ screenId }) => screenId)).toContain(CreateCustomPieScreenId);
  expect(getCreatePieValue('customPie').slices).toEqual(slices);
  expect([getIsPieCreationInProgress(), getCreatePieStateManagerValue('pieType')]).toEqual([true, 'custom']);
  expect(getReduxState(notificationsSlice.selectors.selectIsSuspended)).toBe(true);
  // runCreatePieFlow turns a start away while another flow is being followed.
  expect(await openCreatePie({ mode: 'choose-pie-type' })).toBe(false);

  // The event is emitted once, when the last screen has gone, so the wait has to begin before the
  // layers close. The id is undefined because no pie was made.
  const finished = pieArch.waitFor('createPieFlowFinished');
  closeLayers({ maxZIndex: 0 });
  expect(await finished).toEqual({ pieId: undefined });
  expect([getIsPieCreationInProgress(), getCreatePieValue('customPie').slices]).toEqual([false, []]);
  await waitFor(() => expect(getReduxState(notificationsSlice.selectors.selectIsSuspended)).toBe(false));

  expect(await openCreatePie({ mode: 'choose-pie-type' })).toBe(true);
  expect(getCreatePieStateManagerValue('mainScreen')).toBe(ChoosePieTypeToCreateScreenId);
  closeLayers({ maxZIndex: 0 });
  await waitFor(() => expect(getIsPieCreationInProgress()).toBe(false));
});

test('who may only sell is told before they put a pie together, choose what to pay in, or review what would be rebalanced', async () => {
  const path = '/rest/trading/v1/customers/close-only-reason';
  await session.service.control('answer', { path, status: 200, body: 'RISK_TOLERANCE' });
  // Drops an answer kept from before, so that the next check asks the service and gets the one set
  // above.
  useGetCustomerCloseOnlyReason.reset({});
  // Nothing of its own is rendered, but the alerts need a mounted app to be found in.
  renderInApp(<></>);
  await fetchAllPies(true);
  const [pie] = getAllPies();
  const starts = [
    () => openCreatePie({ mode: 'create-custom-pie' }),
    () => dispatch(piesSlice.actions.openInvest({ pieId: pie!.id, sourceUI: 'test' })),
    () => pieRebalanceScreen.open({ pieId: pie!.id, sourceUI: 'test' }),
  ];
  for (const start of starts) {
    // Not awaited: the start may wait for the alert to be answered, and that happens further down.
    void start();
    expect(await screen.findByText(/You can’t buy for now/)).toBeTruthy();
    expect(getOpenScreens()).toEqual([]);
    await pressButton('Got it');
    await waitFor(() => expect(screen.queryByText(/You can’t buy for now/)).toBeNull());
  }
  await session.service.control('answer', { path });

  // Nobody is held up for long by an answer that doesn't come.
  await session.service.control('delay', { path, ms: 20_000 });
  useGetCustomerCloseOnlyReason.reset({});
  // The service takes 20 seconds, the check may take less than 10. So it has to stop waiting by
  // itself, and then lets the customer through.
  const askedAt = Date.now();
  expect(await ensureAccountHasUnrestrictedTrading()).toBe(true);
  expect(Date.now() - askedAt).toBeLessThan(10_000);
  await session.service.control('delay', { path, ms: 0 });
  useGetCustomerCloseOnlyReason.reset({});
});

test('a watchlist that is longer than a pie can be fills one, and no more', async () => {
  // Must be more than a pie can hold, or nothing would be cut off. With a limit of 50, T0_EQ to
  // T49_EQ would be kept, in the order given.
  const tickers = Array.from({ length: 60 }, (_, index) => `T${index}_EQ`);
  expect(await openCreatePie({ mode: 'create-custom-pie', initialTickers: tickers })).toBe(true);
  expect(getCreatePieValue('customPie').slices.map(({ ticker }) => ticker)).toEqual(tickers.slice(0, getMaxInstrumentsPerPie()));
  closeLayers({ maxZIndex: 0 });
  // A flow that is still open would make the next test's openCreatePie answer false.
  await waitFor(() => expect(getIsPieCreationInProgress()).toBe(false));
});

test('a pie begins with what the account may buy in fractions, or not at all, and says what it leaves out', async () => {
  renderInApp(<></>);
  const common = { category: 'EQUITY', tradable: true };
  // The two fail for different reasons: JADE_EQ can be bought in fractions but has a dealer
  // exclusion, WHOL_EQ has no exclusion but a precision of 0, so whole units only. ALDR_EQ isn't
  // listed here and is still expected to be kept.
  const instrumentsByTicker = {
    JADE_EQ: { ...common, fullName: 'Jade Rivers', quantityPrecision: 2, dealerExclusions: ['KORAUK'] },
    WHOL_EQ: { ...common, fullName: 'Wholesome Foods', quantityPrecision: 0 },
  };
  useInstrumentsStore.setState({ instrumentsByTicker: instrumentsByTicker as never });
  // The one ticker is left out, which leaves no slice to begin with, so no flow starts.
  expect(await openCreatePie({ mode: 'create-custom-pie', initialTickers: ['JADE_EQ'] })).toBe(false);
  expect(await openCreatePie({ mode: 'create-custom-pie', initialTickers: ['JADE_EQ', 'ALDR_EQ', 'WHOL_EQ'] })).toBe(true);
  expect(await screen.findByText(/can’t hold Jade Rivers, Wholesome Foods/)).toBeTruthy();
  expect(getCreatePieValue('customPie').slices.map(({ ticker }) => ticker)).toEqual(['ALDR_EQ']);
  closeLayers({ maxZIndex: 0 });
  await waitFor(() => expect(getIsPieCreationInProgress()).toBe(false));
});

const path = '/rest/autoinvest/buckets';

test('a pie whose answer got lost is found, told from another of that name, and not made again', async () => {
  begin('Twin');
  await createPie(isHere);
  const first = getCreatePieStateManagerValue('createdPieId');
  // The same name again, with the first pie's id forgotten: a search by name alone could now take
  // the first pie for the second.
  begin('Twin');
  await session.service.control('lose-answer', { path, status: 500 });
  expect(await createPie(isHere)).toBe('created');
  await session.service.control('lose-answer', { path });
  expect(getCreatePieStateManagerValue('createdPieId')).not.toBe(first);
  // The id is known by now, so make goes to updateCreatedPie, which finds the same terms and
  // shares and keeps the pie. The count stays at 2.
  expect(await createPie(isHere)).toBe('created');
  expect(await countPies('Twin')).toBe(2);
});

/**
 * Equal parts, rounded down to cents so that they don't add up to more than the total: 30 over
 * three tickers gives 10 each, 1e7 gives 3333333.33 each, which is 0.01 short.
 */
const split = (total: number, tickers = slices.map(({ ticker }) => ticker)) =>
  tickers.map((ticker) => ({ ticker, change: Math.floor((total / tickers.length) * 100) / 100 }));
const readCreatedPie = async () => {
  const pieId = getCreatePieStateManagerValue('createdPieId')!;
  await fetchPie(pieId, true);
  return getPie(pieId)!;
};

test('a first deposit whose answer got lost is found in the pie, also when it comes there late', async () => {
  begin('Late');
  // Taken before the spy is in place; the mock would otherwise call itself.
  const { fetch } = globalThis;
  const spy = jest.spyOn(globalThis, 'fetch').mockImplementation((input, init) => {
    if (!(init?.method === 'POST' && String(input).includes('/fund?'))) return fetch(input, init);
    // The app is told at once that the request failed, while the real one leaves a second later. A
    // look at the pie straight after the failure would find nothing yet.
    setTimeout(() => void fetch(input, init), 1000);
    return Promise.reject(new TypeError('Network request failed'));
  });
  const outcome = await createManualInvestPie(30, split(30), isHere);
  // Before the expectations, so that a failing one doesn't leave the mock to later tests.
  spy.mockRestore();
  expect(outcome).toBe('created');
  expect(await countPies('Late')).toBe(1);
  expect((await readCreatedPie()).action).toMatchObject({ type: 'INVEST' });
});

test('after a refused first deposit the same pie is bought as it was chosen since', async () => {
  begin('First thought');
  // The pie is made and stays empty, since the deposit is refused. Its id is kept, and the next
  // call goes on with it.
  expect(await createManualInvestPie(1e7, split(1e7), isHere)).toBe('error');
  CreatePieActions.setName('Second thought');
  CreatePieActions.setSlices(shareEqually(['ALDR_EQ', 'GILT_EQ'].map((ticker) => ({ ticker, expectedShare: 0.5, issues: [] }))));
  // Neither try has a plan, so the terms are equal and the pie is renamed and given the new
  // slices, not deleted and made again.
  expect(await createManualInvestPie(30, split(30, ['ALDR_EQ', 'GILT_EQ']), isHere)).toBe('created');
  expect([await countPies('First thought'), await countPies('Second thought')]).toEqual([0, 1]);
  const { instruments, action } = await readCreatedPie();
  expect(instruments.map(({ ticker, expectedShare }) => [ticker, expectedShare])).toEqual([
    ['ALDR_EQ', 0.5],
    ['GILT_EQ', 0.5],
  ]);
  expect(action).toMatchObject({ type: 'INVEST' });
});

test('a first deposit that arrived after all isn’t made again, whatever was chosen since', async () => {
  begin('Paid');
  expect(await createManualInvestPie(1e7, split(1e7), isHere)).toBe('error');
  const pieId = getCreatePieStateManagerValue('createdPieId')!;
  const query = { distributionType: 'BY_TARGETS' } as const;
  // Goes straight to the endpoint, so the flow knows nothing of this deposit, just as if the first
  // one had arrived after its failure was reported.
  await useExecutePieInvest.execute({ path: { pieId }, query, body: { amount: 30, orders: split(30) } });
  CreatePieActions.setName('Paid twice');
  // updateCreatedPie sees the money before it changes anything, so the new name isn't sent and the
  // 60 isn't added to the 30.
  expect(await createManualInvestPie(60, split(60), isHere)).toBe('abort');
  const { settings, result } = await readCreatedPie();
  expect([settings.name, Math.round(calculatePieTotalValue({ result }))]).toEqual(['Paid', 30]);
});

test('who would rather have a plan after all gets one pie, with the plan', async () => {
  begin('Planned');
  expect(await createManualInvestPie(1e7, split(1e7), isHere)).toBe('error');
  CreatePieActions.setInvestingPlanType('AUTOINVEST');
  // The first deposit is part of the terms. 100 differs from having no plan, and 50 differs from
  // 100, so both rounds delete the empty pie and make another, and the count stays at 1.
  for (const initialInvestmentAmount of [100, 50]) {
    const limits = { initialMin: 10, initialMax: 1000, recurringMin: 10, minInvestment: 10 };
    CreatePieActions.setAutoInvestmentPlan({ ...generateCreatePieInitialAutoInvestmentPlan(limits), initialInvestmentAmount });
    expect(await createPie(isHere)).toBe('created');
    expect(await countPies('Planned')).toBe(1);
    expect((await readCreatedPie()).settings).toMatchObject({
      initialInvestment: initialInvestmentAmount,
      recurringPayment: { amount: 100 },
    });
  }
});

test('who confirms twice at once pays once', async () => {
  begin('Impatient');
  // Both start before either has made a pie. Which of them wins doesn't matter, so the outcomes
  // are sorted.
  const outcomes = await Promise.all([createManualInvestPie(30, split(30), isHere), createManualInvestPie(30, split(30), isHere)]);
  expect(outcomes.toSorted()).toEqual(['created', 'error']);
  expect(await countPies('Impatient')).toBe(1);
  // Passes within 0.5 of 30; a second deposit would bring it to about 60.
  expect(calculatePieTotalValue(await readCreatedPie())).toBeCloseTo(30, 0);
});

test('a new pie gets its money, however quickly its customer has agreed to wait for a market', async () => {
  closeLayers({ animated: false });
  renderInApp(<></>);
  begin('Waiting');
  const orders = split(30, ['WRLD_EQ', 'LNTN_EQ']);
  CreatePieActions.setSlices(shareEqually(orders.map(({ ticker }) => ({ ticker, expectedShare: 0.5, issues: [] }))));
  // Not awaited yet: it is held up by the question about closed markets, which is answered below.
  const outcome = createManualInvestPie(30, orders, isHere);
  await screen.findByText('Some markets are closed');
  noteInput('focus');
  noteMovement(5000);
  // createManualInvestPie judges the press that called it before it waits for anything. This later
  // one answers a question, and however hasty it is, the deposit must still go out.
  await pressButton('Continue');
  expect(await outcome).toBe('created');
  // The next test's customer presses nothing in haste.
  noteInput();
});

test('who leaves while the pie is made is told that it is empty, and goes on with it when they put it together again', async () => {
  renderInApp(<></>);
  begin('Left');
  await session.service.control('delay', { path, ms: 3000 });
  // Read through a function, so the call that is already running sees the change.
  let isStillHere = true;
  const first = createManualInvestPie(30, split(30), () => isStillHere);
  // Halfway through the 3 seconds: the request is on its way, and its answer hasn't come. The pie
  // will exist, but its customer is gone before the deposit is sent.
  await delay(1500);
  isStillHere = false;
  begin('Left');
  expect(await createManualInvestPie(30, split(30), isHere)).toBe('error');
  expect(await first).toBe('error');
  expect(await screen.findByText('New pie Left, with no money in it yet')).toBeTruthy();
  await session.service.control('delay', { path, ms: 0 });
  // Neither try has paid: the first was left before its deposit, the second ended in an error.
  expect((await readCreatedPie()).action).toBeNull();
  // Now the id of the empty pie is known, so this try takes that pie and invests in it.
  expect(await createManualInvestPie(30, split(30), isHere)).toBe('created');
  expect(await countPies('Left')).toBe(1);
  expect(calculatePieTotalValue(await readCreatedPie())).toBeCloseTo(30, 0);
});
