import { waitFor } from '@testing-library/react';
import { getReduxState } from '@/core/centralStore/centralStore';
import { closeLayers } from '@/core/layout/layers';
import { getOpenScreens } from '@/core/layout/places';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { useInstrumentsStore } from '@/features/instruments/instrumentsStore';
import { getMaxInstrumentsPerPie } from '@/features/instruments/pieCreationLimits';
import { notifications } from '@/features/notifications/registerNotifications';
import { ChoosePieTypeToCreateScreenId, CreateCustomPieScreenId } from '@/features/pies/createPieScreenIds';
import { fetchAllPies, fetchPie } from '@/features/pies/fetchPies';
import { pieArch } from '@/features/pies/pieArch';
import { calculatePieTotalValue } from '@/features/pies/pieFacts';
import { useExecutePieInvest } from '@/features/pies/pieOrderEndpoints';
import { getAllPies, getPie } from '@/features/pies/pieStore';
import { pies } from '@/features/pies/registerPies';
import { notificationsSlice } from '@/store/customer/notificationsSlice';
import { setUpSession } from '@/store/testing';
import { createManualInvestPie, createPie } from './createPie';
import { CreatePieStateManagerActions, getCreatePieStateManagerValue } from './createPieState';
import { CreatePieActions, getCreatePieValue } from './createPieStore';
import { getIsPieCreationInProgress } from './getIsPieCreationInProgress';
import { openCreatePie } from './openCreatePie';
import { generateCreatePieInitialAutoInvestmentPlan } from './prepareCreatePieScreens';
import { pieCreation } from './registerPieCreation';
import { shareEqually } from './targetShares';

setUpSession({ features: [notifications, pies, pieCreation] });

const slices = shareEqually(['WRLD_EQ', 'GILT_EQ', 'MEMSH_EQ'].map((ticker) => ({ ticker, expectedShare: 0.1, issues: [] })));
const countPies = async (name: string): Promise<number> => {
  await fetchAllPies(true);
  return getAllPies().filter(({ settings }) => settings.name === name).length;
};

function begin(name: string): void {
  CreatePieStateManagerActions.reset();
  CreatePieActions.reset();
  CreatePieActions.setSlices(slices);
  CreatePieActions.setName(name);
  CreatePieActions.setInvestingPlanType('MANUAL');
}

/** The service does what it is asked, but nobody hears its answer. */
function loseAnswers(isMeant: (request: string) => boolean): () => number {
  let lost = 0;
  const { fetch } = globalThis;
  const spy = jest.spyOn(globalThis, 'fetch').mockImplementation(async (input, init) => {
    const answer = await fetch(input, init);
    if (!isMeant(`${init?.method} ${String(input)}`)) return answer;
    lost += 1;
    throw new TypeError('Network request failed');
  });
  return () => {
    spy.mockRestore();
    return lost;
  };
}

test('one pie is made at a time, and the way out leaves nothing behind', async () => {
  await appLocalStorage.set('hasSeenReadyMadePiesDisclaimer_v2', true);
  expect(await openCreatePie({ mode: 'create-custom-pie', initialTickers: ['WRLD_EQ', 'GILT_EQ', 'MEMSH_EQ'], sourceUI: 'home' })).toBe(
    true,
  );
  expect(getOpenScreens().map(({ screenId }) => screenId)).toContain(CreateCustomPieScreenId);
  expect(getCreatePieValue('customPie').slices).toEqual(slices);
  expect([getIsPieCreationInProgress(), getCreatePieStateManagerValue('pieType')]).toEqual([true, 'custom']);
  expect(getReduxState(notificationsSlice.selectors.selectIsSuspended)).toBe(true);
  expect(await openCreatePie({ mode: 'choose-pie-type' })).toBe(false);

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

test('a watchlist that is longer than a pie can be fills one, and no more', async () => {
  const tickers = Array.from({ length: 60 }, (_, index) => `T${index}_EQ`);
  expect(await openCreatePie({ mode: 'create-custom-pie', initialTickers: tickers })).toBe(true);
  expect(getCreatePieValue('customPie').slices.map(({ ticker }) => ticker)).toEqual(tickers.slice(0, getMaxInstrumentsPerPie()));
  closeLayers({ maxZIndex: 0 });
  await waitFor(() => expect(getIsPieCreationInProgress()).toBe(false));
});

test('a pie begins with what the account may buy, or not at all', async () => {
  useInstrumentsStore.setState({ instrumentsByTicker: { JADE_EQ: { category: 'EQUITY', dealerExclusions: ['KORAUK'] } as never } });
  expect(await openCreatePie({ mode: 'create-custom-pie', initialTickers: ['JADE_EQ'] })).toBe(false);
  expect(await openCreatePie({ mode: 'create-custom-pie', initialTickers: ['JADE_EQ', 'ALDR_EQ'] })).toBe(true);
  expect(getCreatePieValue('customPie').slices.map(({ ticker }) => ticker)).toEqual(['ALDR_EQ']);
  closeLayers({ maxZIndex: 0 });
  await waitFor(() => expect(getIsPieCreationInProgress()).toBe(false));
});

test('a pie whose answer got lost is found, and not made again', async () => {
  begin('Lost');
  const findAnswers = loseAnswers((request) => /^POST .*autoinvest\/buckets$/.test(request));
  expect(await createPie()).toBe('created');
  expect(await createPie()).toBe('created');
  expect(findAnswers()).toBe(1);
  expect(await countPies('Lost')).toBe(1);
});

test('a pie with the name of another is told from it', async () => {
  begin('Twin');
  await fetchAllPies(true);
  await createPie();
  const first = getCreatePieStateManagerValue('createdPieId');
  begin('Twin');
  const findAnswers = loseAnswers((request) => /^POST .*autoinvest\/buckets$/.test(request));
  expect(await createPie()).toBe('created');
  findAnswers();
  expect(getCreatePieStateManagerValue('createdPieId')).not.toBe(first);
  expect(await countPies('Twin')).toBe(2);
});

test('while nobody can say whether it was made, the next try looks before it makes another', async () => {
  begin('Tunnel');
  const findAnswers = loseAnswers((request) => request.includes('/rest/autoinvest/'));
  await fetchAllPies(false);
  expect(await createPie()).toBe('error');
  expect(findAnswers()).toBeGreaterThan(1);
  expect(await createPie()).toBe('created');
  expect(await countPies('Tunnel')).toBe(1);
});

const split = (total: number, tickers = slices.map(({ ticker }) => ticker)) =>
  tickers.map((ticker) => ({ ticker, change: Math.floor((total / tickers.length) * 100) / 100 }));
const readCreatedPie = async () => {
  const pieId = getCreatePieStateManagerValue('createdPieId')!;
  await fetchPie(pieId, true);
  return getPie(pieId)!;
};

test('a first deposit whose answer got lost is found in the pie, also when it comes there late', async () => {
  begin('Late');
  const { fetch } = globalThis;
  const spy = jest.spyOn(globalThis, 'fetch').mockImplementation((input, init) => {
    if (!(init?.method === 'POST' && String(input).includes('/fund?'))) return fetch(input, init);
    setTimeout(() => void fetch(input, init), 1000);
    return Promise.reject(new TypeError('Network request failed'));
  });
  const outcome = await createManualInvestPie(30, split(30));
  spy.mockRestore();
  expect(outcome).toBe('created');
  expect(await countPies('Late')).toBe(1);
  expect((await readCreatedPie()).action).toMatchObject({ type: 'INVEST' });
});

test('after a refused first deposit the same pie is bought as it was chosen since', async () => {
  begin('First thought');
  expect(await createManualInvestPie(1e7, split(1e7))).toBe('error');
  CreatePieActions.setName('Second thought');
  CreatePieActions.setSlices(shareEqually(['ALDR_EQ', 'GILT_EQ'].map((ticker) => ({ ticker, expectedShare: 0.5, issues: [] }))));
  expect(await createManualInvestPie(30, split(30, ['ALDR_EQ', 'GILT_EQ']))).toBe('created');
  expect([await countPies('First thought'), await countPies('Second thought')]).toEqual([0, 1]);
  const { instruments, action } = await readCreatedPie();
  expect(instruments.map(({ ticker, expectedShare }) => [ticker, expectedShare])).toEqual([
    ['ALDR_EQ', 0.5],
    ['GILT_EQ', 0.5],
  ]);
  expect(action).toMatchObject({ type: 'INVEST' });
});

test('a pie of whose making nobody could tell takes its new name, and stays the only one', async () => {
  begin('Fog');
  const findAnswers = loseAnswers((request) => request.includes('/rest/autoinvest/'));
  await fetchAllPies(false);
  expect(await createPie()).toBe('error');
  findAnswers();
  CreatePieActions.setName('Clear');
  expect(await createPie()).toBe('created');
  expect([await countPies('Fog'), await countPies('Clear')]).toEqual([0, 1]);
});

test('a first deposit that arrived after all isn’t made again, whatever was chosen since', async () => {
  begin('Paid');
  expect(await createManualInvestPie(1e7, split(1e7))).toBe('error');
  const pieId = getCreatePieStateManagerValue('createdPieId')!;
  const query = { distributionType: 'BY_TARGETS' } as const;
  await useExecutePieInvest.execute({ path: { pieId }, query, body: { amount: 30, orders: split(30) } });
  CreatePieActions.setName('Paid twice');
  expect(await createManualInvestPie(60, split(60))).toBe('abort');
  const { settings, result } = await readCreatedPie();
  expect([settings.name, Math.round(calculatePieTotalValue({ result }))]).toEqual(['Paid', 30]);
});

test('who would rather have a plan after all gets one pie, with the plan', async () => {
  begin('Planned');
  expect(await createManualInvestPie(1e7, split(1e7))).toBe('error');
  CreatePieActions.setInvestingPlanType('AUTOINVEST');
  for (const initialInvestmentAmount of [100, 50]) {
    const limits = { initialMin: 10, initialMax: 1000, recurringMin: 10, minInvestment: 10 };
    CreatePieActions.setAutoInvestmentPlan({ ...generateCreatePieInitialAutoInvestmentPlan(limits), initialInvestmentAmount });
    expect(await createPie()).toBe('created');
    expect(await countPies('Planned')).toBe(1);
    expect((await readCreatedPie()).settings).toMatchObject({
      initialInvestment: initialInvestmentAmount,
      recurringPayment: { amount: 100 },
    });
  }
});

test('who leaves the review while the pie is being paid, and confirms again, pays once', async () => {
  begin('Impatient');
  const outcomes = await Promise.all([createManualInvestPie(30, split(30)), createManualInvestPie(60, split(60))]);
  expect(outcomes).toEqual(['created', 'abort']);
  expect(await countPies('Impatient')).toBe(1);
  expect(calculatePieTotalValue(await readCreatedPie())).toBeCloseTo(30, 0);
});

test('who leaves altogether once they have confirmed gets the pie with its money', async () => {
  begin('Left');
  const paying = createManualInvestPie(30, split(30));
  await waitFor(() => expect(getAllPies().some(({ settings }) => settings.name === 'Left')).toBe(true), { interval: 1 });
  begin('Next');
  expect(await paying).toBe('created');
  expect(getCreatePieStateManagerValue('createdPieId')).toBeUndefined();
});
