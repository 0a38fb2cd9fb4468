/*
 * Tests comments from a single drawn message up to whole threads, against the app's store and a
 * service whose answers the session can control. The first tests render Comment with mock
 * handlers, one works on the store without drawing, and the rest render CommentsList and wait for
 * what the service returns. Forced failures are set for a path and must be lifted again before the
 * same request can succeed.
 */
import { fireEvent, screen, waitFor, within } from '@testing-library/react';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import type { Comment as CommentRecord } from '@/core/schemas/socialMessages';
import { appArch } from '@/core/util/appArch';
import { instruments } from '@/features/instruments/registerInstruments';
import { press, renderInApp, setUpSession } from '@/store/testing';
import { getCommentsGroupId } from '../messageGroups';
import { type WithMessages, messagesSlice } from '../messages/messagesSlice';
import { social } from '../registerSocial';
import { getMessage } from '../socialMessages';
import { Comment } from './Comment';
import { areSameRows, getCommentRows, getCommentSections } from './commentSections';
import { CommentsList } from './CommentsList';

const session = setUpSession({ features: [instruments, social] });

const domain = { type: 'community', communityId: 'FLNT', postId: 'post-10' } as const;
const author = { id: 'kai', username: 'kaibowen', avatarUrl: 'https://x.example/k.png' };
/**
 * The base that tests spread their changes over. With canNest true it counts as a comment; one
 * test sets it to false to get an answer.
 */
const comment: CommentRecord = {
  ...{ id: 'c', type: 'comment', canNest: true, domain, author, timestamp: 0, text: 'Good.', voteRating: 3, responses: 0 },
};
/**
 * Shared by the tests that draw Comment directly. The call count checked further down relies on no
 * earlier test pressing respond.
 */
const handlers = { onUpvotePress: jest.fn(), onDownvotePress: jest.fn(), onRespondPress: jest.fn(), onLinkPress: jest.fn() };

// Each case gives the changed fields, the texts that must show and those that must not. A
// deletedBy equal to the author's username reads as their own deletion, another name as a removal.
test.each<[string, Partial<CommentRecord>, shown: string[], absent: string[]]>([
  ['a comment', {}, ['Good.', 'kaibowen'], []],
  ['one that its author deleted', { deletedBy: 'kaibowen', text: '' }, ['kaibowen deleted this'], []],
  ['one that was removed', { deletedBy: 'Zelvio' }, ['Zelvio has removed this'], ['Good.']],
  ['one of somebody blocked', { author: { ...author, isBlocked: true } }, ['Written by someone you blocked'], ['Good.', 'kaibowen']],
])('%s', (_name, changes, shown, absent) => {
  const { unmount } = renderInApp(<Comment {...handlers} message={{ ...comment, ...changes }} isHighlighted={false} />);
  for (const text of shown) expect(screen.getByText(text)).toBeTruthy();
  for (const text of absent) expect(screen.queryByText(text)).toBeNull();
  unmount();
});

test('what somebody blocked has written can be looked at, until they are blocked anew', async () => {
  // Leaving the argument out draws the same message with its author not blocked.
  const draw = (isBlocked?: true) => (
    <Comment {...handlers} message={{ ...comment, author: { ...author, isBlocked } }} isHighlighted={false} />
  );
  const { rerender, unmount } = renderInApp(draw(true));
  fireEvent.click(screen.getByTestId('view-blocked-message'));
  expect(await screen.findByText('Good.')).toBeTruthy();
  // The same mounted component goes from blocked to unblocked and back, so what was revealed
  // before has to be forgotten.
  rerender(draw());
  rerender(draw(true));
  expect(screen.queryByText('Good.')).toBeNull();
  unmount();
});

test('a removed answer has no menu, a removed comment has one; who answers scrolls there first', async () => {
  const requests: unknown[] = [];
  // Records each scroll request, so the length of the array tells how many were made so far.
  const stop = appArch.on('scrollToMessage', (view) => requests.push(view.current));
  const { rerender, unmount } = renderInApp(<Comment {...handlers} message={{ ...comment, deletedBy: 'kaibowen' }} isHighlighted />);
  expect(screen.getByTestId('more-button')).toBeTruthy();
  // The first request comes from mounting highlighted, before anything is pressed.
  expect(requests).toHaveLength(1);
  fireEvent.click(screen.getByTestId('message-respond'));
  // Responding adds a second scroll request and calls the handler once.
  expect([requests.length, handlers.onRespondPress.mock.calls.length]).toEqual([2, 1]);
  rerender(<Comment {...handlers} message={{ ...comment, deletedBy: 'kaibowen', canNest: false }} isHighlighted />);
  expect(screen.queryByTestId('more-button')).toBeNull();
  // Still two: drawing again while highlighted doesn't scroll anew.
  expect(requests).toHaveLength(2);
  stop();
  unmount();
});

test('in a thread of 500 comments a vote changes one row', () => {
  const groupId = getCommentsGroupId(domain);
  const { group, entity } = messagesSlice.actions;
  dispatch(group.createIfNotExists(groupId, { state: { streamType: 'post-comments', postId: 'post-10' } }));
  // Paired with the unref at the end of the test.
  dispatch(group.ref(groupId));
  dispatch(
    group.addMany(
      groupId,
      Array.from({ length: 500 }, (_, index) => ({ ...comment, id: `many-${index}` })),
    ),
  );
  // Goes through both caches. After the vote the messages slice is a new object, so the rows are
  // built again and have to be compared by content.
  const getRows = () => getReduxState((state: WithMessages) => getCommentRows(getCommentSections(state, groupId)));
  // Holds 501 rows: 500 comments and the closing one. No replies are held, so there are no
  // thread-end rows.
  const before = getRows();
  // Kept to compare by identity later: a vote on many-250 must leave the object of its neighbour
  // untouched.
  const neighbour = getMessage('many-251');
  dispatch(entity.voted('many-250', 'up'));
  // The base rating of 3 goes up by one.
  expect(getMessage('many-250')).toMatchObject({ voteRating: 4, userVote: 'up' });
  // The list keeps its rows, and each of them its message.
  expect([areSameRows(before, getRows()), before.length, getMessage('many-251') === neighbour]).toEqual([true, 501, true]);
  dispatch(group.unref(groupId));
});

test('a comment is read and answered; an answer that can’t be sent stays, with whom it is for', async () => {
  const { unmount } = renderInApp(<CommentsList domain={domain} order="top" shouldRenderInput header={<></>} />);
  const text = await screen.findByText('I own a few. I’m not adding any at this price.');
  // Pressing the summary is what loads the replies, so the answer is looked for only afterwards.
  await press(await screen.findByTestId('replies-summary'));
  expect(await screen.findByText('Same here.')).toBeTruthy();

  // Other comments have a respond button too, so the search is narrowed to the row that holds this
  // text.
  const row = text.closest('[data-testid="comment"]') as HTMLElement;
  await press(within(row).getByTestId('message-respond'));
  const input = () => screen.getByTestId<HTMLTextAreaElement>('message-input');
  // Responding fills in the mention with a space after it; the wait is needed because this happens
  // after the press.
  await waitFor(() => expect(input().value).toBe('@oakandbarley '));
  fireEvent.change(input(), { target: { value: '@oakandbarley Why not?' } });
  const path = '/rest/social/v7/messages/comments';
  // Makes sending fail until the same control is called without a status.
  await session.service.control('answer', { path, status: 500, body: {} });
  await press(screen.getByTestId('message-submit-button'));
  await press(await screen.findByTestId('modal-alert-button-0'));
  // After the alert is closed, both the draft and the line naming who is answered must still be
  // there.
  expect([input().value, screen.queryByText('Replying to oakandbarley') !== null]).toEqual(['@oakandbarley Why not?', true]);

  await session.service.control('answer', { path });
  await press(screen.getByTestId('message-submit-button'));
  // The input may still hold the same words, so textareas are ignored and the match has to be the
  // posted comment.
  expect(await screen.findByText('@oakandbarley Why not?', { ignore: 'textarea' })).toBeTruthy();
  await waitFor(() => expect(input().value).toBe(''));
  unmount();
});

test('who is told of the newest of many replies finds it, and answers in its thread, also once it is gone', async () => {
  type Told = { payload: { commentId: string; replyId: string } };
  // Has the service write a comment on a post or on another comment, and returns the ids it gave
  // out.
  const write = async (on: string, text: string) => {
    const response = (await session.service.control('comment', { on, text })) as Response;
    return ((await response.json()) as Told).payload;
  };
  const { commentId } = await write('post-10', 'What do you think?');
  let replyId = '';
  // Written one after another, so replyId ends up as that of Reply 22, the newest.
  for (let count = 1; count <= 22; count++) ({ replyId } = await write(commentId, `Reply ${count}`));
  const thread = <CommentsList domain={domain} order="top" shouldRenderInput targetCommentId={commentId} targetReplyId={replyId} />;
  const first = renderInApp(thread);
  // Nothing is pressed here: the target ids alone must bring the thread to load as far as this
  // reply.
  expect(await screen.findByText('Reply 22')).toBeTruthy();
  first.unmount();

  await session.service.control('remove-message', { id: replyId });
  const { unmount } = renderInApp(thread);
  await screen.findByText('What do you think?');
  // The removed reply still reaches the store, marked with who removed it, so it can be found as
  // the target.
  await waitFor(() => expect(getMessage(replyId)).toMatchObject({ deletedBy: 'Zelvio' }));
  // Focusing the input is enough to show whom the answer is for, although the target is gone.
  fireEvent.focus(screen.getByTestId('message-input'));
  expect(await screen.findByText(/^Replying to/)).toBeTruthy();
  unmount();
});

test('who has written in a thread that couldn’t be read still gets what others have said', async () => {
  const path = '/rest/social/v7/messages/get';
  await session.service.control('answer', { path, status: 500, body: {} });
  const { unmount } = renderInApp(<CommentsList domain={domain} order="new" shouldRenderInput header={<></>} />);
  // Waits until the failed read is on screen, so that the message is written into a thread that
  // has none loaded.
  await screen.findByTestId('retry-button');
  fireEvent.change(screen.getByTestId('message-input'), { target: { value: 'Am I the first?' } });
  await press('message-submit-button');
  await screen.findByText('Am I the first?', { ignore: 'textarea' });
  await session.service.control('answer', { path });
  // Retry isn't pressed: once reading works again, the others' comments must come by themselves
  // and not be hidden by the one just written.
  expect(await screen.findByText('I own a few. I’m not adding any at this price.')).toBeTruthy();
  unmount();
});

test('who may write no more reads that where they would write', async () => {
  // Logs in as another account, since this one may no longer write in the community.
  await session.logIn('otto@example.com');
  const { unmount } = renderInApp(<CommentsList domain={domain} order="new" shouldRenderInput header={<></>} />);
  // The notice takes the place of the input, whose absence is checked next.
  expect((await screen.findByTestId('comments-closed')).textContent).toMatch(/can’t write in the community any more/);
  expect(screen.queryByTestId('message-input')).toBeNull();
  unmount();
});
