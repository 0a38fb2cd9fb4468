/*
 * Checks the room that a scroll view leaves for the screen's inset and its floating buttons, and
 * how it deals with focus, reloading and scroll events. The page has no real layout here, so sizes
 * come from made-up layout events or from replaced DOM getters. `within` supplies the container
 * whose bottom inset the hooks read.
 */
import { act, fireEvent, render, renderHook, screen } from '@testing-library/react';
import { type LayoutChangeEvent, StyleSheet, TextInput } from 'react-native';
import { useAnimatedScrollHandler } from 'react-native-reanimated';
import { ContainerProvider } from '@/core/layout/container';
import { CoreAnimatedScrollView, CoreScrollView, ListBottomActions } from './CoreScrollView';
import { useBottomActionsContainerStyle, useScrollIndicatorInsets } from './scrollInsets';

/**
 * Only the bottom inset varies, so a difference in the results comes from it alone.
 */
const within =
  (bottom: number) =>
  ({ children }: { children: React.ReactNode }) => (
    <ContainerProvider value={{ width: 390, height: 844, insets: { top: 0, right: 0, bottom, left: 0 } }}>{children}</ContainerProvider>
  );
const layout = (height: number) => ({ nativeEvent: { layout: { height } } }) as LayoutChangeEvent;

// `before` is the padding until the buttons' height is known, `after` the one once they report
// 120. An inset of 34 gives 34 + 10 = 44, and none gives 20. With bottom actions the inset is left
// out: 0 + 10 before, 120 + 10 = 130 after. A padding set by the caller stays, even 0.
test.each<
  [string, Parameters<typeof useBottomActionsContainerStyle>[0], bottom: number, before: number | undefined, after: number | undefined]
>([
  ['a screen without an inset', {}, 0, 20, 20],
  ['a screen with one', {}, 34, 44, 44],
  ['bottom actions, which keep clear of it themselves', { bottomActionsProps: {} }, 34, 10, 130],
  ['a row that scrolls sideways', { horizontal: true, bottomActionsProps: {} }, 34, undefined, undefined],
  ['a caller that wants none', { contentContainerStyle: { paddingBottom: 0 } }, 34, 0, 0],
])('leaves room under the content of %s', (_, props, bottom, before, after) => {
  const { result } = renderHook(() => useBottomActionsContainerStyle(props), { wrapper: within(bottom) });
  const read = () => StyleSheet.flatten(result.current.contentContainerStyle);
  expect(read()).toEqual({ flexGrow: 1, ...(before !== undefined && { paddingBottom: before }) });
  // The event is sent in every case, also without bottom actions, where a height must change
  // nothing.
  act(() => result.current.onBottomActionsLayout(layout(120)));
  expect(read()?.paddingBottom).toBe(after);
});

test('leaves that room before anything is drawn, so that nothing jumps', () => {
  // No layout event is fired in this test, so 120 + 10 = 130 can only come from measuring the
  // element during the first render.
  const height = jest.spyOn(HTMLElement.prototype, 'offsetHeight', 'get').mockReturnValue(120);
  render(
    <CoreScrollView bottomActionsProps={{ primaryButton: { text: 'Next' } }}>
      <p>The end</p>
    </CoreScrollView>,
    { wrapper: within(0) },
  );
  expect(screen.getByText('The end').parentElement?.style.paddingBottom).toBe('130px');
  height.mockRestore();
});

test('nobody types on in a page that is being sent', () => {
  const draw = (isSending: boolean) => (
    <CoreScrollView pointerEvents={isSending ? 'none' : 'auto'}>
      <TextInput testID="name" />
    </CoreScrollView>
  );
  const { rerender } = render(draw(false), { wrapper: within(0) });
  act(() => screen.getByTestId('name').focus());
  expect(document.activeElement).toBe(screen.getByTestId('name'));
  // The change to `none` is what sets off the effect that dismisses the keyboard. `inert` is
  // checked apart from it, as it keeps the focus from coming back.
  rerender(draw(true));
  expect(document.activeElement).toBe(document.body);
  expect(screen.getByTestId('name').closest('[inert]')).toBeTruthy();
});

test('the keyboard reaches two buttons side by side from left to right', () => {
  const buttons = { primaryButton: { text: 'Yes', onPress() {} }, secondaryButton: { text: 'No', onPress() {} } };
  render(<CoreScrollView bottomActionsProps={{ horizontal: true, ...buttons }} />, { wrapper: within(0) });
  // The order in the document is the order of the Tab key. The direction must be `row` as well:
  // with a reversed row the keyboard would go from right to left.
  expect(screen.getAllByRole('button').map(({ textContent }) => textContent)).toEqual(['No', 'Yes']);
  expect(getComputedStyle(screen.getAllByRole('button')[0]!.parentElement!).flexDirection).toBe('row');
});

test('leaves that room beneath a page with a padding of its own', () => {
  render(
    <CoreScrollView contentContainerStyle={{ padding: 20 }}>
      <p>The end</p>
    </CoreScrollView>,
    { wrapper: within(34) },
  );
  // A general `padding` gives way at the bottom, where 34 + 10 = 44 replaces 20, while a
  // `paddingBottom` of the caller's own wins.
  expect(screen.getByText('The end').parentElement?.style).toMatchObject({ paddingTop: '20px', paddingBottom: '44px' });
});

// The bar's inset is the given height less the screen's 34, but not below 0: 100 - 34 = 66, and 30
// - 34 gives 0. Overrides are added to the result.
test.each([
  [30, undefined, { right: 0, bottom: 0 }],
  [100, { top: 50 }, { right: 0, bottom: 66, top: 50 }],
])('keeps the scroll bar clear of %d', (inset, overrides, expected) => {
  expect(renderHook(() => useScrollIndicatorInsets(inset, overrides), { wrapper: within(34) }).result.current).toEqual(expected);
});

test('reports the height of the bottom actions to the content, then to the caller', () => {
  const calls: string[] = [];
  // Called as a plain function, which works because it uses no hooks. The outer element is the
  // `CoreView`, and its only child holds the `onLayout` that joins both handlers.
  const panel = ListBottomActions({
    onBottomActionsLayout: () => calls.push('content'),
    bottomActionsProps: { onLayout: () => calls.push('caller') },
  });
  panel?.props.children.props.onLayout(layout(120));
  expect(calls).toEqual(['content', 'caller']);
});

test('reloads in a browser by a button, once at a time', () => {
  const onRefresh = jest.fn();
  const { rerender } = render(<CoreScrollView onRefresh={onRefresh} />);
  fireEvent.click(screen.getByRole('button', { name: 'Reload' }));
  rerender(<CoreScrollView onRefresh={onRefresh} refreshing />);
  // The button is still found by its name while refreshing, but this second click must not reach
  // `onRefresh`.
  fireEvent.click(screen.getByRole('button', { name: 'Reload' }));
  expect(onRefresh).toHaveBeenCalledTimes(1);
});

test('takes a scroll handler that runs off the script thread', () => {
  const offsets: number[] = [];
  function Screen() {
    const onScroll = useAnimatedScrollHandler(({ contentOffset }) => void offsets.push(contentOffset.y));
    return <CoreAnimatedScrollView testID="scroll" onScroll={onScroll} />;
  }
  render(<Screen />);
  fireEvent.scroll(screen.getByTestId('scroll'), { target: { scrollTop: 40 } });
  expect(offsets).toEqual([40]);
});

test('brings the field that is typed in into view', async () => {
  jest.useFakeTimers();
  const moves: unknown[] = [];
  // Records where the view is told to scroll to, in place of scrolling.
  HTMLElement.prototype.scroll = (place?: unknown) => void moves.push((place as ScrollToOptions).top);
  const box = jest.spyOn(HTMLElement.prototype, 'getBoundingClientRect').mockImplementation(function (this: HTMLElement) {
    // The field spans 400 to 450 and the form shows 0 to 300. Everything else is 2000 high, which
    // leaves room to scroll.
    const [y, height] = this.matches('input') ? [400, 50] : this.dataset['testid'] === 'form' ? [0, 300] : [0, 2000];
    return { x: 0, left: 0, y, top: y, width: 390, height } as DOMRect;
  });
  render(
    <CoreScrollView testID="form">
      <input aria-label="Amount" />
    </CoreScrollView>,
  );
  act(() => screen.getByLabelText('Amount').focus());
  // The async variant also lets promises settle between the timers.
  await act(() => jest.advanceTimersByTimeAsync(500));
  // Scrolled by 180, the field ends at 450 - 180 = 270, which is 30 above the lower edge of the
  // form.
  expect(moves).toEqual([180]);
  box.mockRestore();
  jest.useRealTimers();
});
