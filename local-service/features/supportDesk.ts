/*
 * Runs a help desk in memory, with one set of routes for the chat client under `/help-desk` and
 * another for the app's own calls. The app fetches a token, and the chat client sends it as a
 * bearer token so that `identify` finds the customer. A posted message goes through `add`, then
 * `answer` picks the steps of the reply and `play` carries them out over time. What happens
 * reaches the client through a log of events per customer, read by long polling, and the app
 * through the socket.
 */
import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import type { Endpoint } from '@/core/api/endpointTypes';
import { Time, delay } from '@/core/util/time';
import { useCloseChatConversation, useGetChatWidgetData } from '@/features/support/chatWidgetData';
import {
  getPublicIP,
  getSupportChatArticles,
  getSupportChatJwt,
  markSupportChatArticleAsHelpful,
  markSupportChatArticleAsUnhelpful,
  markSupportChatArticleAsViewed,
  supportChatsWsClient,
  uploadUserDocumentForChat,
} from '@/features/support/supportChatCalls';
import type { SupportChatConversationStatus } from '@/features/support/supportChatRecords';
import type { Customer } from '../customers';
import { toGerman } from '../germanAnswers';
import { createNewcomer } from '../newcomers';
import { Refusal, type Request, type Service, readFile, sendPage } from '../service';
import { articles, getArticlePage } from './supportDeskArticles';
import { type PersonId, type Step, answer, greet, people } from './supportDeskScript';

/**
 * `key` comes from the client and marks a repeated post. The open index signature lets fields of
 * other message types, such as `fields` or `items`, pass through untouched.
 */
type Message = {
  id: string;
  type: string;
  role: 'user' | 'business';
  received: number;
  key?: string;
  text?: string;
  [name: string]: unknown;
};
/**
 * `person` stays undefined until somebody other than the bot has spoken, and `rating` is kept
 * apart from `metadata` because the client replaces that as a whole.
 */
type Conversation = {
  id: string;
  key?: string;
  customer: Customer;
  title?: string;
  status: SupportChatConversationStatus;
  rating?: string;
  person?: PersonId;
  metadata: Record<string, unknown>;
  messages: Message[];
  unreadCount: number;
};
type Event = { type: string; data: unknown[] };

/**
 * Builds just enough of an endpoint for the service to route by. Bodies are typed as anything,
 * which is why the handlers cast `body` and `path` themselves.
 */
const at = (method: 'GET' | 'POST' | 'PUT', path: string) => ({
  endpoint: { route: { method, path: `/help-desk${path}` } } as Endpoint<{ body: z.ZodAny }>,
});

const instruct = createEndpoint({
  access: 'write',
  route: {
    name: 'supportDesk',
    method: 'POST',
    path: '/control/support-desk',
    payload: {
      body: z.object({
        /** Of a person, to the latest conversation of everybody, all in the same moment. */
        says: z.array(z.string()).optional(),
        /** Tokens handed out so far aren't taken any more. */
        forgetTokens: z.boolean().optional(),
        /** So many uploads fail. */
        failUploads: z.number().optional(),
        /** So many messages are refused. */
        failMessages: z.number().optional(),
      }),
    },
  },
});

const PAGE_SIZE = 10;
/** A client that hears of nothing asks again. */
const NEWS_TIME = 25 * Time.SECOND;

/** The outside help desk: a bot, people who take over, and what both sides send each other. */
export function answerSupportDesk(service: Service): void {
  // Oldest first, across all customers. The lists reverse this order, and the control endpoint
  // takes the last entry as the latest.
  const conversations: Conversation[] = [];
  const tokens = new Map<string, Customer>();
  // These logs only grow. A client's position is an index into its log, so removing old entries
  // would make it skip events.
  const events = new Map<Customer, Event[]>();
  // One callback for each held `/events` request, whichever customer it belongs to.
  const waiting = new Set<() => void>();
  const uploads = new Map<string, { type: string; content: Buffer }>();
  let [failedUploads, failedMessages] = [0, 0];

  // A missing or malformed header leads to a lookup that finds nothing, and so to the same 401 as
  // a forgotten token.
  const identify = ({ headers }: Request): Customer => {
    const customer = tokens.get(/^Bearer (.+)/.exec(headers.authorization ?? '')?.[1] ?? '');
    if (!customer) throw new Refusal(401, { code: 'InvalidToken' });
    return customer;
  };
  const getAddress = ({ headers }: Request) => `http://${headers.host}/live/help-desk`;
  // Somebody else's conversation gives the same 404 as an unknown id. As `customer` is always
  // defined here, the comparison also rules out an undefined `found`.
  const find = (request: Request): Conversation => {
    const customer = identify(request);
    const found = conversations.find(({ id }) => id === (request.path as { id: string }).id);
    if (found?.customer !== customer) throw new Refusal(404, { code: 'NotFound' });
    return found;
  };
  // The new array is stored at once, since a waiting `/events` request holds on to it and has to
  // see later pushes.
  const getEvents = (customer: Customer): Event[] => {
    const own = events.get(customer) ?? [];
    events.set(customer, own);
    return own;
  };
  /** What customers write themselves stays as it is. */
  const translate = <Sent extends Partial<Message> | undefined>(customer: Customer, message: Sent): Sent =>
    message?.role === 'business' && service.isGerman(customer) ? toGerman(message) : message;
  // The push comes first, because each callback compares the length of its log with its position.
  // Callbacks of other customers find nothing new and keep waiting. One that ends removes itself
  // from the set during the loop, which a Set allows.
  const tell = (customer: Customer, event: Event) => {
    getEvents(customer).push(event);
    for (const wakeUp of waiting) wakeUp();
  };

  const getPicture = (address: string, id: PersonId) => `${address}/people/${id}.svg`;
  const sign = (by: 'bot' | PersonId, address: string) =>
    by === 'bot'
      ? { displayName: 'Answer Bot', source: { type: 'answer-bot' } }
      : { displayName: people[by].name, avatarUrl: getPicture(address, by), source: { type: 'agent' } };

  // Before the first message there is nothing to take a time from, so the present moment stands in
  // for it.
  const summarise = ({ id, customer, title, status, messages, person }: Conversation, address: string) => ({
    conversationId: id,
    title,
    status,
    message: translate(customer, messages.at(-1)) as never,
    lastUpdate: messages.at(-1)?.received ?? service.now(),
    ...(person && { agentUrl: getPicture(address, person), agentDisplayName: people[person].name }),
  });
  const announce = (conversation: Conversation, address: string) =>
    service.socket.emitToCustomer(conversation.customer.id, supportChatsWsClient, 'chat-details-update', summarise(conversation, address));

  // The message is stored untranslated and translated on each way out, so a later fetch follows
  // the customer's language at that time, while logged events keep the language they were sent in.
  const add = (conversation: Conversation, message: Omit<Message, 'id' | 'received'>, address: string, received = service.now()) => {
    const added = { id: randomUUID(), received, ...message } as Message;
    conversation.messages.push(added);
    if (message.role === 'business') conversation.unreadCount += 1;
    tell(conversation.customer, {
      type: 'message',
      data: [translate(conversation.customer, added), { conversation: { id: conversation.id } }],
    });
    announce(conversation, address);
  };

  // Carries out the steps one after another, waiting where a step asks for it. Callers don't await
  // it, so their response goes out while the script is still running. Steps without words still
  // announce the conversation, so that a new status or title reaches the app.
  const play = async (conversation: Conversation, steps: readonly Step[], address: string) => {
    for (const step of steps) {
      if ('status' in step) conversation.status = step.status;
      if ('title' in step) conversation.title = step.title;
      // Typing is only an event and never becomes a message. The bot types without name or
      // picture.
      if ('types' in step) {
        const typist = {
          conversation: { id: conversation.id },
          ...(step.by !== 'bot' && { name: people[step.by].name, avatarUrl: getPicture(address, step.by) }),
        };
        tell(conversation.customer, { type: 'typing:start', data: [typist] });
        await delay(step.types);
      }
      if ('says' in step) {
        // Setting the person before `add` puts their name and picture into the summary that it
        // announces. From then on `answer` gets `hasPerson` and follows its other branch.
        if (step.by === 'bot') await delay(300);
        else conversation.person = step.by;
        add(conversation, { ...step.says, role: 'business', ...sign(step.by, address) }, address);
      } else {
        announce(conversation, address);
      }
    }
  };

  // The rating is merged in last, so it wins over one in the metadata.
  const describe = ({ id, customer, title, status, unreadCount, metadata, rating, messages }: Conversation) => ({
    id,
    title,
    status,
    unreadCount,
    metadata: { ...metadata, rating },
    lastMessage: translate(customer, messages.at(-1)),
    lastUpdatedAt: messages.at(-1)?.received,
  });
  // `start` and `nextPage` are offsets, not page numbers. With 23 conversations, start 0 gives
  // '10', start 10 gives '20', and start 20 gives the last three and no next page. Exactly 10
  // conversations also give none, as 10 > 10 is false.
  const getPage = (customer: Customer, start: number) => {
    const own = conversations.filter((each) => each.customer === customer).toReversed();
    return {
      conversations: own.slice(start, start + PAGE_SIZE).map(describe),
      nextPage: own.length > start + PAGE_SIZE ? String(start + PAGE_SIZE) : undefined,
    };
  };

  service.answerAnyone(at('POST', '/sessions'), (request) => {
    const customer = identify(request);
    // Page and position are read without an await between them, so no event can fall in the gap
    // before the client's first `/events` request.
    return { ...getPage(customer, 0), position: getEvents(customer).length };
  });
  service.answerAnyone(at('GET', '/events'), async (request) => {
    const customer = identify(request);
    const own = getEvents(customer);
    const after = Number(request.query.get('after'));
    // Holds the request if the client has seen everything. With 5 events and `after=5` it waits; a
    // sixth makes it return that one event and position 6. When the time runs out, it returns no
    // events and position 5 again. A missing `after` counts as 0 and returns the whole log.
    if (own.length <= after) {
      await new Promise<void>((resolve) => {
        // May run more than once, for instance on news and again when the response closes. That
        // does no harm, as clearing, deleting and resolving have no effect the second time.
        const end = () => {
          clearTimeout(timer);
          waiting.delete(wakeUp);
          resolve();
        };
        const wakeUp = () => own.length > after && end();
        const timer = setTimeout(end, NEWS_TIME);
        waiting.add(wakeUp);
        // If the client goes away, this drops its timer and its callback instead of keeping them
        // until the time is up.
        request.respond.on('close', end);
      });
    }
    return { events: own.slice(after), position: own.length };
  });
  service.answerAnyone(at('GET', '/conversations'), (request) => getPage(identify(request), Number(request.query.get('page'))));
  service.answerAnyone(at('POST', '/conversations'), (request) => {
    const customer = identify(request);
    const { key, metadata } = request.body as { key?: string; metadata: Record<string, unknown> };
    // Its answer was lost.
    const known = conversations.find((each) => key !== undefined && each.key === key && each.customer === customer);
    if (known) return describe(known);
    const conversation: Conversation = { id: randomUUID(), key, customer, status: 'NONE', metadata, messages: [], unreadCount: 0 };
    conversations.push(conversation);
    // Not awaited, so the client first gets the id of an empty conversation, and the greeting then
    // follows as events.
    void delay(300).then(() => play(conversation, greet(customer), getAddress(request)));
    return describe(conversation);
  });
  service.answerAnyone(at('GET', '/conversations/:id/messages'), (request) => {
    const conversation = find(request);
    // Fetching the messages counts as reading them, just like the `/read` route.
    conversation.unreadCount = 0;
    return conversation.messages.map((message) => translate(conversation.customer, message));
  });
  service.answerAnyone(at('POST', '/conversations/:id/read'), (request) => void (find(request).unreadCount = 0));
  service.answerAnyone(at('PUT', '/conversations/:id/metadata'), (request) => {
    find(request).metadata = request.body as Record<string, unknown>;
  });
  service.answerAnyone(at('POST', '/conversations/:id/messages'), (request) => {
    const conversation = find(request);
    // Comes before anything is stored, so the client can send the same message with the same key
    // again. It also comes after `find`, so a request with a bad token or id doesn't use up a
    // failure.
    if (failedMessages > 0) {
      failedMessages -= 1;
      throw new Refusal(503, { code: 'Unavailable' });
    }
    const message = request.body as Message;
    // A repeated key is accepted in silence, with neither a second message nor a second reply.
    // Each new message therefore needs a key of its own.
    if (conversation.messages.some(({ key }) => key === message.key)) return;
    const address = getAddress(request);
    // Role, name and source follow the spread, so the body can't set them.
    add(conversation, { ...message, role: 'user', displayName: '', source: { type: 'web' } }, address);
    // Other types, such as a filled-in form, are stored and announced but get no reply.
    if (message.type !== 'text' || !message.text) return;
    // The second pattern is anchored, so 'not so good' ends as 'bad' although it contains 'good'.
    if (/^(good|not so good|gut|nicht so gut)$/i.test(message.text))
      conversation.rating = /^(good|gut)$/i.test(message.text) ? 'good' : 'bad';
    // Read before `play` starts, as its steps may set both the title and the person.
    const state = { hasPerson: conversation.person !== undefined, isFirst: !conversation.title, address };
    void play(conversation, answer(message.text, conversation.customer, state), address);
  });

  service.answerAnyone(at('GET', '/people/:file'), ({ path, respond }) => {
    const { skin, hair, background } = people[(path as { file: string }).file.replace('.svg', '') as PersonId];
    const picture = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40"><rect width="40" height="40" fill="${background}"/><circle cx="20" cy="17" r="11" fill="${hair}"/><path d="M4 40c1-9 8-12 16-12s15 3 16 12" fill="#4A3FE0"/><rect x="16" y="22" width="8" height="9" rx="4" fill="${skin}"/><circle cx="20" cy="19" r="7.500" fill="${skin}"/><path d="M12 17c1-7 15-7 16 0-5 1-8-1-10-3-1 2-3 3-6 3z" fill="${hair}"/></svg>`;
    respond.writeHead(200, { 'Content-Type': 'image/svg+xml' }).end(picture);
  });
  service.answerAnyone(at('GET', '/articles/:slug'), (request) => {
    const article = articles.find(({ slug }) => slug === (request.path as { slug: string }).slug);
    if (!article) throw new Refusal(404, { code: 'NotFound' });
    sendPage(request, getArticlePage(article));
  });
  // Only the id finds the file; the name just gives the link a readable ending.
  service.answerAnyone(at('GET', '/uploads/:id/:name'), ({ path, respond }) => {
    const upload = uploads.get((path as { id: string }).id);
    if (!upload) throw new Refusal(404, { code: 'NotFound' });
    respond.writeHead(200, { 'Content-Type': upload.type }).end(upload.content);
  });

  // Each call gives a new token, and earlier ones stay valid until `forgetTokens` clears them all.
  service.answer(getSupportChatJwt, ({ customer }) => {
    const token = randomUUID();
    tokens.set(token, customer);
    return token;
  });
  service.answer(getPublicIP, ({ respond }) => respond.req.socket.remoteAddress ?? '');
  service.answer(uploadUserDocumentForChat, (request) => {
    if (failedUploads > 0) {
      failedUploads -= 1;
      throw new Refusal(503, { code: 'Unavailable' });
    }
    const content = readFile(request.bytes, 'file');
    // The type is told from the first four bytes, not from the name. Whatever isn't a PDF is
    // served as a JPEG.
    const isPdf = content.subarray(0, 4).toString() === '%PDF';
    const id = randomUUID();
    uploads.set(id, { type: isPdf ? 'application/pdf' : 'image/jpeg', content });
    // Looks for a PDF's name in the first 1000 bytes, where the part's header stands. Without a
    // match the name is empty and 'document.pdf' is used.
    const [, name = ''] = /filename="([^"]+\.pdf)"/i.exec(request.bytes.subarray(0, 1000).toString()) ?? [];
    // The link starts with the address and `/uploads/`, which is how `answer` recognises it when
    // it is posted as a message.
    return `${getAddress(request)}/uploads/${id}/${isPdf ? encodeURIComponent(name || 'document.pdf') : 'picture.jpg'}`;
  });
  // A new conversation is left out until its greeting has arrived.
  service.answer(useGetChatWidgetData, (request) => ({
    conversations: conversations
      .filter(({ customer, messages }) => customer === request.customer && messages.length > 0)
      .map((conversation) => summarise(conversation, getAddress(request)))
      .toReversed(),
  }));
  service.answer(useCloseChatConversation, ({ body, customer }) => {
    const conversation = conversations.find(({ id }) => id === body.conversationId);
    if (conversation?.customer !== customer) throw new Refusal(404, { code: 'NotFound' });
    // Closing only marks the metadata; the status stays, and the conversation remains in the
    // lists.
    conversation.metadata = { ...conversation.metadata, closedAt: service.now() };
    service.socket.emitToCustomer(customer.id, supportChatsWsClient, 'chat-closed', { conversationId: conversation.id });
  });

  service.answerInWords(getSupportChatArticles, ({ body }) => ({
    articles: articles
      .filter(({ slug }) => slug === body.enquiry)
      .map(({ id, title, paragraphs }) => ({ article_id: id, title, html_body: paragraphs.join('\n') })),
    interaction_access_token: 'interaction',
  }));
  // All three reports are accepted and dropped. The cast lets one handler type serve them.
  for (const report of [markSupportChatArticleAsHelpful, markSupportChatArticleAsUnhelpful, markSupportChatArticleAsViewed]) {
    service.answer(report as typeof markSupportChatArticleAsViewed, () => undefined);
  }

  service.answerAnyone(instruct, (request) => {
    const { says = [], forgetTokens, failUploads, failMessages } = request.body;
    const latest = conversations.at(-1);
    // Maya's lines contain no waiting, so all of them are added before `play` hands back control.
    if (latest)
      void play(
        latest,
        says.map((text): Step => ({ by: 'maya', says: { type: 'text', text } })),
        getAddress(request),
      );
    // A request already held in `/events` has been identified before and still gets its answer.
    if (forgetTokens) tokens.clear();
    // Leaving a count out keeps what remains of it, while 0 ends the failures. With 2, the next
    // two uploads fail and the third succeeds.
    failedUploads = failUploads ?? failedUploads;
    failedMessages = failMessages ?? failedMessages;
  });

  // The function is hoisted, but the constants it uses aren't, so the call has to stay below them.
  addPastConversations();

  /** Alma has asked before. */
  function addPastConversations(): void {
    const alma = createNewcomer(301, 'Alma', 'Winther', 'EQUITY');
    service.customers.push(alma);
    // Fixed, because no request is there yet whose Host header could supply it.
    const address = 'http://localhost:4010/live/help-desk';
    // Adds a finished conversation directly, without events or announcements. The calls below run
    // from oldest to newest, as the array's order demands.
    const remember = (
      title: string | undefined,
      status: SupportChatConversationStatus,
      age: number,
      lines: [by: 'user' | 'bot' | PersonId, text: string][],
      more: { unreadCount?: number; closedAt?: number } = {},
    ) => {
      // The last person to speak is the one in charge; with only bot and customer it stays
      // undefined.
      const person = lines.findLast(([by]) => by !== 'user' && by !== 'bot')?.[0] as PersonId | undefined;
      // The last line gets this time, and each earlier one a minute less. Four lines with an age
      // of 4 minutes were thus received 7, 6, 5 and 4 minutes ago.
      const end = service.now() - age;
      conversations.push({
        id: randomUUID(),
        customer: alma,
        title,
        status,
        person,
        unreadCount: more.unreadCount ?? 0,
        metadata: {
          ...(person && { liveAgentName: people[person].name, liveAgentAvatarUrl: getPicture(address, person) }),
          ...(more.closedAt && { closedAt: more.closedAt }),
        },
        messages: lines.map(([by, text], index) => ({
          id: randomUUID(),
          type: 'text',
          text,
          received: end - (lines.length - 1 - index) * Time.MINUTE,
          ...(by === 'user' ? { role: 'user', displayName: '', source: { type: 'web' } } : { role: 'business', ...sign(by, address) }),
        })),
      });
    };
    remember(
      undefined,
      'NONE',
      99 * Time.DAY,
      [
        ['jonas', 'You’re welcome.'],
        ['user', 'Thank you!'],
      ],
      { closedAt: 1 },
    );
    remember(
      'Moving my ISA here',
      'NONE',
      27 * Time.DAY,
      [
        ['user', 'Is it all here?'],
        ['maya', 'All 14 positions have arrived, worth £12,408,316.92 this morning.'],
      ],
      { closedAt: 1 },
    );
    remember('Dividende der Sommerfeld Grundbesitz und Wohnen', 'WORKING_ON_IT', 3 * Time.DAY, [
      ['jonas', 'Which one is missing?'],
      ['user', 'The one of May'],
    ]);
    remember('A card payment I don’t know', 'AGENT_IS_COMING_SOON', 90 * Time.MINUTE, [
      ['bot', 'Somebody will be with you soon.'],
      ['user', 'It says Hollin Quay Parking, £48.00'],
    ]);
    // The two unread messages are Maya's, at the end.
    remember(
      'Where is my withdrawal?',
      'AWAITING_RESPONSE',
      4 * Time.MINUTE,
      [
        ['user', 'Where is my withdrawal?'],
        ['bot', 'Maya takes over from here. She has read all of this.'],
        ['maya', 'Hello Alma, your bank has sent your £2,500.00 back to us.'],
        ['maya', 'Could you show me the name on your account there?'],
      ],
      { unreadCount: 2 },
    );
  }
}
