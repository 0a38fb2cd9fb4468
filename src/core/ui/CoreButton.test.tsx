import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { CoreButton } from './CoreButton';
import { CoreView } from './CoreView';
import '@/platform/keyboardFocus';

test.each([{ loading: true }, { disabled: true }])('a press on a button with %j is none of what it stands in', (state) => {
  // The browser's own rule for what stands in a button.
  jest.spyOn(console, 'error').mockImplementation();
  const [onRowPress, onPress] = [jest.fn(), jest.fn()];
  render(
    <CoreView onPress={onRowPress}>
      <CoreButton.Primary text="Follow" {...state} onPress={onPress} />
    </CoreView>,
  );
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
