/*
 * Checks the count of holders through mounting, a reset, a late release and unmounting, with
 * components and a direct hold sharing one group.
 */
import { act, render } from '@testing-library/react';
import { Provider } from 'react-redux';
import { getReduxState, dispatch } from './centralStore';
import { createCentralStore } from './createCentralStore';
import { createGroupSlice } from './createGroupSlice';
import { holdGroup, useGroup } from './useGroup';

const slice = createGroupSlice<{ id: string }, { page: number }>('id')({ name: 'notes', initialGlobalState: {}, reducers: {} });
const getHolders = () => getReduxState((state: { notes: ReturnType<typeof slice.reducer> }) => state.notes.groups.mine?.refCount);

function Notes() {
  useGroup(slice, 'mine', { page: 1 });
  return null;
}

test('a group lives as long as its holders, and comes back after a reset without counting old holds', () => {
  const store = createCentralStore({ slices: [slice] });
  const view = render(
    <Provider store={store}>
      <Notes />
      <Notes />
    </Provider>,
  );
  const release = holdGroup(slice, 'mine', { state: { page: 1 } });
  expect(getHolders()).toBe(3);
  // The reset takes the group with all three holds. Both components see the changed count of
  // resets and hold it anew, but the direct hold doesn't return.
  act(() => dispatch(slice.actions.global.resetGroups()));
  expect(getHolders()).toBe(2);
  // This hold is from before the reset, so releasing it must not lower the new count.
  release();
  expect(getHolders()).toBe(2);
  view.unmount();
  expect(getHolders()).toBeUndefined();
});
