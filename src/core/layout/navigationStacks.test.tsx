/*
 * Drives one persister through a modal whose root screen has steps stacked above it. The helper
 * closes all layers, opens the root again and returns the parameters of every open screen, so a
 * list of three means that both steps came back. `mayOpen` decides the steps' answer to the gate
 * and `key` picks the stored stack. Each check builds on what earlier ones stored, so their order
 * matters.
 */
import { act, render } from '@testing-library/react';
import { LayerHost } from './LayerHost';
import { closeLayers } from './layers';
import { LayoutPresets } from './layoutModel';
import { LocalStorageNavigationStackPersister } from './navigationStacks';
import { getOpenScreens } from './places';
import { registerScreen } from './registerScreen';
import { startLayout } from './RootLayer';

let mayOpen = true;
const root = registerScreen({ id: 'root', header: {}, layouts: LayoutPresets.SingleColumn(['step']), content: () => null });
const step = registerScreen<{ number: number; card?: string; onDone?: () => void }>({
  id: 'step',
  header: {},
  persistableParams: ['number'],
  onWillOpen: () => ({ continue: mayOpen }),
  content: () => null,
});
const getParams = () => getOpenScreens().map(({ params }) => params);

test('a modal opens as far as the customer had come, with what may be kept, if every screen agrees', async () => {
  startLayout();
  render(<LayerHost />);
  let key = 'a';
  const navigationStackPersister = new LocalStorageNavigationStackPersister(() => key);
  const open = async () => {
    act(() => closeLayers({ animated: false }));
    await act(async () => void (await root.open({}, { strategy: 'modal', navigationStackPersister })));
    return getParams();
  };

  expect(await open()).toEqual([{}]);
  // `card` and `onDone` aren't among the step's `persistableParams`, so the next opening shows
  // steps with `number` alone.
  for (const number of [1, 2]) await act(() => step.open({ number, card: '4111', onDone() {} }));
  expect(await open()).toEqual([{}, { number: 1 }, { number: 2 }]);

  mayOpen = false;
  expect(await open()).toEqual([{}]);
  mayOpen = true;
  key = 'b';
  expect(await open()).toEqual([{}]);
  key = 'a';
  // Neither the refusal nor the visit under "b" overwrote the stack of "a", because opening a root
  // by itself writes nothing.
  expect(await open()).toHaveLength(3);
  expect([navigationStackPersister.clearPersistedState('root'), navigationStackPersister.clearPersistedState('root')]).toEqual([
    true,
    false,
  ]);
  expect(await open()).toEqual([{}]);
});
