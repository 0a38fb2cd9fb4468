/*
 * Plays sequences of events through `composerReducer` and checks what the composer holds at the
 * end. A row of the table gives a name, the events in order and the expected outcome; the small
 * builders above it keep the rows short. The outcome is read through `getDraft` and
 * `isSubmittable`, so it concerns the draft on display, not those kept for other messages.
 */
import { type Attachment, type ComposerEvent, composerReducer, getDraft, initialComposer, isSubmittable } from './composerReducer';

/**
 * `ada` and `self` share a comment but answer different messages. Drafts are kept by message, so
 * the two have separate ones, and only `ada` puts a mention into hers.
 */
const ada = { commentId: 'c1', username: 'ada', replyingToMessageId: 'm1', isReplierReplyingToSelf: false };
const self = { commentId: 'c1', username: 'me', replyingToMessageId: 'm2', isReplierReplyingToSelf: true };
const encoded = { image: 'AA', width: 1, height: 1 };
const picture: Attachment = { type: 'image', original: encoded, preview: encoded };
const pdf: Attachment = { type: 'pdf', uri: 'file:///a.pdf' };

const write = (text: string): ComposerEvent => ({ type: 'write', text });
const reply = (to: typeof ada): ComposerEvent => ({ type: 'reply', to });
const attach = (attachment: Attachment): ComposerEvent => ({ type: 'attach', attachment });
/**
 * For events that need nothing but their type. `focus` and `sent` may pass, since their other
 * fields are optional.
 */
const on = (type: Exclude<ComposerEvent['type'], 'reply' | 'write' | 'attach'>): ComposerEvent => ({ type });
/**
 * The reducer drops a picture that no `startProcessing` announced, so the two go together. A PDF
 * needs no such start.
 */
const attachPicture = [on('startProcessing'), attach(picture)];

// A row names only what differs from an empty composer without focus, target or anything to send;
// `{}` therefore demands that all of it is gone. Where text was added during sending, only the
// sent beginning is cut: 'Hi' goes out, the field holds 'Hi there', and ' there' remains. A submit
// during processing is ignored, so the `sent` after it finds nothing on its way and the text
// stays.
test.each<[string, ComposerEvent[], { text?: string; attachment?: Attachment; to?: string; isFocused?: boolean; canSend?: boolean }]>([
  ['nothing written', [on('focus')], { isFocused: true }],
  ['spaces alone', [write('  ')], { text: '  ' }],
  ['an answer begins with whom it is for', [reply(ada)], { text: '@ada ', to: 'm1', isFocused: true }],
  ['an answer to oneself doesn’t', [reply(self)], { to: 'm2', isFocused: true }],
  ['sent: the text goes, the focus stays', [on('focus'), write('Hi'), on('submit'), on('sent')], { isFocused: true }],
  ['sent, where the field lets go', [on('focus'), write('Hi'), on('submit'), { type: 'sent', losesFocus: true }], {}],
  [
    'refused: text and picture stay',
    [write('Hi'), ...attachPicture, on('submit'), on('refused')],
    { text: 'Hi', attachment: picture, canSend: true },
  ],
  [
    'a refused answer keeps its target',
    [reply(ada), write('@ada no'), on('submit'), on('refused')],
    { text: '@ada no', to: 'm1', isFocused: true, canSend: true },
  ],
  ['a sent answer ends', [reply(ada), write('@ada yes'), on('submit'), on('sent')], {}],
  ['while one is sent, no other', [write('Hi'), on('submit')], { text: 'Hi' }],
  ['what was added since the press stays', [write('Hi'), on('submit'), write('Hi there'), on('sent')], { text: ' there', canSend: true }],
  [
    'an answer doesn’t touch what else was written',
    [write('All'), reply(ada), write('@ada x'), on('submit'), on('sent')],
    { text: 'All', canSend: true },
  ],
  ['a cancelled answer goes', [write('All'), reply(ada), write('@ada x'), on('cancelReply')], { text: 'All', canSend: true }],
  [
    'an answer on its way can’t be cancelled',
    [reply(ada), write('@ada x'), on('submit'), on('cancelReply')],
    { text: '@ada x', to: 'm1', isFocused: true },
  ],
  [
    'two answers don’t mix',
    [reply(ada), write('@ada x'), reply(self), write('y'), reply(ada)],
    { text: '@ada x', to: 'm1', isFocused: true, canSend: true },
  ],
  [
    'sent while another is being written',
    [reply(ada), write('@ada x'), on('submit'), reply(self), write('y'), on('sent')],
    { text: 'y', to: 'm2', isFocused: true, canSend: true },
  ],
  [
    'a press in an empty field answers the comment on display',
    [{ type: 'focus', instead: ada }],
    { text: '@ada ', to: 'm1', isFocused: true },
  ],
  ['… but not in a written one', [write('All'), { type: 'focus', instead: ada }], { text: 'All', isFocused: true, canSend: true }],
  ['… nor where the post is to be commented', [on('comment'), { type: 'focus', instead: ada }], { isFocused: true }],
  ['a comment on the post answers nobody', [reply(ada), write('@ada x'), on('comment'), on('focus')], { isFocused: true }],
  [
    '… and the answer stays with its message',
    [reply(ada), write('@ada x'), on('comment'), reply(ada)],
    { text: '@ada x', to: 'm1', isFocused: true, canSend: true },
  ],
  ['a picker takes the keyboard, not the focus', [on('focus'), on('openPicker'), on('blur'), on('closePicker')], { isFocused: true }],
  ['the keyboard closes', [on('focus'), write('Hi'), on('blur')], { text: 'Hi', canSend: true }],
  ['a file takes the place of a picture', [...attachPicture, attach(pdf)], { attachment: pdf, canSend: true }],
  [
    'a picture goes where it was picked',
    [reply(ada), on('startProcessing'), reply(self), attach(picture), reply(ada)],
    { text: '@ada ', attachment: picture, to: 'm1', isFocused: true, canSend: true },
  ],
  ['… and nowhere once that was given up', [reply(ada), on('startProcessing'), on('cancelReply'), attach(picture)], {}],
  ['nothing is sent without its picture', [write('Hi'), on('startProcessing'), on('submit'), on('sent')], { text: 'Hi' }],
])('%s', (_name, events, { text = '', attachment, to, isFocused = false, canSend = false }) => {
  // The rows can share `initialComposer` because the reducer returns new objects instead of
  // changing the state it is given.
  const state = events.reduce(composerReducer, initialComposer);
  // `toEqual` overlooks undefined properties. It has to, as a draft that outlives `sent` may carry
  // `attachment: undefined`.
  expect(getDraft(state)).toEqual({ text, ...(attachment && { attachment }) });
  // A row without `to` requires that nobody is being answered, because undefined is compared like
  // the other values.
  expect([state.replyingTo?.replyingToMessageId, state.isFocused, isSubmittable(state)]).toEqual([to, isFocused, canSend]);
});
