/*
 * Adds messages to a conversation and sends the customer's own. Both submitMessage and
 * retryMessage build payloads and pass them to showAndSend, which shows a message at once through
 * addMessage and queues the request behind earlier ones of the same conversation. addMessage also
 * triggers what follows from a message: metadata, resolving, analytics and the automatic answer to
 * a form without text fields. After each wait the session stamp is compared, so that nothing is
 * done for a customer who has since left.
 */
import { randomUUID } from 'expo-crypto';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import type { ImageAttachment, PdfAttachment } from '@/core/ui/composer/composerReducer';
import { ServerTime } from '@/core/util/serverTime';
import { getSessionStamp, isCurrentCustomer } from '@/core/util/session';
import { Time, delay } from '@/core/util/time';
import { supportChatClient } from '../chat/messenger';
import {
  changeConversation,
  getLastSupportChatMessage,
  getSupportChatConversation,
  getSupportChatMessages,
  setMessageStatus,
  setMessages,
  useSupportChatStore,
} from '../chat/supportChatStore';
import { useGetChatWidgetData } from '../chatWidgetData';
import { resolveConversation, updateMetadata } from '../conversations/conversationMetadata';
import { uploadUserDocumentForChat } from '../supportChatCalls';
import {
  type SupportChatForm,
  type SupportChatFormResponse,
  type SupportChatMessage,
  getSupportChatMessageText,
  isSupportChatMessageFromAgent,
} from '../supportChatRecords';
import { forgetUnsent, keepUnsent } from './unsentMessages';

type TextMessage = Extract<SupportChatMessage, { type: 'text' }>;
/**
 * What differs from message to message; showAndSend adds id, key, role, time and status.
 */
type Payload =
  | (Pick<TextMessage, 'type' | 'text'> & Partial<Pick<TextMessage, 'payload' | 'metadata'>>)
  | Pick<SupportChatFormResponse, 'type' | 'fields' | 'quotedMessageId' | 'metadata'>;

/** The help desk takes no more in one field. */
const LONGEST_ANSWER = 128;
/**
 * Used twice: before a form answers itself, and between a hidden form answer and the text that
 * follows it.
 */
const FORM_PAUSE = Time.SECOND;

/** At the end of its conversation, with all that follows from it. */
export function addMessage(conversationId: string, message: SupportChatMessage): void {
  const messages = getSupportChatMessages(conversationId);
  if (!messages.some(({ id }) => id === message.id)) {
    setMessages(conversationId, [...messages, message]);
    const sums = { lastMessage: message, lastUpdatedAt: message.received };
    // A title in the metadata of a text message renames the conversation; any other message keeps
    // the old title.
    changeConversation(conversationId, ({ title }) => ({ ...sums, title: (message.type === 'text' && message.metadata?.title) || title }));
  } else if (messages.at(-1)?.id !== message.id) return;
  // Also of one that was fetched before the help desk told of it.
  followUp(conversationId, message);
}

function followUp(conversationId: string, message: SupportChatMessage): void {
  const conversation = getSupportChatConversation(conversationId);
  if (!conversation) return;
  const { metadata } = conversation;
  const messages = getSupportChatMessages(conversationId);
  useGetChatWidgetData.updateData({}, (data) => {
    if (data.conversations.some((each) => each.conversationId === conversationId)) return;
    data.conversations.push({ conversationId, lastUpdate: message.received, message });
  });

  // The first message id is set once and then kept, even if the list later starts with another
  // message.
  const found: typeof metadata = { ...metadata, first_message_id: metadata.first_message_id ?? messages[0]?.id };
  if (isSupportChatMessageFromAgent(message)) {
    if (!metadata.liveAgentName) AmplitudeLogger.logEvent('support-chat-agent-chat-started', { conversationId });
    Object.assign(found, { liveAgentName: message.displayName, liveAgentAvatarUrl: message.avatarUrl });
  }
  // Metadata is written just when a value differs, so an ordinary message causes no update.
  if ((Object.keys(found) as (keyof typeof found)[]).some((key) => found[key] !== metadata[key])) updateMetadata(conversationId, found);

  const resolves =
    message.purpose === 'answer-bot-helped-final' ||
    message.purpose === 'csat-feedback-thanks' ||
    (message.type === 'text' && message.metadata?.shouldResolveConversation);
  // A conversation that is already resolved keeps its time. submitMessage clears it, after which
  // it can be resolved again.
  if (resolves && metadata.resolvedAt === undefined) resolveConversation(conversationId, message);

  if (message.type === 'form' && !hasTextField(message)) void answerByItself(conversationId, message);
  if (message.type === 'carousel') {
    const own = messages.findLast(({ role }) => role === 'user');
    const queryLength = own?.type === 'text' ? own.text.length : 0;
    AmplitudeLogger.logEvent('support-chat-answer-bot-sent-articles', { conversationId, queryLength });
  }
  if (message.role === 'business' && (message.type === 'image' || message.type === 'file')) {
    AmplitudeLogger.logEvent('support-chat-agent-attachment-sent', { conversationId, attachmentType: message.type });
  }
}

const hasTextField = ({ fields }: SupportChatForm): boolean => fields.some(({ type }) => type === 'text');

/** There is nothing to write in it. Whoever has written meanwhile has answered it, too. */
async function answerByItself(conversationId: string, form: SupportChatForm): Promise<void> {
  const stamp = getSessionStamp();
  await delay(FORM_PAUSE);
  // Looked up after the pause, since submitMessage may have answered the form in the meantime with
  // a response that quotes its id.
  const isAnswered = getSupportChatMessages(conversationId).some(
    (each) => each.type === 'formResponse' && each.quotedMessageId === form.id,
  );
  if (isCurrentCustomer(stamp) && !isAnswered) showAndSend(conversationId, getSubmitFormMessagePayload(form, undefined, false));
}

/**
 * Fills in every field without asking: a select takes its first option, so the options A and B
 * give A, and none give an empty list. Text fields all get the same answer, or an empty string
 * without one. Other fields go back without their options.
 */
export const getSubmitFormMessagePayload = (form: SupportChatForm, answer: string | undefined, hidden: boolean): Payload => ({
  type: 'formResponse',
  quotedMessageId: form.id,
  fields: form.fields.map(({ options, ...field }) => {
    const { type, _id, name, label } = field;
    if (type === 'select') return { type, _id, name, label, select: options?.slice(0, 1) ?? [] };
    return type === 'text' ? { ...field, text: answer ?? '' } : field;
  }),
  metadata: { hidden },
});

/**
 * Just the answer to the initial question is hidden, which makes showAndSend display it as a plain
 * text message.
 */
const answerForm = (form: SupportChatForm, answer: string): Payload =>
  getSubmitFormMessagePayload(form, answer, form.purpose === 'initial-question-request');

/** Settles once nothing is on its way. */
export async function waitUntilSent(): Promise<void> {
  // Settled promises stay in the map and cost no waiting. A message queued meanwhile puts a new
  // promise there, which the check below finds, and the wait starts over.
  const awaited = [...sending.values(), ...uploads];
  await Promise.all(awaited);
  // A picture that was handed over is sent only then.
  if ([...sending.values(), ...uploads].some((each) => !awaited.includes(each))) await waitUntilSent();
}

let lastId = 0;
/** By conversation: messages arrive in the order in which they were written. */
const sending = new Map<string, Promise<void>>();
const uploads = new Set<Promise<unknown>>();

/** The customer sees it at once, and then whether it arrives. */
function showAndSend(conversationId: string, payload: Payload, key: string = randomUUID()): void {
  const stamp = getSessionStamp();
  // Keeps ids unique and rising even within one millisecond: if the last id is 1000 and the clock
  // still says 1000, the next is 1001.
  lastId = Math.max(lastId + 1, Date.now());
  const common = {
    id: String(lastId),
    key,
    role: 'user',
    received: ServerTime.now(),
    source: { type: 'web' },
    displayName: '',
    status: 'sending',
  } as const;
  const textFields = payload.type === 'formResponse' ? payload.fields.filter(({ type }) => type === 'text') : [];
  // Such an answer shows as the customer's text, while the payload stays a form response. It keeps
  // quotedMessageId, by which the form counts as answered.
  const isHiddenAnswer = payload.type === 'formResponse' && payload.metadata?.hidden === true && textFields.length === 1;
  const text = textFields[0]?.text || ' ';
  const { quotedMessageId } = payload as Partial<SupportChatFormResponse>;
  const shown = (isHiddenAnswer ? { ...common, type: 'text', text, quotedMessageId } : { ...common, ...payload }) as SupportChatMessage;
  // Stored before the request starts and forgotten once it has arrived, so a message cut off in
  // between can be offered again by fetchMessages.
  keepUnsent(conversationId, shown);
  addMessage(conversationId, shown);
  // One that was made without an answer may be this one: the next is to be new all the same.
  useSupportChatStore.setState({ newConversationKey: undefined });

  const send = async () => {
    // Whoever has the chat now wouldn't send it as theirs.
    if (!isCurrentCustomer(stamp)) return;
    try {
      if (isHiddenAnswer) {
        const others = payload.fields.filter((field) => field !== textFields[0]);
        // The cut counts UTF-16 units. An emoji on units 128 and 129 would be split, so its first
        // half is removed and 127 units remain. The full text follows as a message of its own.
        const short = text.slice(0, LONGEST_ANSWER).replace(/[\uD800-\uDBFF]$/, '');
        const fields = [...others, { ...textFields[0], text: short }];
        // The form response gets a derived key, because the plain key must stand for the text
        // alone: finding it among the fetched messages proves that the text itself has arrived.
        await supportChatClient.submitMessage(conversationId, { ...payload, fields, key: `${key}-form` });
        await delay(FORM_PAUSE);
        await supportChatClient.submitMessage(conversationId, { type: 'text', text, key });
      } else {
        await supportChatClient.submitMessage(conversationId, { ...payload, key });
      }
      if (!isCurrentCustomer(stamp)) return;
      forgetUnsent(conversationId, [key]);
      setMessageStatus(conversationId, shown.id, 'sent');
    } catch {
      // Its answer alone may have been lost.
      const arrived = await supportChatClient.getMessages(conversationId).catch(() => []);
      if (!isCurrentCustomer(stamp)) return;
      // If this request fails too, the list is empty and the message counts as not arrived.
      if (arrived.some((message) => message.key === key)) {
        forgetUnsent(conversationId, [key]);
        return setMessageStatus(conversationId, shown.id, 'sent');
      }
      setMessageStatus(conversationId, shown.id, 'error');
      const messageLength = getSupportChatMessageText(shown)?.length ?? 0;
      AmplitudeLogger.logEvent('support-chat-submit-message-failed', { conversationId, messageType: payload.type, messageLength });
    }
  };
  // Errors are caught inside send, so a failed message doesn't keep the next one in the
  // conversation from being tried.
  sending.set(conversationId, (sending.get(conversationId) ?? Promise.resolve()).then(send));
}

export type Written = {
  text?: string;
  payload?: string;
  images?: readonly ImageAttachment[];
  pdf?: PdfAttachment;
};

/** Says whether it is on its way. Nothing is while a picture couldn't be handed over. */
export async function submitMessage(conversationId: string, { text, payload, images = [], pdf }: Written): Promise<boolean> {
  const stamp = getSessionStamp();
  // Read before the uploads, so a message that comes in during them doesn't change which form is
  // being answered.
  const last = getLastSupportChatMessage(conversationId);
  const payloads: Payload[] = text ? [{ type: 'text', text, payload }] : [];
  const files = [pdf?.uri, ...images.map(({ original }) => original.uri)].filter((uri) => uri !== undefined);
  if (files.length > 0) {
    const uploading = Promise.all(
      files.map((value) => uploadUserDocumentForChat.execute({ multipartFormData: { file: { type: 'file', value } } })),
    );
    // Registered so that waitUntilSent also waits for uploads, whose messages aren't in the
    // sending queue yet.
    uploads.add(uploading);
    // oxlint-disable-next-line house/answers-keep-press -- what was sent and didn't arrive is told anywhere
    const answers = await uploading;
    uploads.delete(uploading);
    // A single failed upload stops everything, the text included, as nothing has been passed to
    // showAndSend so far.
    for (const upload of answers) {
      if (!upload.ok) {
        upload.error.handle();
        return false;
      }
      payloads.push({ type: 'text', text: upload.data });
    }
    // They have left the chat, and with it what they wrote.
    if (!isCurrentCustomer(stamp)) return false;
    AmplitudeLogger.logEvent('support-chat-user-attachment-sent', { conversationId, attachmentType: pdf ? 'file' : 'image' });
  }
  if (last?.type === 'form') {
    const [first] = payloads;
    const answer = first?.type === 'text' ? first.text : ' ';
    // With a text field in the form, "Hi" and one picture become the form response and the
    // picture. With choices alone, they become the form response, "Hi" and the picture. The form
    // response comes first either way.
    const form = answerForm(last, answer);
    // One that has only choices has no room for what was written.
    payloads.splice(0, hasTextField(last) ? 1 : 0, form);
  }
  const { metadata } = getSupportChatConversation(conversationId) ?? {};
  // Writing reopens a resolved conversation. This precedes showAndSend, whose followUp reads the
  // metadata from the store.
  if (metadata?.resolvedAt !== undefined) updateMetadata(conversationId, { ...metadata, resolvedAt: undefined });
  for (const each of payloads) showAndSend(conversationId, each);
  return true;
}

/** Once more, at the end of the conversation. Under its old key it isn't there twice, should it have arrived after all. */
export function retryMessage(conversationId: string, id: string): void {
  const messages = getSupportChatMessages(conversationId);
  const index = messages.findIndex((each) => each.id === id);
  const message = messages[index];
  if (message?.status !== 'error') return;
  const payload = toPayload(message);
  if (!payload) return;
  // The failed copy is taken out first, since showAndSend appends the message under a new id. The
  // index still fits the old list, which toSpliced leaves unchanged.
  setMessages(conversationId, messages.toSpliced(index, 1));
  const before = messages[index - 1];
  // It was the answer to that, of which the help desk may know nothing, unless another has become that since.
  const isAnswered = messages.some((each) => 'quotedMessageId' in each && each.quotedMessageId === before?.id && each.status !== 'error');
  // The answer to the initial question failed as plain text, so its form response has to be built
  // again. The failed message may quote the form itself, which is why responses with an error
  // don't count as answers.
  const isAnswer = payload.type === 'text' && before?.type === 'form' && hasTextField(before) && !isAnswered;
  showAndSend(conversationId, isAnswer ? answerForm(before, payload.text) : payload, message.key);
}

/**
 * Other types give undefined, and retryMessage then leaves the message where it is. Attachments go
 * out as text holding their URL, as they do in submitMessage.
 */
function toPayload(message: SupportChatMessage): Payload | undefined {
  switch (message.type) {
    case 'text':
      return { type: 'text', text: message.text, payload: message.payload };
    case 'image':
    case 'file':
      return { type: 'text', text: message.mediaUrl };
    case 'formResponse':
      // Without its metadata the response is no longer hidden when it is sent again.
      return { type: 'formResponse', fields: message.fields, quotedMessageId: message.quotedMessageId, metadata: undefined };
  }
}
