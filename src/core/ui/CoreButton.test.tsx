/*
 * Checks what a button and a pressable row do with presses and focus in cases where the browser
 * alone would lose them or hand them to the wrong element. Clicks, focus and mouse events are sent
 * by hand, with a new drawing in between where the case needs one.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { makeUpForLostClicks } from '@/platform/lostClicks';
import { CoreButton } from './CoreButton';
import '@/platform/keyboardFocus';
import { CoreView } from './CoreView';

test.each([{ loading: true }, { disabled: true }])('a press on a button with %j is none of what it stands in', (state) => {
  // The browser's own rule for what stands in a button.
  jest.spyOn(console, 'error').mockImplementation();
  const [onRowPress, onPress] = [jest.fn(), jest.fn()];
  render(
    <CoreView onPress={onRowPress}>
      <CoreButton.Primary text="Follow" {...state} onPress={onPress} />
    </CoreView>,
  );
  // The last child is the cover that the button lays over itself while it is off. A click there
  // would bubble to the row if the cover didn't take it.
  fireEvent.click(screen.getByLabelText('Follow').lastElementChild as Element);
  expect([onRowPress.mock.calls.length, onPress.mock.calls.length]).toEqual([0, 0]);
});

test('the focus of the keyboard is back on a button that has done its work', async () => {
  const draw = (loading: boolean) => <CoreButton.Primary text="Send" loading={loading} onPress={() => {}} />;
  const { rerender } = render(draw(false));
  const button = screen.getByRole('button');
  act(() => button.focus());
  rerender(draw(true));
  // As a browser does with what is switched off.
  act(() => button.blur());
  rerender(draw(false));
  await waitFor(() => expect(document.activeElement).toBe(button));
});

test('a mouse presses a row also when the price that it went down on is drawn anew, and none that it is then over instead', async () => {
  makeUpForLostClicks();
  const [onPress, onOtherPress] = [jest.fn(), jest.fn()];
  // The price is its own key, so a new price replaces the element between mouse down and mouse up.
  // `fireEvent` sends no click by itself: a press can only come from what `makeUpForLostClicks`
  // has set up.
  const draw = (price: string) => (
    <>
      <CoreView onPress={onPress}>
        <b key={price}>{price}</b>
      </CoreView>
      <CoreView onPress={onOtherPress}>
        <b>Sell</b>
      </CoreView>
    </>
  );
  const { rerender } = render(draw('£1'));
  fireEvent.mouseDown(screen.getByText('£1'));
  rerender(draw('£2'));
  fireEvent.mouseUp(screen.getByText('Sell'));
  fireEvent.mouseDown(screen.getByText('£2'));
  rerender(draw('£3'));
  fireEvent.mouseUp(screen.getByText('£3'));
  // The first try went down on one row and up on the other, and counts for neither. The second
  // stayed in its row, from £2 to £3, and is the one press.
  await waitFor(() => expect(onPress).toHaveBeenCalledTimes(1));
  expect(onOtherPress).not.toHaveBeenCalled();
});
