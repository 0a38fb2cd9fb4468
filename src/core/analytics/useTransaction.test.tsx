import { renderHook } from '@testing-library/react';
import type { Transaction } from './crashReporter';
import { useTransaction } from './useTransaction';

test('a step begins when it is named, and can still be finished once it is over', () => {
  const finish = jest.fn();
  const child = jest.fn((_name: string) => ({ finish }) as unknown as Transaction);
  const parent = { child } as unknown as Transaction;
  const { result, rerender } = renderHook(({ name }) => useTransaction(parent, name), {
    initialProps: { name: undefined as string | undefined },
  });
  result.current.finish('success');
  expect([child, finish].map((mock) => mock.mock.calls.length)).toEqual([0, 0]);
  rerender({ name: 'fetchTradingData' });
  rerender({ name: undefined });
  result.current.finish('error');
  expect([child.mock.calls, finish.mock.calls]).toEqual([[['fetchTradingData']], [['error']]]);
});
