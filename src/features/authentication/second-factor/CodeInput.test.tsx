/*
 * Tests the field for six-digit codes with the clipboard and the app's status replaced by mocks.
 * They cover which copied texts it takes, when it reads the clipboard again and where the caret
 * ends up.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { LayerHost } from '@/core/layout/LayerHost';
import { addLayer } from '@/core/layout/layers';
import { startTrackingAppState } from '@/core/util/appState';
import { delay } from '@/core/util/time';
import { listenToPlatformAppState } from '@/platform/appState';
import { readCopiedText } from '@/platform/clipboard';
import { CodeInput } from './CodeInput';

// Jest lifts these mocks above the imports, so CodeInput and the app state tracking already get
// them when they load.
jest.mock('@/platform/appState', () => ({ listenToPlatformAppState: jest.fn() }));
jest.mock('@/platform/clipboard', () => ({ canReadClipboardUnasked: () => true, readCopiedText: jest.fn() }));

// "482 193" only loses its space, and the letters in "Your code: 482193." don't stand between
// digits. "48219" is one digit short. The long key has exactly six digits, 7, 2, 4, 6, 3 and 5,
// and is refused only because letters stand between them.
test.each([
  ['482 193', '482193'],
  ['Your code: 482193.', '482193'],
  ['48219', ''],
  ['K7QMX2RTVN4H6PLWD3ZJCXYBGAXERTFK5', ''],
])('of the copied text "%s" it takes "%s"', async (copied, expected) => {
  const reading = Promise.resolve(copied);
  jest.mocked(readCopiedText).mockReturnValue(reading);
  const onCodeChange = jest.fn();
  render(<CodeInput sourceUI="test" authenticationType="with-session" onCodeChange={onCodeChange} />);
  await reading;
  await waitFor(() => expect((screen.getByTestId('two-factor-code-input') as HTMLInputElement).value).toBe(expected));
  // The field starts empty, so an empty value alone wouldn't show that a text was refused; the
  // missing call does.
  expect(onCodeChange).toHaveBeenCalledTimes(expected ? 1 : 0);
});

test('after a visit to another app it has the keyboard and looks for a copied code again, not after the question about pasting', async () => {
  startTrackingAppState();
  // Takes the listener that the tracking has just registered, so that the test can report statuses
  // in the phone's place.
  const [[report]] = jest.mocked(listenToPlatformAppState).mock.calls as [[(status: string) => void]];
  // Also clears the calls of the earlier tests, as the numbers below count from zero.
  jest.mocked(readCopiedText).mockReset().mockResolvedValue('');
  addLayer({ component: () => <CodeInput sourceUI="test" authenticationType="with-session" onCodeChange={() => {}} /> });
  render(<LayerHost />);
  const field = await screen.findByTestId('two-factor-code-input');
  await waitFor(() => expect(document.activeElement).toBe(field));
  const goThrough = async (...statuses: string[]) => {
    act(() => statuses.forEach(report));
    await delay(50);
    // The total since the reset, not the reads of this round alone.
    return jest.mocked(readCopiedText).mock.calls.length;
  };
  // The one read comes from mounting: "active" straight after "inactive" adds none. Only the way
  // through "background" brings it to 2 and gives the blurred field its focus back.
  expect(await goThrough('inactive', 'active')).toBe(1);
  field.blur();
  expect(await goThrough('inactive', 'background', 'active')).toBe(2);
  expect(document.activeElement).toBe(field);
});

test('a touch on the cells leaves the next digit where it is drawn', () => {
  jest.mocked(readCopiedText).mockResolvedValue('');
  render(<CodeInput sourceUI="test" authenticationType="with-session" onCodeChange={() => {}} />);
  const field = screen.getByTestId<HTMLInputElement>('two-factor-code-input');
  fireEvent.change(field, { target: { value: '482' } });
  field.focus();
  // Puts the caret behind the first digit, as a touch on the cells may do. The click has to bring
  // it back to 3, behind "482", where the next digit is drawn.
  field.setSelectionRange(1, 1);
  fireEvent.click(field);
  expect(field.selectionStart).toBe(3);
});
