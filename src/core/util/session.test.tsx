import { act, render } from '@testing-library/react';
import { setErrorReporter } from './reportError';
import {
  announceSessionRenewal,
  changeSession,
  getSessionStamp,
  isCurrentSession,
  onAccountReset,
  onCustomerReset,
  onSessionRenewed,
  useSessionStamp,
} from './session';
import { createAccountStore, createAppStore, createCustomerStore } from './stores';

const reported: unknown[] = [];
setErrorReporter((error) => reported.push(error));

const useDraft = createAccountStore<{ amount?: number }>(() => ({}));
const useConsents = createCustomerStore<{ given: string[] }>(() => ({ given: [] }));
const useLanguage = createAppStore<{ code: string }>('Whoever is logged in reads the same language', () => ({ code: 'en' }));

beforeEach(() => {
  act(() => void changeSession({ customerId: 1, accountId: 11 }));
  useDraft.setState({ amount: 5 });
  useConsents.setState({ given: ['crypto'] });
  useLanguage.setState({ code: 'de' });
});

const read = () => [useDraft.getState(), useConsents.getState().given, useLanguage.getState().code];

test.each([
  ['another account', { customerId: 1, accountId: 12 }, [{}, ['crypto'], 'de']],
  ['another customer', { customerId: 2, accountId: 21 }, [{}, [], 'de']],
  ['a log-out', { customerId: null, accountId: null }, [{}, [], 'de']],
  ['the same account again', { customerId: 1, accountId: 11 }, [{ amount: 5 }, ['crypto'], 'de']],
])('%s empties what belonged to the one before', (_, next, left) => {
  changeSession(next);
  expect(read()).toEqual(left);
});

test('a renewal empties nothing and keeps the stamp', () => {
  const stamp = getSessionStamp();
  const renewed = jest.fn();
  const remove = onSessionRenewed(renewed);
  announceSessionRenewal();
  remove();
  expect(renewed).toHaveBeenCalledTimes(1);
  expect(read()).toEqual([{ amount: 5 }, ['crypto'], 'de']);
  expect(isCurrentSession(stamp)).toBe(true);
});

test('a stamp stays invalid when its account comes back', () => {
  const stamp = getSessionStamp();
  changeSession({ customerId: 1, accountId: 12 });
  changeSession({ customerId: 1, accountId: 11 });
  expect(isCurrentSession(stamp)).toBe(false);
});

test('components see the new stamp once every reset has run, whatever throws on the way', () => {
  const steps: string[] = [];
  const failure = new Error('reset');
  const removers = [
    onCustomerReset(() => steps.push('customer')),
    onAccountReset(() => {
      throw failure;
    }),
    onAccountReset(() => steps.push('account')),
  ];
  function Account() {
    const { accountId } = useSessionStamp();
    steps.push(`shows ${accountId}`);
    return null;
  }
  const view = render(<Account />);
  act(
    () =>
      void changeSession({ customerId: 2, accountId: 21 }, () => {
        throw failure;
      }),
  );
  view.unmount();
  removers.forEach((remove) => remove());
  expect(steps).toEqual(['shows 11', 'customer', 'account', 'shows 21']);
  expect(reported).toEqual([failure, failure]);
});
