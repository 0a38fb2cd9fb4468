import { createSlice } from '@reduxjs/toolkit';
import { waitFor } from '@testing-library/react';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import { call, pause, put, race, underLoader } from '@/core/centralStore/effects';
import type { Feature } from '@/core/centralStore/feature';
import { createLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { registerTab, showTabs } from '@/core/layout/tabs';
import { subscribeToPortfolioUpdates } from '@/core/socket/portfolioRooms';
import { delay } from '@/core/util/time';
import { getCustomerCountryOfResidence } from './customer/customer';
import { getStoredLogIn, storeLogIn } from './customer/storedLogIn';
import { logOut, onLogOut } from './session/logOut';
import { prefetchWithTab } from './session/prefetchSelectedMainTabRelatedData';
import { logIn } from './session/session';
import { onAfterLogIn, onReturnToApp, runReturnSteps } from './session/sessionSteps';
import { setUpSession } from './testing';

const heard: string[] = [];
const hear = (what: string) => () => void heard.push(what);

const createNumbers = (name: string) =>
  createSlice({
    name,
    initialState: [] as number[],
    reducers: { add: (state, { payload }: { payload: number }) => void state.push(payload) },
  });
const [ofAccount, ofCustomer, ofNobody] = ['ofAccount', 'ofCustomer', 'ofNobody'].map(createNumbers) as [Numbers, Numbers, Numbers];
type Numbers = ReturnType<typeof createNumbers>;

const load = createSlice({ name: 'load', initialState: null, reducers: { start: (_state, _action: { payload: number }) => {} } }).actions
  .start;
const wait = async (milliseconds: number) => (await delay(milliseconds), milliseconds);

const loader = createLoader('number');
const tab = registerTab({ id: 'home' } as Parameters<typeof registerTab>[0]);

/** Takes every place that the store offers. */
const feature: Feature = {
  accountSlices: [ofAccount],
  customerSlices: [ofCustomer],
  slices: [ofNobody],
  workflows: [
    createWorkflow({
      on: load,
      policy: 'latest',
      load: async () =>
        function* ({ payload }: ReturnType<typeof load>) {
          const { answer } = yield* underLoader(loader, () => race({ answer: call(wait, payload), isTooLate: pause(200) }));
          yield* put(ofAccount.actions.add(answer ?? -1));
        },
    }),
  ],
  start() {
    onAfterLogIn(hear('log-in'));
    onReturnToApp(hear('return'));
    onLogOut(hear('log-out'));
    tab.onDidOpen(hear('tab'));
    prefetchWithTab('home', hear('prefetch'));
    subscribeToPortfolioUpdates(({ wallets, pies }) => void heard.push(`portfolio ${typeof wallets} ${Array.isArray(pies)}`));
  },
};

showTabs('home');
const session = setUpSession({ features: [feature] });

test('each place for a feature is asked when its moment comes', async () => {
  await waitFor(() => expect(heard).toEqual(expect.arrayContaining(['log-in', 'prefetch'])));
  await waitFor(() => expect(heard.some((what) => what.startsWith('portfolio'))).toBe(true));
  tab.open();
  await runReturnSteps();
  expect(heard).toEqual(expect.arrayContaining(['tab', 'return']));
  expect(heard).not.toContain('log-out');
});

test('where the customer lives is known also when their log-in doesn’t say so', async () => {
  const { residencyCode, ...body } = getStoredLogIn()!.loginResponse;
  await session.service.control('answer', { path: '/rest/v1/login', status: 200, body });
  await logIn({ type: 'with-token', body: {} });
  expect(getCustomerCountryOfResidence()).toBe(residencyCode);

  await storeLogIn(null);
  await logIn({ type: 'with-token', body: {} });
  expect(getCustomerCountryOfResidence()).toBeUndefined();
  await waitFor(() => expect(getCustomerCountryOfResidence()).toBe(residencyCode));
  await session.service.control('answer', { path: '/rest/v1/login' });
});

test('a step whose code got lost on the way is taken once it can be had', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const lost = Object.assign(new Error('Loading module /a.js failed'), { name: 'AsyncRequireError' });
  const [step, broken] = [jest.fn().mockRejectedValueOnce(lost), jest.fn().mockRejectedValue(new TypeError('broken'))];
  onReturnToApp(step);
  onReturnToApp(broken);
  await runReturnSteps();
  await waitFor(() => expect(step).toHaveBeenCalledTimes(2));
  expect(broken).toHaveBeenCalledTimes(1);
});

test('a number that comes late belongs to the account that asked: slices are emptied with whom they tell of', async () => {
  for (const { actions } of [ofAccount, ofCustomer, ofNobody]) dispatch(actions.add(1));
  const getNumbers = () => [ofAccount, ofCustomer, ofNobody].map((slice) => getReduxState(slice.selectSlice));
  dispatch(load(50));
  dispatch(load(20));
  await waitFor(() => expect(getNumbers()).toEqual([[1, 20], [1], [1]]));

  dispatch(load(100));
  await waitFor(() => expect(getReduxState(selectIsLoading(loader))).toBe(true));
  await logIn({ type: 'switch-account', body: { accountId: 102 } }, 'LIVE');
  expect([getReduxState(selectIsLoading(loader)), getNumbers()]).toEqual([false, [[], [1], [1]]]);
  await delay(120);
  await logOut();
  expect([getNumbers(), heard.includes('log-out')]).toEqual([[[], [], [1]], true]);
});
