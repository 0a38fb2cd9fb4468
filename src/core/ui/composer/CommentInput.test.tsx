import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { LayerHost } from '@/core/layout/LayerHost';
import { changeSession } from '@/core/util/session';
import { pickPhoto } from '@/platform/filePickers';
import { hasFinePointer } from '@/platform/finePointer';
import { saveImage } from '@/platform/images';
import { CommentInput } from './CommentInput';
import { type SubmitMessage, forgetDrafts, sendToComposer } from './composers';
import { OriginalSocialImageRestrictions, PreviewSocialImageRestrictions } from './imageLimits';

jest.mock('@/platform/filePickers', () => ({ pickPhoto: jest.fn() }));
jest.mock('@/platform/finePointer');
jest.mock('@/platform/images', () => ({
  getImageDimensions: async () => ({ width: 4000, height: 3000 }),
  saveImage: jest.fn(async () => ({ uri: 'blob:small', width: 1000, height: 750, base64: 'AAAA' })),
}));

const limits = { original: OriginalSocialImageRestrictions, preview: PreviewSocialImageRestrictions };
const draw = (onSubmit: SubmitMessage = async () => true) =>
  render(
    <CommentInput composerId="thread" attachmentType="image" imageProcessingLimits={limits} excludeUriFromAttachment onSubmit={onSubmit} />,
  );
const getText = () => (screen.getByTestId('message-input') as HTMLTextAreaElement).value;
const write = (text: string) => fireEvent.change(screen.getByTestId('message-input'), { target: { value: text } });
const enter = (customerId: number | null) => act(() => void changeSession({ customerId, accountId: customerId }, () => {}));

beforeEach(() => enter(1));

test('text, picture and whom it answers stay until the message is sent', async () => {
  jest.mocked(pickPhoto).mockResolvedValue({ uri: 'blob:large', name: 'a.jpg', mimeType: 'image/jpeg' });
  let settle = (_isSent: boolean) => {};
  const onSubmit = jest.fn<Promise<boolean>, Parameters<SubmitMessage>>(() => new Promise((resolve) => (settle = resolve)));
  draw(onSubmit);
  const to = { commentId: 'c', username: 'ada', replyingToMessageId: 'm', isReplierReplyingToSelf: false };
  act(() => sendToComposer('thread', { type: 'reply', to }));
  write(' @ada look ');
  fireEvent.click(screen.getByRole('button', { name: 'Upload' }));
  await screen.findByRole('button', { name: 'Delete' });
  expect(saveImage).toHaveBeenCalled();

  const submit = async () => {
    fireEvent.click(await screen.findByTestId('message-submit-button'));
    await waitFor(() => expect(screen.queryByTestId('message-submit-button')).toBeNull());
  };
  await submit();
  await act(async () => settle(false));
  expect([getText(), !!screen.getByText('Replying to ada'), !!screen.getByRole('button', { name: 'Delete' })]).toEqual([
    ' @ada look ',
    true,
    true,
  ]);

  await submit();
  await act(async () => settle(true));
  const picture = { image: 'AAAA', width: 1000, height: 750, uri: undefined };
  expect(onSubmit.mock.calls).toEqual(Array(2).fill(['@ada look', [{ original: picture, preview: { ...picture } }], undefined]));
  expect([getText(), screen.queryByText('Replying to ada'), screen.queryByRole('button', { name: 'Delete' })]).toEqual(['', null, null]);
});

test('who chose a picture that can’t be opened is told to choose another', async () => {
  jest.mocked(pickPhoto).mockResolvedValue({ uri: 'blob:broken', name: 'a.jpg', mimeType: 'image/jpeg' });
  jest.mocked(saveImage).mockRejectedValueOnce(new Error('Not a picture'));
  draw();
  render(<LayerHost />);
  fireEvent.click(screen.getByRole('button', { name: 'Upload' }));
  expect(await screen.findByText(/^We can’t open this file/)).toBeTruthy();
});

test('a draft waits for its customer, and for nobody else', () => {
  draw();
  write('Half a sentence');
  enter(2);
  expect(getText()).toBe('');
  enter(1);
  expect(getText()).toBe('Half a sentence');
  void forgetDrafts();
  enter(2);
  enter(1);
  expect(getText()).toBe('');
});

test.each([
  ['at a computer', true, {}, true],
  ['with Shift', true, { shiftKey: true }, false],
  ['for a word of an input method in Safari', true, { keyCode: 229 }, false],
  ['on a phone', false, {}, false],
])('Enter sends a chat’s message: %s', async (_where, isComputer, key, sends) => {
  jest.mocked(hasFinePointer).mockReturnValue(isComputer);
  const onSubmit = jest.fn<Promise<boolean>, Parameters<SubmitMessage>>(async () => true);
  render(<CommentInput composerId="chat" sendsByEnter onSubmit={onSubmit} />);
  write('Hello');
  const makesNewLine = fireEvent.keyDown(screen.getByTestId('message-input'), { key: 'Enter', ...key });
  expect([makesNewLine, onSubmit.mock.calls.length]).toEqual([!sends, Number(sends)]);
  await act(async () => {});
});

test.each([
  ['at a computer', true],
  ['not on a phone', false],
])('A chat takes what is typed before a press: %s', async (_where, isComputer) => {
  jest.mocked(hasFinePointer).mockReturnValue(isComputer);
  render(<CommentInput composerId="chat" takesKeys onSubmit={async () => true} />);
  await act(async () => {});
  expect(document.activeElement === screen.getByTestId('message-input')).toBe(isComputer);
});
