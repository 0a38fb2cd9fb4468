import { act, renderHook, waitFor } from '@testing-library/react';
import { disconnectWebSocket } from '@/core/socket/connection';
import { registerOnAlertDidShowListener } from '@/core/ui/components/alerts';
import { showToast } from '@/core/ui/components/showToast';
import { settings } from '@/core/util/buildSettings';
import { Time } from '@/core/util/time';
import { useAccountTradingDataStore } from '@/store/account/accountTradingData';
import { getCashTotal, getCfdFreeFunds } from '@/store/account/cash';
import { getPositions, setPositions } from '@/store/account/positions';
import { setUpSession } from '@/store/testing';
import { useCloseChosenCfdPositions } from './closeCfdPositions';
import { useResultLabel } from './useResultLabel';
import { watchCfdResult } from './watchCfdResult';

jest.mock('@/core/ui/components/showToast', () => ({ showToast: jest.fn() }));
setUpSession({ email: 'bruno@example.com' });

test('closes what was chosen, once, and leaves the rest', async () => {
  await waitFor(() => expect(getPositions({ sorted: false })).toHaveLength(2));
  const [chosen, other] = getPositions({ sorted: false });
  const asked = jest.spyOn(globalThis, 'fetch');
  const { result } = renderHook(() => useCloseChosenCfdPositions('home'));
  await act(() => Promise.all([result.current.executeClose([chosen!.positionId]), result.current.executeClose([chosen!.positionId])]));
  await waitFor(() => expect(getPositions({ sorted: false }).map(({ positionId }) => positionId)).toEqual([other!.positionId]));
  expect(asked.mock.calls.filter(([, options]) => String(options?.body).includes(chosen!.positionId))).toHaveLength(1);
  expect(getCfdFreeFunds()).toBeLessThan(getCashTotal() ?? 0);
  asked.mockRestore();
  expect(showToast).toHaveBeenLastCalledWith(expect.stringContaining('Result: '));

  // What the margin closes meanwhile has a result of its own.
  const getResult = watchCfdResult([chosen!.positionId]);
  expect(getResult()).toBeDefined();
  act(() => setPositions([]));
  expect(getResult()).toBeUndefined();
  act(() => setPositions([other!]));

  // What another device has closed unheard is in the account's result, too.
  disconnectWebSocket();
  useAccountTradingDataStore.setState({ getAge: () => Time.MINUTE });
  expect(renderHook(useResultLabel).result.current).toMatch(/^Result • As of /);

  // One that another device has closed meanwhile is no failure, nor is what a browser sends again because the answer got lost.
  const onAlert = jest.fn();
  registerOnAlertDidShowListener(onAlert);
  settings.takesKeysFromPages = false;
  const send = globalThis.fetch;
  const sending = jest.spyOn(globalThis, 'fetch').mockImplementation(async (...request) => {
    if (String(request[1]?.body).includes(other!.positionId)) await send(...request);
    return send(...request);
  });
  await act(() => result.current.executeClose([chosen!.positionId, other!.positionId]));
  sending.mockRestore();
  settings.takesKeysFromPages = true;
  expect(showToast).toHaveBeenCalledTimes(2);
  expect(showToast).toHaveBeenLastCalledWith('1 position closed');
  expect(getPositions({ sorted: false })).toEqual([]);
  expect(onAlert).not.toHaveBeenCalled();
});
