/** It answered, and refused. Anything else that fails may have arrived. */
export class HelpDeskRefusal extends Error {
  constructor(readonly status: number) {
    super(`The help desk refused with ${status}`);
  }
}

export type HelpDeskCustomer = { id: string; name: string; email: string; signedUpAt?: string; metadata: { dealer?: string } };

type Typist = { conversation: { id: string }; name?: string; avatarUrl?: string };
export type HelpDeskEvent<Message> =
  | { type: 'message'; data: [Message, { conversation: { id: string } }] }
  | { type: 'typing:start' | 'typing:stop'; data: [Typist] };

type Options<Conversation, Message> = {
  getAddress: () => string;
  /** Asked for when the help desk doesn't take the token any more. */
  renewToken: () => Promise<string>;
  readConversation: (record: unknown) => Conversation | undefined;
  /** What it can't read is left out. */
  readMessage: (record: unknown) => Message | undefined;
};

type Session = { jwt: string; customer: HelpDeskCustomer; position: number; nextPage?: string; end: AbortController };
type Page = { conversations: unknown[]; nextPage?: string };
type RawEvent = { type: string; data: [unknown, { conversation: { id: string } }] };

const ANSWER_TIME = 30_000;
/** The help desk keeps the question for news open for less. */
const NEWS_TIME = 45_000;
const [SHORTEST_PAUSE, LONGEST_PAUSE] = [1000, 15_000];

/**
 * The messenger of the help desk, an outside service. News is asked for by its position, so that whatever was written while the
 * connection was gone comes after it, all and in order.
 */
export function createSupportChatClient<Conversation, Message>({
  getAddress,
  renewToken,
  readConversation,
  readMessage,
}: Options<Conversation, Message>) {
  let session: Session | undefined;
  let listener: ((event: HelpDeskEvent<Message>) => void) | undefined;
  let isOnline = true;
  let wakeUp = () => {};
  let askAnew = () => {};

  async function send(own: Session, method: string, path: string, body?: unknown, time = ANSWER_TIME): Promise<unknown> {
    const timeout = new AbortController();
    const abort = () => timeout.abort();
    const timer = setTimeout(abort, time);
    // What the customer has sent arrives though they leave.
    if (method === 'GET') own.end.signal.addEventListener('abort', abort);
    try {
      const answer = await fetch(getAddress() + path, {
        method,
        headers: { Authorization: `Bearer ${own.jwt}`, ...(body !== undefined && { 'Content-Type': 'application/json' }) },
        credentials: 'omit',
        signal: timeout.signal,
        body: body === undefined ? undefined : JSON.stringify(body),
      });
      if (!answer.ok) throw new HelpDeskRefusal(answer.status);
      const text = await answer.text();
      return text ? JSON.parse(text) : undefined;
    } finally {
      clearTimeout(timer);
      own.end.signal.removeEventListener('abort', abort);
    }
  }

  async function ask(
    own: Session | undefined,
    ...request: [method: string, path: string, body?: unknown, time?: number]
  ): Promise<unknown> {
    if (!own) throw new Error('The chat is closed');
    const { jwt } = own;
    try {
      return await send(own, ...request);
    } catch (error) {
      // Another customer's token must not take this one's place.
      if (!(error instanceof HelpDeskRefusal) || error.status !== 401 || session !== own) throw error;
      if (own.jwt === jwt) {
        const renewed = await renewToken();
        if (session !== own) throw error;
        own.jwt = renewed;
      }
      return send(own, ...request);
    }
  }

  const isThere = <Value>(value: Value | undefined): value is Value => value !== undefined;
  const readConversations = ({ conversations }: Page) => conversations.map(readConversation).filter(isThere);
  const readPage = (own: Session, page: Page) => {
    own.nextPage = page.nextPage;
    return { conversations: readConversations(page), hasMore: page.nextPage !== undefined };
  };

  const tell = ({ type, data: [first, second] }: RawEvent) => {
    if (type === 'typing:start' || type === 'typing:stop') return listener?.({ type, data: [first as Typist] });
    const message = type === 'message' ? readMessage(first) : undefined;
    if (message) listener?.({ type: 'message', data: [message, second] });
  };

  async function followNews(own: Session): Promise<void> {
    let pause = SHORTEST_PAUSE;
    while (session === own) {
      try {
        if (!isOnline) throw new Error('Offline');
        const givenUp = new Promise<never>((_, reject) => (askAnew = () => reject(new Error('Asked anew'))));
        const answer = ask(own, 'GET', `/events?after=${own.position}`, undefined, NEWS_TIME);
        const news = (await Promise.race([answer, givenUp])) as { events: RawEvent[]; position: number };
        if (session !== own) return;
        own.position = news.position;
        pause = SHORTEST_PAUSE;
        for (const event of news.events) tell(event);
      } catch {
        await new Promise<void>((resolve) => {
          const timer = setTimeout(resolve, pause);
          wakeUp = () => {
            clearTimeout(timer);
            resolve();
          };
        });
        pause = Math.min(2 * pause, LONGEST_PAUSE);
      }
    }
  }

  const at = (conversationId: string) => `/conversations/${encodeURIComponent(conversationId)}`;

  return {
    async init({ jwt, customer }: { jwt: string; customer: HelpDeskCustomer }) {
      session?.end.abort();
      const own: Session = (session = { jwt, customer, position: 0, end: new AbortController() });
      const { position, ...page } = (await ask(own, 'POST', '/sessions', { customer })) as Page & { position: number };
      if (session !== own) throw new Error('The chat was closed');
      own.position = position;
      void followNews(own);
      return readPage(own, page);
    },
    destroy(): void {
      const ended = session;
      session = undefined;
      listener = undefined;
      ended?.end.abort();
      wakeUp();
    },
    subscribe: (next: (event: HelpDeskEvent<Message>) => void): void => void (listener = next),
    /** Also when the phone was asleep, or has changed its network: what was asked before may never be answered. */
    connectionStatusChanged(status: 'online' | 'offline'): void {
      isOnline = status === 'online';
      if (!isOnline) return;
      askAnew();
      wakeUp();
    },
    /** Asked for again under its key, it is the same. */
    async createConversation(wanted: { key: string; metadata: object }): Promise<Conversation> {
      const conversation = readConversation(await ask(session, 'POST', '/conversations', wanted));
      if (!conversation) throw new Error("The help desk's conversation can't be read");
      return conversation;
    },
    /** As they are now: the first page. */
    async getLatestConversations(): Promise<Conversation[]> {
      return readConversations((await ask(session, 'GET', '/conversations')) as Page);
    },
    async loadMoreConversations() {
      const own = session;
      if (!own?.nextPage) return { conversations: [], hasMore: false };
      return readPage(own, (await ask(own, 'GET', `/conversations?page=${encodeURIComponent(own.nextPage)}`)) as Page);
    },
    async getMessages(conversationId: string): Promise<Message[]> {
      return ((await ask(session, 'GET', `${at(conversationId)}/messages`)) as unknown[]).map(readMessage).filter(isThere);
    },
    /** One that is sent again under its key isn't there twice. */
    async submitMessage(conversationId: string, payload: { key: string; [name: string]: unknown }): Promise<void> {
      await ask(session, 'POST', `${at(conversationId)}/messages`, payload);
    },
    async markAsRead(conversationId: string): Promise<void> {
      await ask(session, 'POST', `${at(conversationId)}/read`);
    },
    async updateConversationMetadata(conversationId: string, metadata: object): Promise<void> {
      await ask(session, 'PUT', `${at(conversationId)}/metadata`, metadata);
    },
  };
}
