import { fetchFile } from '@/core/storage/files';
import { changeSession } from '@/core/util/session';
import { abandonPresses, asPress } from '@/core/util/unansweredPresses';
import type { ShareAnswer } from '@/platform/share';
import { showSomethingWentWrongAlert } from './alerts';
import { shareFile, shareText, shareUrl } from './share';

let mockAnswer: ShareAnswer | Error;
const mockShared: string[] = [];
const mockShare = async (what: string) => {
  mockShared.push(what);
  if (mockAnswer instanceof Error) throw mockAnswer;
  return mockAnswer;
};
jest.mock('@/platform/share', () => ({ shareAddress: (url: string) => mockShare(url), shareMessage: (text: string) => mockShare(text) }));
jest.mock('@/platform/privateFiles', () => ({
  writePrivateFile: async (_owner: string, name: string) => `file:///private/${name}`,
  copyPrivateFile: async (_owner: string, name: string, from: string) => `file:///private/${name} of ${from}`,
}));
jest.mock('./alerts', () => ({ showSomethingWentWrongAlert: jest.fn() }));
jest.mock('@/core/storage/files', () => ({ ...jest.requireActual('@/core/storage/files'), fetchFile: jest.fn() }));

beforeEach(() => {
  mockAnswer = { type: 'shared' };
  mockShared.length = 0;
  jest.mocked(fetchFile).mockResolvedValue(new Uint8Array());
});

test.each<[string, ShareAnswer | Error, object]>([
  ['handed to an app', { type: 'shared', target: 'com.mail' }, { shareSheetOpened: true, action: { type: 'share', sharedTo: 'com.mail' } }],
  ['copied, by whatever name', { type: 'shared', target: 'x.CopyToPasteboard' }, { shareSheetOpened: true, action: { type: 'copy' } }],
  ['put off', { type: 'dismissed' }, { shareSheetOpened: true, action: { type: 'cancel' } }],
  ['without a share sheet', new Error('none'), { shareSheetOpened: false }],
])('a text %s', async (_name, answer, result) => {
  jest.spyOn(console, 'error').mockImplementation();
  mockAnswer = answer;
  await expect(shareText({ text: 'Hello' })).resolves.toEqual(result);
  expect(showSomethingWentWrongAlert).toHaveBeenCalledTimes(answer instanceof Error ? 1 : 0);
});

test.each([
  ['zelvio.com/reports/tax%202026.pdf', undefined, 'tax-2026.pdf'],
  ['https://zelvio.com/', 'Statement: May', 'Statement--May'],
  ['https://zelvio.com/', undefined, 'file'],
  ['data:image/svg+xml;utf8,<svg/>', undefined, 'file.svg'],
])('%s is downloaded, then shared under a safe name', async (url, sharedFileName, name) => {
  await shareFile(url, { sharedFileName });
  expect(fetchFile).toHaveBeenLastCalledWith(expect.stringMatching(/^(https:\/\/|data:)/), expect.anything());
  expect(mockShared).toEqual([`file:///private/${name}`]);
});

test('a file here is copied, other data isn’t shared, and a failed download says so after its end', async () => {
  await shareFile('file:///document/a.pdf');
  expect(mockShared).toEqual(['file:///private/a.pdf of file:///document/a.pdf']);
  await expect(shareFile('data:text/plain,hi')).resolves.toEqual({ shareSheetOpened: false });
  jest.mocked(fetchFile).mockRejectedValueOnce(new Error('404'));
  const onDownloadDidFinish = jest.fn();
  await expect(shareFile('https://zelvio.com/a.pdf', { onDownloadDidFinish })).rejects.toThrow('404');
  expect(onDownloadDidFinish).toHaveBeenCalledTimes(1);
  await shareUrl('zelvio.com/s/1');
  expect(mockShared.at(-1)).toBe('https://zelvio.com/s/1');
});

test.each([
  ['to something else', () => asPress(abandonPresses)],
  ['to another account', () => changeSession({ customerId: null, accountId: 2 })],
])('whoever has gone on %s by the time that a file arrives isn’t asked where it should go', async (_name, leave) => {
  let arrive = (_content: unknown) => {};
  jest.mocked(fetchFile).mockReturnValueOnce(new Promise((resolve) => (arrive = resolve)));
  const sharing = asPress(() => shareFile('https://zelvio.com/a.pdf'));
  leave();
  arrive(new Uint8Array());
  await expect(sharing).resolves.toEqual({ shareSheetOpened: false });
  expect(mockShared).toEqual([]);
});
