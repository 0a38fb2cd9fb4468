import { render, screen, waitFor } from '@testing-library/react';
import { readCopiedText } from '@/platform/clipboard';
import { CodeInput } from './CodeInput';

jest.mock('@/platform/clipboard', () => ({ canReadClipboardUnasked: () => true, readCopiedText: jest.fn() }));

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
  expect(onCodeChange).toHaveBeenCalledTimes(expected ? 1 : 0);
});
