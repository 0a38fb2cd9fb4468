import { settings } from '@/core/util/buildSettings';
import { Time } from '@/core/util/time';
import { formatChatDate } from './chat/formatChatDate';
import { mergeMessages } from './messages/fetchMessages';
import { buildMessageRows } from './messages/messageRows';
import {
  type SupportChatMessage,
  getSupportChatTextMessageInferredType,
  isConversationClosed,
  readSupportChatMessage,
} from './supportChatRecords';

const message = (id: string, more: object = {}): SupportChatMessage =>
  readSupportChatMessage({
    id,
    type: 'text',
    text: id,
    role: 'business',
    displayName: 'Maya',
    received: 1.7e12,
    source: { type: 'agent' },
    ...more,
  })!;
const own = (id: string, more: object = {}) => message(id, { role: 'user', displayName: '', source: { type: 'web' }, ...more });
const bot = (text: string, more: object = {}) =>
  message('1', { text, displayName: 'Answer Bot', avatarUrl: 'a', source: { type: 'answer-bot' }, ...more });

const knowledge = 'Great. Knowledge is power. You can ask me another question at any time.';

const gone: object = { actions: undefined, avatarUrl: undefined, purpose: undefined };
test.each<[string, SupportChatMessage, object]>([
  [
    'the bot says it in our words, without its buttons',
    bot(knowledge, { actions: [{ type: 'reply', text: 'Yes' }] }),
    {
      displayName: 'Zelvio',
      text: '🎉 Nice! You can talk to me again at any time 👍',
      purpose: 'answer-bot-helped-final',
      actions: undefined,
      avatarUrl: undefined,
    },
  ],
  ['a person who says the same means it', message('1', { text: knowledge }), { displayName: 'Maya', text: knowledge, purpose: undefined }],
  ['letter by letter', bot('was this helpful?'), { text: 'was this helpful?' }],
  ['a name that every object has', bot('constructor'), { text: 'constructor' }],
  ['seconds', message('1', { received: 1_700_000_000.5 }), { received: 1_700_000_000_500 }],
  [
    'the first question',
    message('1', { type: 'form', fields: [{ type: 'text', _id: 'a', name: 'a', label: 'Initial question' }] }),
    { purpose: 'initial-question-request' },
  ],
])('%s', (_name, read, expected) => expect({ ...gone, ...read }).toMatchObject(expected));

const host = settings.supportUploadsUrl;
test.each([
  [`${host}/1/picture.jpg`, 'image'],
  [` ${host}/1/letter.PDF\n`, 'pdf'],
  [`${host}/1/letter.zip`, 'text'],
  [`Look: ${host}/1/picture.jpg`, 'text'],
  [`${host}/1/picture.jpg ${host}/2/picture.jpg`, 'text'],
  [`${host}-other/1/picture.jpg`, 'text'],
  [`${host}/../other/picture.jpg`, 'text'],
  [host.replace('//', '//support@') + '/1/picture.jpg', 'text'],
  ['https://elsewhere.example/live/help-desk/uploads/picture.jpg', 'text'],
  ['picture.jpg', 'text'],
])('%j is drawn as %s', (text, type) => expect(getSupportChatTextMessageInferredType(text)).toBe(type));

test('what the help desk can’t know yet stays, each once, at the end', () => {
  const before = [message('a'), own('x', { key: 'x', status: 'error' }), own('y', { key: 'y', status: 'sending' }), message('gone')];
  const onItsWay = own('w', { key: 'w', status: 'sending' });
  const now = [...before, { ...onItsWay, status: 'sent' as const }, message('b'), message('c'), own('z', { key: 'z', status: 'sending' })];
  const fetched = [message('a'), message('b'), own('desk-y', { key: 'y' })];
  const unsent = [own('x', { key: 'x' }), own('old', { key: 'old', status: 'sending' })];
  const merged = mergeMessages(fetched, { before: [...before, onItsWay], now, unsent });
  expect(merged.map(({ id, status }) => (status ? `${id} ${status}` : id))).toEqual([
    'a',
    'b',
    'desk-y',
    'old error',
    'x error',
    'w sent',
    'c',
    'z sending',
  ]);
});

test('the rows of a conversation grow upwards, and name whoever wrote them once', () => {
  const later = { received: 1.7e12 + 2 * Time.HOUR };
  const rows = buildMessageRows([
    bot('Hello'),
    message('form', { type: 'form', fields: [{ type: 'text', _id: 'a', name: 'a', label: 'Initial question' }] }),
    own('sent first'),
    own('refused', { status: 'error' }),
    own('sent last'),
    message('m1'),
    message('hidden', { metadata: { hidden: true } }),
    message('m2'),
    message('m3', later),
  ]);
  expect(rows.map((row) => [(row.message as { text: string }).text, row.showsSender, row.showsStatus, row.isOpen])).toEqual([
    ['m3', true, false, true],
    ['m2', false, false, true],
    ['m1', true, false, true],
    ['sent last', false, true, false],
    ['refused', false, true, false],
    ['sent first', false, false, false],
    ['Hello', true, false, false],
  ]);
});

test('what the app answers by itself shows only when it has to be sent again', () => {
  const fields = [{ type: 'select', _id: 'a', name: 'a', label: 'Mood', select: ['good'] }];
  const countRows = (status: string) =>
    buildMessageRows([own('answer', { type: 'formResponse', quotedMessageId: 'form', fields, status })]).length;
  expect([countRows('sending'), countRows('sent'), countRows('error')]).toEqual([0, 0, 1]);
});

test('a conversation that was resolved can be taken up again for 27 days; a closed one can’t', () => {
  const isClosed = (metadata: object) =>
    isConversationClosed({ id: '1', unreadCount: 0, metadata } as Parameters<typeof isConversationClosed>[0], 100 * Time.DAY);
  expect([{}, { resolvedAt: 74 * Time.DAY }, { resolvedAt: 73 * Time.DAY }, { closedAt: 1 }].map(isClosed)).toEqual([
    false,
    false,
    true,
    true,
  ]);
});

test('a date is as short as it can be told', () => {
  jest.useFakeTimers({ now: new Date(2026, 5, 10, 0, 30) });
  const dates = [new Date(2026, 5, 10, 0, 5), new Date(2026, 5, 9, 23, 50), new Date(2026, 4, 2, 9, 5), new Date(2025, 11, 12, 9, 5)];
  expect(dates.map((date) => formatChatDate('en', +date))).toEqual(['00:05', 'Tue', '2 May', '12 Dec 2025']);
  expect(formatChatDate('en', +dates[1]!, true)).toBe('Tue 23:50');
  jest.useRealTimers();
});
