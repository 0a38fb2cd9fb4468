import { fireEvent, render, screen } from '@testing-library/react';
import { CoreButton } from './CoreButton';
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
  fireEvent.click(screen.getByLabelText('Follow').lastElementChild as Element);
  expect([onRowPress.mock.calls.length, onPress.mock.calls.length]).toEqual([0, 0]);
});
