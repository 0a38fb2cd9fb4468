import { act, fireEvent, render, screen } from '@testing-library/react';
import { ContainerProvider } from '@/core/layout/container';
import { DismissableContainer, type DismissableContainerProps, useDismissableContainerContext } from './DismissableContainer';
import { dismissContainerById, getIsContainerDismissedInLocalStorage, recoverContainerById } from './dismissals';
import { PromosContainer } from './PromosContainer';

const records: unknown[] = [];
const onDidDismiss = jest.fn();

function Cross() {
  const dismiss = useDismissableContainerContext();
  return <button onClick={() => records.push(dismiss()?.totalDismissals)}>Close</button>;
}
const show = (props: Partial<DismissableContainerProps>) =>
  render(
    <DismissableContainer id="offer" dismissible onDidDismiss={onDidDismiss} {...props}>
      <Cross />
    </DismissableContainer>,
  );
const press = () => fireEvent.click(screen.getByText('Close'));
const isCollapsed = () => screen.getByText('Close').closest('[aria-hidden=true]') !== null;
const settle = () => act(() => jest.advanceTimersByTimeAsync(500));

beforeEach(() => {
  jest.useFakeTimers({ now: 1000 });
  records.length = 0;
  onDidDismiss.mockClear();
});
afterEach(() => jest.useRealTimers());

test('what was dismissed collapses, counts once, and is gone from then on', async () => {
  const { unmount } = show({ id: 'once' });
  press();
  press();
  await settle();
  expect([records, isCollapsed(), onDidDismiss.mock.calls.length]).toEqual([[1, undefined], true, 1]);
  unmount();
  show({ id: 'once' });
  expect(screen.queryByText('Close')).toBeNull();
  expect(onDidDismiss).toHaveBeenCalledTimes(1);
});

test('its owner may bring it back, with its history', async () => {
  dismissContainerById('again');
  const strategy = jest.fn(({ lastDismissedAt }: { lastDismissedAt: number }) => Date.now() - lastDismissedAt >= 500);
  show({ id: 'again', dismissRecoveryStrategy: strategy }).unmount();
  expect(getIsContainerDismissedInLocalStorage('again')).toBe(true);
  await settle();
  show({ id: 'again', dismissRecoveryStrategy: strategy });
  await settle();
  expect(getIsContainerDismissedInLocalStorage('again')).toBe(false);
  expect(strategy).toHaveBeenCalledWith({ dismissed: true, totalDismissals: 1, lastDismissedAt: 1000 });
  press();
  expect(records).toEqual([2]);
});

test('what its owner would bring back stays dismissed until the next visit', async () => {
  const props = { id: 'eager', dismissible: true };
  const { rerender } = render(
    <DismissableContainer {...props} dismissRecoveryStrategy={() => true}>
      <Cross />
    </DismissableContainer>,
  );
  press();
  rerender(
    <DismissableContainer {...props} dismissRecoveryStrategy={() => true}>
      <Cross />
    </DismissableContainer>,
  );
  await settle();
  expect(getIsContainerDismissedInLocalStorage('eager')).toBe(true);
});

test('every copy on display follows', async () => {
  show({ id: 'shared' });
  act(() => void dismissContainerById('shared'));
  await settle();
  expect(isCollapsed()).toBe(true);
  act(() => void recoverContainerById('shared'));
  expect(isCollapsed()).toBe(true);
});

test('without the storage it comes back with the next visit', async () => {
  const { unmount } = show({ id: 'brief', disableLocalStorage: true });
  press();
  await settle();
  expect([records, isCollapsed(), getIsContainerDismissedInLocalStorage('brief')]).toEqual([[undefined], true, false]);
  unmount();
  show({ id: 'brief', disableLocalStorage: true });
  expect(isCollapsed()).toBe(false);
});

test('what can’t be dismissed stays', () => {
  show({ id: 'fixed', dismissible: false });
  press();
  expect([records, getIsContainerDismissedInLocalStorage('fixed')]).toEqual([[undefined], false]);
});

test('in a grid, the others make use of its place', async () => {
  render(
    <ContainerProvider value={{ width: 700, height: 300, insets: { top: 0, right: 0, bottom: 0, left: 0 } }}>
      <PromosContainer promos={['first', 'second'].map((id) => ({ id, text: id }))} />
    </ContainerProvider>,
  );
  const getWidth = () => getComputedStyle(screen.getByTestId('promo-second').parentElement!).width;
  expect(getWidth()).toBe('320px');
  act(() => void dismissContainerById('first'));
  await settle();
  expect([screen.queryByText('first'), getWidth()]).toEqual([null, '']);
});
