import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { dispatch } from '@/core/centralStore/centralStore';
import { prefsSlice } from '@/core/flags/prefsSlice';
import { getWebSocketStatus, suspendWebSocket } from '@/core/socket/connection';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { settings } from '@/core/util/buildSettings';
import { delay } from '@/core/util/time';
import { authentication } from '@/features/authentication/registerAuthentication';
import { injectedDependencies2FATrustedDeviceConfirmation } from '@/features/authentication/trustedDeviceConfirmationScreens';
import { holdAnswer, renderInApp, setUpSession } from '@/store/testing';
import { getArticleRating } from './article/SupportChatBotArticleScreenContent';
import { supportChatClient } from './chat/messenger';
import { supportChatConversationScreen, supportChatConversationsScreen } from './chat/supportChatScreens';
import {
  addConversations,
  changeConversation,
  getCanCreateNewConversation,
  getSupportChatConversation,
  getSupportChatMessages,
  useSupportChatStore,
} from './chat/supportChatStore';
import { useCloseChatConversation, useGetChatWidgetData } from './chatWidgetData';
import { createConversation } from './conversations/conversations';
import { SupportChatConversationsScreenContent } from './conversations/SupportChatConversationsScreenContent';
import { fetchMessages } from './messages/fetchMessages';
import { addMessage, submitMessage } from './messages/messages';
import { SupportChatConversationScreenContent } from './messages/SupportChatConversationScreenContent';
import { getUnsent } from './messages/unsentMessages';
import { support } from './registerSupport';
import { SupportChatWidget } from './SupportChatWidget';

const session = setUpSession({ features: [authentication, support], email: 'alma@example.com' });
afterEach(closeAllAlerts);
const instruct = (how: object) => session.service.control('support-desk', how);

let conversationId = '';
beforeAll(async () => {
  settings.helpDeskUrl = `${session.service.url}/live/help-desk`;
  settings.supportUploadsUrl = `${settings.helpDeskUrl}/uploads`;
  const { data } = (await useGetChatWidgetData.execute({})) as { data: { conversations: { conversationId: string }[] } };
  conversationId = data.conversations[0]!.conversationId;
});

const open = async () => {
  const shown = renderInApp(<SupportChatConversationScreenContent conversationId={conversationId} />);
  await screen.findByText('Could you show me the name on your account there?');
  return shown;
};
const write = async (text: string) => {
  fireEvent.change(screen.getByTestId('message-input'), { target: { value: text } });
  await delay(450);
  fireEvent.click(screen.getByTestId('message-submit-button'));
};
const getTexts = async () =>
  (await supportChatClient.getMessages(conversationId)).map((message) => (message.type === 'text' ? message.text : ''));

test('whoever asked before sees what waits for them, though the help desk has forgotten their token', async () => {
  const { unmount } = renderInApp(<SupportChatConversationsScreenContent />);
  expect(await screen.findByText('Waiting for you')).toBeTruthy();
  unmount();
  await waitFor(() => expect(useSupportChatStore.getState().session).toBeUndefined());
  await instruct({ forgetTokens: true });
  renderInApp(<SupportChatConversationsScreenContent />);
  await waitFor(() => expect(useSupportChatStore.getState().session).toBe('started'));
  expect(screen.getByText('Where is my withdrawal?')).toBeTruthy();
});

test('a chat that couldn’t start without a network starts with it', async () => {
  const path = '/help-desk/sessions';
  await session.service.control('answer', { path, status: 503, body: {} });
  renderInApp(<SupportChatConversationsScreenContent />);
  await screen.findByText('Try again');
  await session.service.control('answer', { path });
  fireEvent(window, new Event('online'));
  // Until then, the other way to the support stays.
  expect([useSupportChatStore.getState().session, !!screen.queryByText('Contact us')]).toEqual(['retrying', true]);
  expect(await screen.findByText('Waiting for you')).toBeTruthy();
});

test('who is asked to confirm somebody else’s log-in can report it to the support', async () => {
  renderInApp(<></>);
  await injectedDependencies2FATrustedDeviceConfirmation.openSupportChatConversationsScreen();
  expect(await screen.findByText('Start a new conversation')).toBeTruthy();
  supportChatConversationsScreen.closeAllModals();
  await waitFor(() => expect(screen.queryByText('Start a new conversation')).toBeNull());
});

test('all that somebody writes at once arrives in its order, also what came while nobody could be asked, and is read', async () => {
  const markAsRead = jest.spyOn(supportChatClient, 'markAsRead');
  await open();
  const news = '/help-desk/events';
  await session.service.control('answer', { path: news, status: 503 });
  await instruct({ says: ['Are you there?'] });
  await screen.findByText('Are you there?');
  markAsRead.mockClear();
  const says = Array.from({ length: 12 }, (_, index) => `Line ${index + 1}`);
  await instruct({ says });
  await session.service.control('answer', { path: news });
  await screen.findByText('Line 12');
  await waitFor(() => expect(markAsRead).toHaveBeenCalledTimes(12));
  expect(
    getSupportChatMessages(conversationId).flatMap((message) =>
      message.type === 'text' && message.text.startsWith('Line') ? message.text : [],
    ),
  ).toEqual(says);
});

test('who comes back to the chat doesn’t wait for an answer that was lost while the phone slept', async () => {
  await open();
  const path = '/help-desk/events';
  await session.service.control('delay', { path, ms: 6000 });
  await instruct({ says: ['Good morning!'] });
  await delay(500);
  await session.service.control('delay', { path, ms: 0 });
  expect(screen.queryByText('Good morning!')).toBeNull();
  supportChatClient.connectionStatusChanged('online');
  expect(await screen.findByText('Good morning!')).toBeTruthy();
});

test('a file whose name is no good address shows its name all the same', async () => {
  await open();
  await instruct({ says: [`${settings.supportUploadsUrl}/1/100%.pdf`] });
  expect(await screen.findByText('100%.pdf')).toBeTruthy();
});

test('a conversation that was closed takes no quick reply either', async () => {
  await open();
  const common = { role: 'business', displayName: 'Maya', received: Date.now(), source: { type: 'web' }, status: 'sent' } as const;
  const actions = [{ type: 'reply', text: 'Yes, it did', payload: 'yes' }] as const;
  act(() => addMessage(conversationId, { ...common, id: 'asks', type: 'text', text: 'Did that help?', actions: [...actions] } as never));
  const findReply = () => screen.queryByRole('button', { name: 'Yes, it did' });
  await waitFor(() => expect(findReply()).toBeTruthy());
  const { metadata } = useSupportChatStore.getState().conversations.find(({ id }) => id === conversationId)!;
  act(() => changeConversation(conversationId, () => ({ metadata: { ...metadata, closedAt: Date.now() } })));
  await waitFor(() => expect(findReply()).toBeNull());
  act(() => changeConversation(conversationId, () => ({ metadata })));
});

test('who of the support has written while the chat was closed can be answered', async () => {
  await open();
  const nobody = { liveAgentName: undefined, liveAgentAvatarUrl: undefined };
  act(() => changeConversation(conversationId, ({ metadata }) => ({ metadata: { ...metadata, ...nobody } })));
  fireEvent.change(screen.getByTestId('message-input'), { target: { value: 'Ada' } });
  await waitFor(() => expect(screen.getByTestId('message-submit-button').closest('[aria-disabled="true"]')).toBeNull());
  fireEvent.change(screen.getByTestId('message-input'), { target: { value: '' } });
});

test('a message that was refused stays, is there after a restart, and arrives once when it is sent again', async () => {
  await open();
  await instruct({ failMessages: 1 });
  await write('It’s a joint account');
  await screen.findByText('Not sent. Press to try again');
  await write('Both our names are on it');
  await waitFor(async () => expect(await getTexts()).toContain('Both our names are on it'));

  act(() => useSupportChatStore.setState({ messages: {} }));
  const list = renderInApp(<SupportChatConversationsScreenContent />);
  await screen.findByText('Not sent: It’s a joint account');
  list.unmount();
  await fetchMessages(conversationId);
  fireEvent.click(await screen.findByText('Not sent. Press to try again'));
  await waitFor(async () => expect((await getTexts()).filter((text) => text === 'It’s a joint account')).toHaveLength(1));
  await waitFor(() => expect([screen.queryByText('Not sent. Press to try again'), getUnsent(conversationId)]).toEqual([null, []]));
});

test('the answer to a form is one again when it is sent once more, whatever was said meanwhile', async () => {
  await open();
  const common = { role: 'business', displayName: 'Zelvio', received: Date.now(), source: { type: 'web' }, status: 'sent' } as const;
  const form = { type: 'form', fields: [{ type: 'text', _id: 'q', name: 'q', label: 'Question' }], purpose: 'initial-question-request' };
  await instruct({ failMessages: 2 });
  const texts = ['Where is my card?', 'I ordered it in May'];
  await act(async () => {
    addMessage(conversationId, { ...common, ...form, id: 'first-question' } as never);
    for (const text of texts) await submitMessage(conversationId, { text });
  });
  await waitFor(() => expect(screen.getAllByText('Not sent. Press to try again')).toHaveLength(2));
  await instruct({ says: ['One moment'] });
  await screen.findByText('One moment');
  for (const text of texts) {
    // The oldest: the latest stands first.
    fireEvent.click(screen.getAllByText('Not sent. Press to try again').at(-1)!);
    await waitFor(async () => expect(await getTexts()).toContain(text));
  }
  const sent = await supportChatClient.getMessages(conversationId);
  expect(sent.filter((message) => message.type === 'formResponse' && message.quotedMessageId === 'first-question')).toHaveLength(1);
});

const picture = { image: '', width: 1, height: 1, uri: `data:image/jpeg;base64,${btoa('picture')}` };

test('nothing is sent without its picture', async () => {
  await open();
  await instruct({ failUploads: 1 });
  const send = () => submitMessage(conversationId, { text: 'Here it is', images: [{ original: picture, preview: picture }] });
  expect(await send()).toBe(false);
  // There is nothing to check first.
  expect(await screen.findByText(/Please try again/)).toBeTruthy();
  closeAllAlerts();
  expect(screen.queryByText('Here it is')).toBeNull();
  expect(await send()).toBe(true);
  expect(await screen.findByTestId('chat-image')).toBeTruthy();
  await waitFor(async () => expect(await getTexts()).toEqual(expect.arrayContaining(['Here it is', expect.stringContaining('/uploads/')])));
});

test('a picture arrives though its owner leaves while it is handed over', async () => {
  const chat = await open();
  const upload = holdAnswer('/chat/documents');
  const submitted = submitMessage(conversationId, { text: 'On my way out', images: [{ original: picture, preview: picture }] });
  await upload.isHeld();
  // What they write meanwhile doesn't wait for it.
  await submitMessage(conversationId, { text: 'One moment' });
  await waitFor(async () => expect(await getTexts()).toContain('One moment'));
  chat.unmount();
  await delay(0);
  upload.letThrough();
  await submitted;
  const find = () => getSupportChatMessages(conversationId).find((each) => each.type === 'text' && each.text === 'On my way out');
  await waitFor(() => expect(find()?.status).toBe('sent'));
});

test('a message that arrived without an answer isn’t called unsent', async () => {
  await open();
  const submit = supportChatClient.submitMessage.bind(supportChatClient);
  jest.spyOn(supportChatClient, 'submitMessage').mockImplementationOnce(async (...message) => {
    await submit(...message);
    throw new Error('The connection broke');
  });
  await write('Did this reach you?');
  const find = () => getSupportChatMessages(conversationId).find((each) => each.type === 'text' && each.text === 'Did this reach you?');
  await waitFor(() => expect(find()?.status).toBe('sent'));
  await waitFor(() => expect(getUnsent(conversationId)).toEqual([]));
});

test('what somebody writes under a form that has only choices arrives beside its answer', async () => {
  await open();
  const common = { role: 'business', displayName: 'Maya', received: Date.now(), source: { type: 'web' }, status: 'sent' } as const;
  const fields = [{ type: 'select', _id: 'mood', name: 'mood', label: 'Mood', options: ['good'] }];
  act(() => addMessage(conversationId, { ...common, id: 'choices', type: 'form', fields } as never));
  await act(() => submitMessage(conversationId, { text: 'It’s about my card' }));
  await waitFor(async () => expect(await getTexts()).toContain('It’s about my card'));
  await delay(1100);
  const answers = (await supportChatClient.getMessages(conversationId)).filter(
    (message) => message.type === 'formResponse' && message.quotedMessageId === 'choices',
  );
  expect(answers).toHaveLength(1);
});

test('the first question answers the bot’s form in short and follows in full; there are only so many conversations', async () => {
  renderInApp(<SupportChatConversationsScreenContent />);
  await waitFor(() => expect(useSupportChatStore.getState().session).toBe('started'));
  const known = useSupportChatStore.getState().conversations.length;
  fireEvent.click(screen.getByTestId('start-new-chat'));
  await screen.findByText('Hello Alma! What can we help you with?');
  const { conversations } = useSupportChatStore.getState();
  const { id } = conversations.at(-1)!;
  await waitFor(() => expect(getSupportChatMessages(id).at(-1)?.type).toBe('form'));
  const question = 'Why? '.repeat(60).trim();
  await submitMessage(id, { text: question });
  await waitFor(async () => {
    const own = (await supportChatClient.getMessages(id)).filter(({ role }) => role === 'user');
    const short = { text: question.slice(0, 128), name: 'question' };
    expect(own).toMatchObject([
      { type: 'formResponse', fields: [{ name: 'topic' }, short] },
      { type: 'text', text: question },
    ]);
  });

  supportChatConversationScreen.closeAllModals();
  dispatch(prefsSlice.actions.set({ type: 'firebase', key: 'chat_max_allowed_opened_conversations', value: 2 }));
  await delay(450);
  fireEvent.click(screen.getByTestId('start-new-chat'));
  expect(await screen.findByText('No more than 2 open at a time')).toBeTruthy();
  expect(useSupportChatStore.getState().conversations).toHaveLength(known + 1);
});

test.each([
  ['is the one that the next press opens', async () => {}, 1],
  ['isn’t new any more once its customer has found it and written there', (id: string) => submitMessage(id, { text: 'Hello' }), 2],
])('a new conversation whose answer was lost %s', async (_name, use, count) => {
  dispatch(prefsSlice.actions.set({ type: 'firebase', key: 'chat_max_allowed_opened_conversations', value: 9 }));
  renderInApp(<SupportChatConversationsScreenContent />);
  const create = supportChatClient.createConversation.bind(supportChatClient);
  const made: string[] = [];
  jest.spyOn(supportChatClient, 'createConversation').mockImplementation(async (wanted) => {
    const conversation = await create(wanted);
    if (made.push(conversation.id) === 1) throw new Error('The connection broke');
    return conversation;
  });
  await createConversation();
  closeAllAlerts();
  await use(made[0]!);
  await createConversation();
  expect([made.length, new Set(made).size]).toEqual([2, count]);
  jest.mocked(supportChatClient.createConversation).mockRestore();
  supportChatConversationScreen.closeAllModals();
  useSupportChatStore.setState(({ conversations }) => ({ conversations: conversations.filter(({ id }) => !made.includes(id)) }));
  dispatch(prefsSlice.actions.set({ type: 'firebase', key: 'chat_max_allowed_opened_conversations', value: 2 }));
});

test('who begins a conversation while the chat still starts can’t have more than others', async () => {
  closeAllAlerts();
  useSupportChatStore.setState({ conversations: [] });
  renderInApp(<SupportChatConversationsScreenContent />);
  await createConversation();
  expect(await screen.findByText('No more than 2 open at a time')).toBeTruthy();
});

test('conversations that were closed without a solution leave room for a new one', () => {
  const { conversations } = useSupportChatStore.getState();
  expect(getCanCreateNewConversation()).toBe(false);
  for (const { id } of conversations) changeConversation(id, ({ metadata }) => ({ metadata: { ...metadata, closedAt: 1 } }));
  expect(getCanCreateNewConversation()).toBe(true);
  useSupportChatStore.setState({ conversations });
});

test.each<[Parameters<typeof getArticleRating>[0], string]>([
  [{ helpful: true, related: false }, 'helpful'],
  [{ helpful: false }, 'not-helpful-and-unknown-related'],
  [{ helpful: false, related: true }, 'not-helpful-but-related'],
  [{ helpful: false, related: false }, 'not-helpful-and-not-related'],
])('an article that is %j is reported as %s', (feedback, rating) => expect(getArticleRating(feedback)).toBe(rating));

test('the home tells of an answer, until the customer has written back', async () => {
  renderInApp(<SupportChatWidget conversationStatus="AWAITING_RESPONSE" />);
  expect(await screen.findByText('Where is my withdrawal?')).toBeTruthy();
  await open();
  await write('And when?');
  await waitFor(() => expect(screen.queryByTestId('support-chat-widget')).toBeNull());
});

test('the home knows a conversation whose messages were fetched before the help desk told of them', async () => {
  await open();
  useGetChatWidgetData.setData({}, { conversations: [] });
  const messages = getSupportChatMessages(conversationId);
  act(() => addMessage(conversationId, messages.at(-1)!));
  expect(useGetChatWidgetData.getData({})?.conversations).toMatchObject([{ conversationId }]);
  expect(getSupportChatMessages(conversationId)).toBe(messages);
});

test('who began a conversation on another device hears of its answer, though no chat is open', async () => {
  await waitFor(() => expect([getWebSocketStatus(), useSupportChatStore.getState().session]).toEqual(['connected', undefined]));
  useGetChatWidgetData.setData({}, { conversations: [] });
  await instruct({ says: ['It has arrived.'] });
  await waitFor(() => expect(JSON.stringify(useGetChatWidgetData.getData({}))).toMatch('It has arrived.'));
});

test('a status that the help desk can’t tell leaves the last one on display', async () => {
  await open();
  const known = getSupportChatConversation(conversationId)!;
  act(() => addConversations([{ ...known, status: 'UNKNOWN', messages: undefined }]));
  expect(getSupportChatConversation(conversationId)).toEqual(known);
});

test('a conversation that support closed during an outage is closed once the connection is back', async () => {
  await open();
  await waitFor(() => expect([getWebSocketStatus(), useSupportChatStore.getState().session]).toEqual(['connected', 'started']));
  const reconnect = suspendWebSocket('test');
  await useCloseChatConversation.endpoint.execute({ body: { conversationId, clientId: '' } });
  reconnect();
  await waitFor(() => expect(getSupportChatConversation(conversationId)?.metadata.closedAt).toBeTruthy());
});

test('the next customer finds nothing of the one before', async () => {
  await session.logIn('ada@example.com');
  const { conversations, messages } = useSupportChatStore.getState();
  expect([conversations, messages, getUnsent(conversationId), await useGetChatWidgetData.execute({})]).toEqual([
    [],
    {},
    [],
    { ok: true, data: { conversations: [] } },
  ]);
  expect(await supportChatClient.getMessages(conversationId).catch(String)).toMatch('closed');
});
