import { z } from 'zod';
import { translate } from '@/core/l10n/translate';
import { safeStringUnion } from '@/core/schemas/tolerant';
import { settings } from '@/core/util/buildSettings';
import { Time } from '@/core/util/time';
import { getUrlObject } from '@/core/util/urls';

const text = z.string();
/** What is null isn't there. */
const optional = <Schema extends z.ZodType>(schema: Schema) => schema.nullish().transform((value) => value ?? undefined);

export const SupportChatConversationStatusSchema = safeStringUnion(['WORKING_ON_IT', 'AWAITING_RESPONSE', 'AGENT_IS_COMING_SOON', 'NONE']);
export type SupportChatConversationStatus = z.output<typeof SupportChatConversationStatusSchema>;

/** In milliseconds. Some of the help desk's times are in seconds, with a fraction. */
export const fixSupportChatTimestamp = (time: number): number => (time < 1e11 ? Math.round(time * 1000) : time);

const common = {
  id: text,
  /** "user" is the customer. */
  role: z.enum(['user', 'business']),
  received: z.number(),
  source: z.object({ type: text }),
  displayName: text.default(''),
  avatarUrl: optional(text),
  /** Of the customer's own, while this device knows. */
  status: z.enum(['sending', 'sent', 'error']).optional(),
  purpose: z.enum(['answer-bot-helped-final', 'csat-feedback-thanks', 'initial-question-request']).optional(),
  /** By which the sender knows it, whatever id the help desk gives it. */
  key: optional(text),
};

const ActionSchema = z.object({ type: text, text: text.default(''), payload: optional(text) });
export type SupportChatAction = z.output<typeof ActionSchema>;

export const SupportChatTextMessageSchema = z.object({
  ...common,
  type: z.literal('text'),
  text,
  /** What a quick reply carries back. */
  payload: optional(text),
  metadata: optional(
    z.object({
      hidden: z.boolean().optional(),
      blockChatTextInput: z.boolean().optional(),
      title: text.optional(),
      shouldResolveConversation: z.boolean().optional(),
    }),
  ),
  actions: optional(z.array(ActionSchema)),
});
const media = { ...common, mediaUrl: text };
export const SupportChatImageMessageSchema = z.object({ ...media, type: z.literal('image') });
export const SupportChatFileMessageSchema = z.object({ ...media, type: z.literal('file') });

const field = { type: text, _id: text, name: text, label: text };
export const SupportChatFormMessageSchema = z.object({
  ...common,
  type: z.literal('form'),
  fields: z.array(z.looseObject({ ...field, options: z.array(z.unknown()).optional() })),
});
export const SupportChatFormResponseMessageSchema = z.object({
  ...common,
  type: z.literal('formResponse'),
  fields: z.array(z.looseObject({ ...field, select: z.array(z.unknown()).optional(), text: text.optional() })),
  quotedMessageId: text,
  metadata: optional(z.object({ hidden: z.boolean().optional() })),
});
export const SupportChatCarouselMessageSchema = z.object({
  ...common,
  type: z.literal('carousel'),
  items: z.array(z.object({ title: text, description: optional(text), url: text })),
});

export const SupportChatMessageSchema = z
  .discriminatedUnion('type', [
    SupportChatTextMessageSchema,
    SupportChatImageMessageSchema,
    SupportChatFileMessageSchema,
    SupportChatFormMessageSchema,
    SupportChatFormResponseMessageSchema,
    SupportChatCarouselMessageSchema,
  ])
  .transform(normalise);
export type SupportChatMessage =
  | z.output<typeof SupportChatTextMessageSchema>
  | z.output<typeof SupportChatImageMessageSchema>
  | z.output<typeof SupportChatFileMessageSchema>
  | SupportChatForm
  | SupportChatFormResponse
  | z.output<typeof SupportChatCarouselMessageSchema>;
export type SupportChatForm = z.output<typeof SupportChatFormMessageSchema>;
export type SupportChatFormResponse = z.output<typeof SupportChatFormResponseMessageSchema>;

const unnamed = { id: text.optional(), source: common.source.optional() };
/** The last message, as the service sums a conversation up. */
export const SupportChatWidgetMessageSchema = z.discriminatedUnion('type', [
  SupportChatTextMessageSchema.extend(unnamed),
  SupportChatImageMessageSchema.extend(unnamed),
  SupportChatFileMessageSchema.extend(unnamed),
  SupportChatFormMessageSchema,
  SupportChatFormResponseMessageSchema,
  SupportChatCarouselMessageSchema,
]);
export type SupportChatWidgetMessage = z.output<typeof SupportChatWidgetMessageSchema>;

export const SupportChatConversationSchema = z.object({
  id: text,
  title: optional(text),
  status: SupportChatConversationStatusSchema.optional(),
  unreadCount: z.number().default(0),
  metadata: z
    .looseObject({
      /** It can be taken up again. */
      resolvedAt: optional(z.number()),
      /** It can't. */
      closedAt: optional(z.number()),
      rating: optional(text),
      /** Whoever of the support wrote last; without a name nobody has joined yet. */
      liveAgentName: optional(text),
      liveAgentAvatarUrl: optional(text),
      first_message_id: optional(text),
    })
    .default({} as never),
  lastMessage: z
    .unknown()
    .optional()
    .transform((message) => readSupportChatMessage(message)),
  lastUpdatedAt: optional(z.number().transform(fixSupportChatTimestamp)),
  messages: optional(z.array(z.unknown()).transform((messages) => messages.flatMap((message) => readSupportChatMessage(message) ?? []))),
});
/** As the help desk hands it over. */
export type ReceivedConversation = z.output<typeof SupportChatConversationSchema>;
export type SupportChatConversation = Omit<ReceivedConversation, 'messages'>;

/** Nothing for a kind that this app doesn't know yet. */
export function readSupportChatMessage(record: unknown): SupportChatMessage | undefined {
  return SupportChatMessageSchema.safeParse(record).data;
}

const BOT_SOURCE = 'answer-bot';
const BOT_NAME = 'Zelvio';

export const isSupportChatMessageFromBot = ({ role, source }: Pick<SupportChatMessage, 'role' | 'source'>): boolean =>
  role === 'business' && source.type === BOT_SOURCE;
/** A person of the support, whom anything can be written to. */
export const isSupportChatMessageFromAgent = (message: Pick<SupportChatMessage, 'role' | 'source'>): boolean =>
  message.role === 'business' && !isSupportChatMessageFromBot(message);
export const isSupportChatUsernameOfBot = (name: string): boolean => name === BOT_NAME;

/** What the bot says by itself, and what is shown for it. */
const botTexts: Record<string, { textKey: string; purpose?: SupportChatMessage['purpose'] }> = {
  'Was this helpful?': { textKey: 'support-chat.bot-helpful' },
  'Great. Knowledge is power. You can ask me another question at any time.': {
    textKey: 'support-chat.bot-helped',
    purpose: 'answer-bot-helped-final',
  },
  'Got it. Try rephrasing your question or start over.': {
    textKey: 'support-chat.bot-not-helped',
  },
  'Thanks for your feedback. If you need more help, you can ask another question at any time.': {
    textKey: 'support-chat.bot-thanks',
    purpose: 'csat-feedback-thanks',
  },
};

function normalise(message: SupportChatMessage): SupportChatMessage {
  const next = { ...message, received: fixSupportChatTimestamp(message.received) };
  if (isSupportChatMessageFromBot(next)) {
    next.displayName = BOT_NAME;
    delete next.avatarUrl;
    const known = next.type === 'text' && Object.hasOwn(botTexts, next.text) ? botTexts[next.text] : undefined;
    if (known && next.type === 'text') {
      next.text = translate([known.textKey]) ?? next.text;
      if (known.purpose) next.purpose = known.purpose;
      if (known.purpose === 'answer-bot-helped-final') delete next.actions;
    }
  }
  if (next.type === 'form' && next.fields.some(({ label }) => label === 'Initial question')) next.purpose = 'initial-question-request';
  return next;
}

/** Nothing for what isn't made of words. */
export function getSupportChatMessageText(message: SupportChatWidgetMessage): string | undefined {
  if (message.type === 'text') return message.text;
  if (message.type !== 'formResponse') return undefined;
  const answers = message.fields.flatMap((answer) => answer.text?.trim() || []);
  return answers.length > 0 ? answers.join('\n') : undefined;
}

/** It shows nothing and changes nothing. */
export const isMessageIgnored = (message: SupportChatMessage): boolean =>
  message.type === 'text' && message.text.trim() === '' && !message.actions?.length && !message.metadata;

const CLOSE_PERIOD = 27 * Time.DAY;

/** A resolved one can be taken up again for a while. */
export const isConversationClosed = ({ metadata: { closedAt, resolvedAt } }: SupportChatConversation, now = Date.now()): boolean =>
  closedAt !== undefined || (resolvedAt !== undefined && now - resolvedAt >= CLOSE_PERIOD);

/**
 * Pictures and files travel as links in texts. Only a text that is nothing but a link to where the service keeps them is one:
 * nobody else's page is loaded for being written down.
 */
export function getSupportChatTextMessageInferredType(written: string): 'text' | 'image' | 'pdf' {
  const link = getUrlObject(written.trim());
  const host = getUrlObject(settings.supportUploadsUrl);
  if (!link || !host || /\s/.test(written.trim()) || link.username || link.origin !== host.origin) return 'text';
  const { pathname } = link;
  if (!pathname.startsWith(`${host.pathname.replace(/\/$/, '')}/`)) return 'text';
  if (/\.(jpe?g|png|gif|heic)$/i.test(pathname)) return 'image';
  return /\.pdf$/i.test(pathname) ? 'pdf' : 'text';
}
