import { render } from '@testing-library/react';
import { Text } from 'react-native';
import { createArch, useArchListener } from './arch';
import { setErrorReporter } from './reportError';

const createBus = () => createArch<{ saved: { id: number }; closed: void }>();

test('delivers at once, in order, and honours what a listener removes meanwhile', async () => {
  const bus = createBus();
  const seen: string[] = [];
  const next = bus.waitFor('saved');
  bus.on('saved', ({ id }) => {
    seen.push(`first ${id}`);
    removeThird();
  });
  bus.once('saved', ({ id }) => {
    seen.push(`once ${id}`);
    if (id === 1) bus.emit('saved', { id: 2 });
  });
  const removeThird = bus.on('saved', () => seen.push('third'));
  bus.emit('saved', { id: 1 });
  bus.emit('closed');
  expect(seen).toEqual(['first 1', 'once 1', 'first 2']);
  await expect(next).resolves.toEqual({ id: 1 });
});

test('a listener that fails is reported, and keeps nothing from the others or from whoever emits', () => {
  const reported = jest.fn();
  setErrorReporter(reported);
  const bus = createBus();
  const heard = jest.fn();
  bus.on('closed', () => {
    throw new Error('broken');
  });
  bus.on('closed', heard);
  bus.emit('closed');
  expect(heard).toHaveBeenCalledTimes(1);
  expect(reported).toHaveBeenCalledWith(new Error('broken'), 'Event "closed"');
});

test('a component listens with its latest handler until it goes', () => {
  const bus = createBus();
  const seen: string[] = [];
  function Listener({ name }: { name: string }) {
    useArchListener(bus, 'saved', ({ id }) => seen.push(`${name} ${id}`));
    return <Text>{name}</Text>;
  }
  const view = render(<Listener name="a" />);
  view.getByText('a');
  view.rerender(<Listener name="b" />);
  bus.emit('saved', { id: 1 });
  view.unmount();
  bus.emit('saved', { id: 2 });
  expect(seen).toEqual(['b 1']);
});
