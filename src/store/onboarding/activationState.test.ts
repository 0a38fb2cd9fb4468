import { waitFor } from '@testing-library/react';
import { startTestServer } from '@/core/api/testServer';
import type { CustomerActivationState } from '@/core/schemas/activationState';
import { emitMockWebSocketEvent } from '@/core/socket/connection';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { initLocalStorage } from '@/core/storage/localStorageClient';
import { startTrackingAppState } from '@/core/util/appState';
import { setPageVisibility } from '@/core/util/testing';
import { delay } from '@/core/util/time';
import {
  type CustomerRecord,
  getCustomerActivationStatus,
  setCustomerLoggedIn,
  setCustomerLoggedOut,
  startTellingCustomerFacts,
} from '@/store/customer/customer';
import { type ActivationTrigger, setCustomerCallbacks } from '@/store/customer/customerCallbacks';
import { accountProgress } from './accountProgress';
import {
  consumeActivationState,
  maybeStartIdentityVerificationFlowOrOpenAccountProgress,
  refreshActivationStatus,
  startFollowingActivationState,
  useGetCustomerActivationState,
} from './activationState';

const opened: string[] = [];
const take = () => opened.splice(0);
let isFlowOpen = false;
let isWaiting = false;
let earlierStatus: string | undefined;
let server: Awaited<ReturnType<typeof startTestServer>>;

beforeAll(async () => {
  server = await startTestServer();
  await initLocalStorage();
  startTellingCustomerFacts();
  startFollowingActivationState();
  setCustomerCallbacks({
    openAccountProgress: ({ sourceUI, shouldSchedule }) => opened.push(`checklist ${sourceUI} ${shouldSchedule}`),
    // What it makes of the state is its own affair: here it starts for who was rejected.
    startIdentityVerification({ activationState, earlierState, sourceUI, shouldSchedule }) {
      earlierStatus = earlierState?.status;
      if (activationState.status !== 'REJECTED') return undefined;
      opened.push(`verification ${sourceUI} ${shouldSchedule}`);
      return () => {
        if (isWaiting) opened.push('withdrawn');
        return isWaiting;
      };
    },
    getIsFlowOpen: () => isFlowOpen,
  });
});
afterAll(() => server.stop());

const logIn = (changes: Partial<CustomerRecord> = {}, type: 'LIVE' | 'DEMO' = 'LIVE') =>
  setCustomerLoggedIn({
    customerId: 1,
    customerUuid: 'u',
    isReadyToTrade: false,
    currentAccount: { id: 11, type },
    ...changes,
  } as CustomerRecord);

const document = { status: 'VERIFIED', expiresSoon: false } as const;
const describe = (status: CustomerActivationState['status'], poa: 'VERIFIED' | 'REQUIRED' = 'VERIFIED'): CustomerActivationState => ({
  status,
  documents: { id: document, poa: { ...document, status: poa } },
  idProvider: null,
});
const progress = (name: 'VERIFY_IDENTITY' | 'DEPOSIT') =>
  accountProgress.set({
    steps: [{ name, completed: false, additionalDetails: { pending: false, averageMinutesToComplete: 1 } }],
    emailVerificationStatus: 'VERIFIED',
  });

test.each<[ActivationTrigger, CustomerActivationState, step: 'VERIFY_IDENTITY' | 'DEPOSIT', isRechecked: boolean, opened: string[]]>([
  ['login', describe('PENDING_ACTIVATION'), 'VERIFY_IDENTITY', false, []],
  ['login', describe('PENDING_ACTIVATION'), 'DEPOSIT', false, []],
  ['login', describe('REJECTED', 'REQUIRED'), 'DEPOSIT', false, ['verification - true']],
  ['login', describe('REJECTED', 'REQUIRED'), 'DEPOSIT', true, []],
  ['return-from-background', describe('REJECTED', 'REQUIRED'), 'VERIFY_IDENTITY', true, ['verification - true']],
  ['socket-update', describe('PENDING_ACTIVATION'), 'DEPOSIT', false, []],
])('at %s the customer is led to what the service wants of them', async (trigger, activationState, step, isRechecked, expected) => {
  logIn();
  server.answer = () => [200, { activeCloseOnly: false, activeVerificationRecheck: isRechecked }];
  progress(step);
  useGetCustomerActivationState.setData({}, activationState);
  await consumeActivationState({ activationState, trigger });
  expect(take()).toEqual(expected);
  expect(appLocalStorage.get('customerRegistrationStatesByCustomerId')).toEqual({ u: activationState });
  setCustomerLoggedOut();
});

test('who waits for the service finds the checklist on their next visit, not after every glance at another app', async () => {
  logIn();
  progress('VERIFY_IDENTITY');
  const activationState = describe('PENDING_ACTIVATION');
  useGetCustomerActivationState.setData({}, activationState);
  const comeBack = () => consumeActivationState({ activationState, trigger: 'return-from-background' });
  await comeBack();
  expect(take()).toEqual(['checklist - true']);
  const stop = startTrackingAppState();
  setPageVisibility('hidden');
  setPageVisibility('visible');
  await comeBack();
  expect(take()).toEqual([]);
  stop();
  setCustomerLoggedOut();
});

test('a practice account is led nowhere', async () => {
  logIn({ customerUuid: 'practising', activationStatus: 'ACTIVE' }, 'DEMO');
  useGetCustomerActivationState.setData({}, describe('REJECTED'));
  // It could trade no more.
  expect(getCustomerActivationStatus()).toBe('ACTIVE');
  await consumeActivationState({ activationState: describe('REJECTED'), trigger: 'login' });
  expect([take(), Object.keys(appLocalStorage.get('customerRegistrationStatesByCustomerId'))]).toEqual([[], ['u']]);
});

test('who asks for it gets it now, in place of what waits for its turn, and never over another flow', () => {
  logIn();
  useGetCustomerActivationState.setData({}, describe('REJECTED'));
  const open = (trigger: ActivationTrigger) =>
    maybeStartIdentityVerificationFlowOrOpenAccountProgress({ trigger, reason: 'trade' }, 'here');
  isWaiting = true;
  open('socket-update');
  open('user-action');
  isWaiting = false;
  expect(take()).toEqual(['verification here true', 'withdrawn', 'verification here false']);
  isFlowOpen = true;
  jest.spyOn(console, 'log').mockImplementation(() => {});
  open('user-action');
  expect(take()).toEqual([]);
  isFlowOpen = false;
  setCustomerLoggedOut();
});

test('what waits for its turn follows the service, and is news until the customer sees it', async () => {
  logIn({ customerUuid: 'waiting' });
  const consume = (status: CustomerActivationState['status']) => {
    useGetCustomerActivationState.setData({}, describe(status));
    return consumeActivationState({ activationState: describe(status), trigger: 'socket-update' });
  };
  await consume('PENDING_ACTIVATION');
  isWaiting = true;
  await consume('REJECTED');
  await consume('REJECTED');
  expect([take(), earlierStatus]).toEqual([['verification - true', 'withdrawn', 'verification - true'], 'PENDING_ACTIVATION']);
  await consume('ACTIVE');
  expect(take()).toEqual(['withdrawn']);
  isWaiting = false;
  await consume('REJECTED');
  await consume('REJECTED');
  expect([take(), earlierStatus]).toEqual([['verification - true', 'verification - true'], 'REJECTED']);
  setCustomerLoggedOut();
});

test('a letter that was refused while the connection was broken is known to be wanted once it is back', async () => {
  logIn({ isReadyToTrade: true });
  const isBeingChecked = { ...document, status: 'PROVIDED' } as const;
  useGetCustomerActivationState.setData({}, { status: 'ACTIVE', documents: { id: document, poa: isBeingChecked }, idProvider: null });
  server.answer = () => [200, describe('ACTIVE', 'REQUIRED')];
  refreshActivationStatus();
  await waitFor(() => expect(useGetCustomerActivationState.getData({})?.documents.poa?.status).toBe('REQUIRED'));
  setCustomerLoggedOut();
});

test('of a burst of events the last one counts, and none after the customer has left', async () => {
  logIn();
  const send = (status: CustomerActivationState['status']) =>
    emitMockWebSocketEvent('customer-activation-state', { customerActivationState: describe(status) });
  send('ACTIVE');
  await delay(300);
  send('REJECTED');
  await waitFor(() => expect(getCustomerActivationStatus()).toBe('REJECTED'));
  expect(take()).toEqual(['verification - true']);

  send('ACTIVE');
  setCustomerLoggedOut();
  logIn({ customerId: 2 });
  await delay(1200);
  expect([useGetCustomerActivationState.getData({}), take()]).toEqual([null, []]);
});
