import { renderHook, waitFor } from '@testing-library/react';
import { type TestAnswer, startTestServer } from '@/core/api/testServer';
import type { AccountProgressStep } from '@/core/schemas/accountProgress';
import { emitMockWebSocketEvent } from '@/core/socket/connection';
import { initLocalStorage } from '@/core/storage/localStorageClient';
import { ServerTime } from '@/core/util/serverTime';
import { Time, delay } from '@/core/util/time';
import { type CustomerRecord, setCustomerLoggedIn, startTellingCustomerFacts } from '@/store/customer/customer';
import { accountProgress, canStartStep, isStepPending, startFollowingAccountProgress } from './accountProgress';
import {
  getAccountProgressPromotionStepRemainingDays,
  useAccountProgressIsInitiallyLoading,
  useDisplayedAccountProgressSteps,
  useRemainingAccountProgressSteps,
} from './useAccountProgress';

let server: Awaited<ReturnType<typeof startTestServer>>;
beforeAll(async () => {
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
  server = await startTestServer();
  await initLocalStorage();
  startTellingCustomerFacts();
  startFollowingAccountProgress();
});
afterAll(() => server.stop());

const task = (name: 'VERIFY_IDENTITY' | 'DEPOSIT', { completed = false, pending = false } = {}): AccountProgressStep => ({
  name,
  completed,
  additionalDetails: { pending, averageMinutesToComplete: 1 },
});
const setup: AccountProgressStep = {
  name: 'SETUP',
  completed: true,
  additionalDetails: { phase: 'TERMS_AND_POLICIES', averageMinutesToComplete: 5 },
};
const progress = { steps: [setup, task('VERIFY_IDENTITY', { pending: true }), task('DEPOSIT')], emailVerificationStatus: 'UNVERIFIED' };
const open = (id: number, isReadyToTrade = false) =>
  setCustomerLoggedIn({ customerId: 1, isReadyToTrade, currentAccount: { id, type: 'LIVE' } } as CustomerRecord);

test('each account has its own list, which the service keeps current', async () => {
  server.answer = () => [200, progress];
  open(11);
  expect(await accountProgress.getCurrentStep()).toMatchObject({ ok: true, data: { name: 'VERIFY_IDENTITY' } });
  expect([accountProgress.isStepCompleted('SETUP'), accountProgress.isStepCompleted('FREE_SHARE')]).toEqual([true, true]);
  expect(accountProgress.getStepAfter('SETUP')?.name).toBe('VERIFY_IDENTITY');
  expect([accountProgress.isStepCurrentOrCompleted('VERIFY_IDENTITY'), accountProgress.isStepCurrentOrCompleted('DEPOSIT')]).toEqual([
    true,
    false,
  ]);
  emitMockWebSocketEvent('customer-email-verified', undefined);
  expect(accountProgress.getCachedValue()?.emailVerificationStatus).toBe('VERIFIED');

  open(12);
  expect(accountProgress.getCachedValue()).toBe(null);

  // What was kept of the first shows at once, and doesn't count as loaded.
  let answer!: (answer: TestAnswer) => void;
  server.answer = () => new Promise((resolve) => (answer = resolve));
  open(11);
  const { result } = renderHook(() => {
    const { data } = useRemainingAccountProgressSteps();
    return [useDisplayedAccountProgressSteps(data)?.map(({ name }) => name), useAccountProgressIsInitiallyLoading()];
  });
  expect(result.current).toEqual([['VERIFY_IDENTITY', 'DEPOSIT'], true]);
  await waitFor(() => expect(server.requests).toHaveLength(2));
  answer([200, { ...progress, steps: [setup, task('DEPOSIT')] }]);
  await waitFor(() => expect(result.current).toEqual([['DEPOSIT'], false]));
  emitMockWebSocketEvent('customer-account-progress-v2', { steps: [setup], emailVerificationStatus: 'VERIFIED' });
  await delay(20);
  // The list goes on showing its last steps when none are left.
  expect(result.current).toEqual([['DEPOSIT'], false]);

  // Who has shown who they are for another account pays in next.
  const steps = [setup, task('VERIFY_IDENTITY', { completed: true }), task('DEPOSIT')];
  emitMockWebSocketEvent('customer-account-progress-v2', { ...progress, steps });
  expect(accountProgress.getStepAfter('SETUP')?.name).toBe('DEPOSIT');

  open(13, true);
  expect([await accountProgress.getCurrentStep(), server.requests.length]).toEqual([{ ok: true, data: undefined }, 2]);
});

test('only the current step starts, and not while the service is busy with it', async () => {
  const start = (selectedStep: AccountProgressStep, currentAccountProgressStep?: AccountProgressStep) =>
    canStartStep({ selectedStep, currentAccountProgressStep });
  const [verify, deposit] = [task('VERIFY_IDENTITY', { pending: true }), task('DEPOSIT', { pending: true })];
  server.answer = () => [403, { code: 'AccountNotForManualReviewException' }];
  expect(
    await Promise.all([
      start(task('DEPOSIT'), verify),
      start(task('DEPOSIT'), task('DEPOSIT')),
      start(deposit, deposit),
      start(verify, verify),
    ]),
  ).toEqual([false, true, false, false]);
  // One that is yet to be done waits for no answer.
  server.answer = () => new Promise(() => {});
  expect(await start(task('VERIFY_IDENTITY'), task('VERIFY_IDENTITY'))).toBe(true);
  server.answer = () => [200, { hours: 5 }];
  expect(await start(verify, verify)).toBe(true);
});

test('what is done is no longer being checked', () => {
  const isPending = (completed: boolean) => isStepPending(task('VERIFY_IDENTITY', { completed, pending: true }));
  expect([isPending(false), isPending(true)]).toEqual([true, false]);
});

test('a day of a promotion that has begun counts', () => {
  const expiryDate = new Date(ServerTime.now() + 36 * Time.HOUR).toISOString();
  const steps: AccountProgressStep[] = [{ name: 'FREE_CASH', completed: false, additionalDetails: { expiryDate } }];
  expect(getAccountProgressPromotionStepRemainingDays({ steps, emailVerificationStatus: 'VERIFIED' })).toBe(2);
  expect(getAccountProgressPromotionStepRemainingDays(null)).toBe(undefined);
});
