import { waitFor } from '@testing-library/react';
import { getReduxState } from '@/core/centralStore/centralStore';
import { closeLayers } from '@/core/layout/layers';
import { getOpenScreens } from '@/core/layout/places';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { notificationsSlice } from '@/features/notifications/notificationsSlice';
import { notifications } from '@/features/notifications/registerNotifications';
import { fetchAllPies, fetchPie } from '@/features/pies/fetchPies';
import { pieArch } from '@/features/pies/pieArch';
import { getAllPies, getPie } from '@/features/pies/pieStore';
import { pies } from '@/features/pies/registerPies';
import { setUpSession } from '@/store/testing';
import { createManualInvestPie, createPie } from './createPie';
import { ChoosePieTypeToCreateScreenId, CreateCustomPieScreenId } from './createPieScreenIds';
import { CreatePieStateManagerActions, getCreatePieStateManagerValue } from './createPieState';
import { CreatePieActions, getCreatePieValue } from './createPieStore';
import { getIsPieCreationInProgress } from './getIsPieCreationInProgress';
import { openCreatePie } from './openCreatePie';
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
});

test('a pie whose answer got lost is found, and not made again', async () => {
  begin('Lost');
  const findAnswers = loseAnswers((request) => /^POST .*autoinvest\/buckets$/.test(request));
  expect(await createPie()).toBe('created');
  expect(await createPie()).toBe('created');
  expect(findAnswers()).toBe(1);
  expect(await countPies('Lost')).toBe(1);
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

test.each([
  ['after a refusal', 1e7, 'error'],
  ['whose first answer got lost', 13.13, 'created'],
])('a first deposit %s goes into the same pie once', async (name, amount, outcome) => {
  begin(name);
  const split = (total: number) => slices.map(({ ticker }) => ({ ticker, change: Math.floor((total / 3) * 100) / 100 }));
  expect(await createManualInvestPie(amount, split(amount))).toBe(outcome);
  if (outcome === 'error') expect(await createManualInvestPie(30, split(30))).toBe('created');
  expect(await countPies(name)).toBe(1);
  const pieId = getCreatePieStateManagerValue('createdPieId')!;
  await fetchPie(pieId, true);
  expect(getPie(pieId)!.action).toMatchObject({ type: 'INVEST' });
});
