import { act, renderHook } from '@testing-library/react';
import type { CustomerActivationState } from '@/core/schemas/activationState';
import { useGetCustomerActivationState } from '@/store/onboarding/activationState';
import { setUpSession } from '@/store/testing';
import { useWaitForPoaStatusUpdate } from './useWaitForPoaStatusUpdate';

setUpSession();

type Status = NonNullable<CustomerActivationState['documents']['poa']>['status'];
const tell = (status: Status) => {
  const document = { status, expiresSoon: false };
  useGetCustomerActivationState.setData({}, { status: 'ACTIVE', documents: { id: document, poa: document }, idProvider: null });
};

afterEach(() => jest.useRealTimers());

test.each<[name: string, news: [atSeconds: number, status: Status][], decision: [atSeconds: number, status: Status | undefined]]>([
  ['the proof of the old address doesn’t count', [], [20, undefined]],
  ['nobody is rushed', [[0.5, 'VERIFIED']], [2, 'VERIFIED']],
  ['a letter is asked for as soon as it is wanted', [[5, 'REQUIRED']], [5, 'REQUIRED']],
  ['nobody waits longer than 20 seconds', [[3, 'PROVIDED']], [20, 'PROVIDED']],
  [
    'what was taken back doesn’t count',
    [
      [1, 'VERIFIED'],
      [1.5, 'PROVIDED'],
    ],
    [20, 'PROVIDED'],
  ],
])('%s', (_name, news, decision) => {
  tell('VERIFIED');
  // The answer of now comes as news here.
  jest.spyOn(useGetCustomerActivationState, 'execute').mockReturnValue(new Promise(() => {}));
  jest.useFakeTimers();
  const startedAt = performance.now();
  const decisions: [number, Status | undefined][] = [];
  const { unmount } = renderHook(() =>
    useWaitForPoaStatusUpdate((status) => decisions.push([Math.round(performance.now() - startedAt) / 1000, status])),
  );
  for (let seconds = 0; seconds < 21; seconds += 0.5) {
    for (const [at, status] of news) if (at === seconds) act(() => tell(status));
    act(() => jest.advanceTimersByTime(500));
  }
  unmount();
  expect(decisions[0]).toEqual(decision);
});
