import { createSlice } from '@reduxjs/toolkit';
import { dispatch } from './centralStore';
import { createCentralStore } from './createCentralStore';
import { takeEveryUpdate } from './effects';

const ticket = createSlice({
  name: 'ticket',
  initialState: { amount: 1 },
  reducers: { setAmount: (_, { payload }: { payload: number }) => ({ amount: payload }), touch() {} },
  selectors: { selectAmount: ({ amount }) => amount },
});
const { setAmount, touch } = ticket.actions;

test('a worker runs when the value has changed, and one that fails keeps none from it', () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const seen: unknown[] = [];
  const work = (amount: number, previous: number, { type }: { type: string }) => {
    seen.push([previous, amount, type]);
    if (amount === 2) throw new Error('unlucky');
  };
  createCentralStore({ slices: [ticket], workflows: [() => takeEveryUpdate([setAmount, touch], ticket.selectors.selectAmount, work)] });
  for (const action of [setAmount(1), touch(), setAmount(2), touch(), setAmount(3)]) dispatch(action);
  expect(seen).toEqual([
    [1, 2, setAmount.type],
    [2, 3, setAmount.type],
  ]);
});
