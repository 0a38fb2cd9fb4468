import { fireEvent, render, screen } from '@testing-library/react';
import { followPressKeys } from '@/platform/pressKeys';
import { CoreButton } from './CoreButton';
import { CoreSwitch } from './CoreSwitch';
import { CoreText } from './CoreText';

beforeAll(() => followPressKeys(() => {}));

/** A browser clicks a button for each Enter that it is told of. */
function hold(element: HTMLElement, key: string): void {
  for (const repeat of [false, true, true])
    if (fireEvent.keyDown(element, { key, repeat }) && element.tagName === 'BUTTON') fireEvent.click(element);
  fireEvent.keyUp(element, { key });
}

test('a key that is held presses once', () => {
  const press = jest.fn();
  render(
    <>
      <CoreButton.Primary text="Buy" pressDebounceDuration={0} onPress={press} />
      <CoreSwitch aria-label="Paused" active={false} onPress={press} />
      <CoreText.ContentLight onPress={press}>I confirm</CoreText.ContentLight>
    </>,
  );
  const presses = [
    [screen.getByRole('button', { name: 'Buy' }), 'Enter'],
    [screen.getByRole('switch'), ' '],
    [screen.getByRole('link'), 'Enter'],
  ] as const;
  for (const [element, key] of presses) {
    press.mockClear();
    hold(element, key);
    expect(press).toHaveBeenCalledTimes(1);
  }
});

test('a held key goes on typing', () => {
  render(<textarea aria-label="Comment" />);
  const field = screen.getByLabelText('Comment');
  expect([false, true].map((repeat) => fireEvent.keyDown(field, { key: ' ', repeat }))).toEqual([true, true]);
});
