import { copyText } from './clipboard';
import { shareAddress, shareMessage } from './share';

jest.mock('./clipboard', () => ({ copyText: jest.fn(async () => {}) }));
jest.mock('./browserFiles', () => ({ readBrowserFile: async () => new Blob(['a']) }));

/** A browser with a share sheet, which fails so. */
const giveShareSheet = (errorName: string) =>
  Object.assign(navigator, { canShare: () => true, share: () => Promise.reject(new DOMException('', errorName)) });

test.each([
  ['that is put off copies nothing', 'AbortError', 'dismissed', 0, 'dismissed', 0],
  ['that came too late after the press gives way to a copy, or a download', 'NotAllowedError', 'copied', 1, 'shared', 1],
])('a share sheet %s', async (_, errorName, textAnswer, copies, fileAnswer, downloads) => {
  giveShareSheet(errorName);
  jest.mocked(copyText).mockClear();
  Object.assign(URL, { createObjectURL: () => 'blob:1', revokeObjectURL: () => {} });
  const click = jest.spyOn(HTMLAnchorElement.prototype, 'click').mockReset().mockImplementation();
  expect(await shareMessage('Hello', {})).toEqual({ type: textAnswer });
  expect(copyText).toHaveBeenCalledTimes(copies);
  expect(await shareAddress('blob:2', 'a.pdf')).toEqual({ type: fileAnswer });
  expect(click).toHaveBeenCalledTimes(downloads);
});
