import { randomUUID } from 'node:crypto';
import { type IncomingMessage, type ServerResponse, createServer } from 'node:http';
import type { z } from 'zod';
import type { Endpoint, ErrorDescriptors, ParsedPayload, PayloadSchemas } from '@/core/api/endpointTypes';
import type { SubSystem } from '@/core/schemas/accountKinds';
import { delay } from '@/core/util/time';
import { type Account, type Customer, createCustomers } from './customers';
import type { Fate } from './fates';
import { toGerman, toGermanPage } from './germanAnswers';
import { createLedger } from './ledger';
import { createMarket } from './market';
import type { EndedOrder, PendingOrder } from './pendingOrders';
import type { StoredPie } from './pies';
import { createSocketService } from './socket';

export type Session = {
  id: string;
  customer: Customer;
  account: Account;
  /** Which device it was opened on, where that said so. */
  deviceId?: string;
  /** "Stay logged in" was on. */
  isRemembered: boolean;
};

type Texts<Schemas> = { [Name in keyof Schemas]: string };

export type Request<Payload extends PayloadSchemas = PayloadSchemas> = {
  path: Texts<Payload['path']>;
  /** As the query string carries them; a list repeats its name. */
  query: URLSearchParams;
  body: ParsedPayload<Payload>['body'];
  form: Partial<Texts<Payload['formUrlEncoded']>>;
  /** Of a form with files: its texts, and of each file its type. */
  parts: Record<string, string>;
  /** As it was sent, for whoever keeps a file. */
  bytes: Buffer;
  headers: IncomingMessage['headers'];
  subSystem: SubSystem;
  respond: ServerResponse;
  /** Who asks reads German. */
  isGerman: boolean;
};
export type SessionRequest<Payload extends PayloadSchemas = PayloadSchemas> = Request<Payload> & Session & { session: Session };

type EndpointLike<Payload extends PayloadSchemas, Response extends z.ZodType> =
  | Endpoint<Payload, Response, ErrorDescriptors>
  | { endpoint: Endpoint<Payload, Response, ErrorDescriptors> };

type Answer<Response extends z.ZodType> = z.input<Response> | Promise<z.input<Response>>;

type Route = {
  method: string;
  segments: string[];
  response?: z.ZodType;
  isPublic: boolean;
  isInWords?: boolean;
  answer: (request: SessionRequest) => unknown;
};

/** Throw it from an answer to refuse the request. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    readonly body: unknown,
  ) {
    super(`Refused with ${status}`);
  }
}

export type ServiceOptions = { seed?: number; now?: () => number };

/** The service on one's own machine: it answers the client's own endpoints, from memory. */
export function createService({ seed = 1, now: getTime = Date.now }: ServiceOptions = {}) {
  let ahead = 0;
  const now = () => getTime() + ahead;
  const routes: Route[] = [];
  const sessions = new Map<string, Session>();
  const market = createMarket(seed, now);

  const add = (endpoint: EndpointLike<PayloadSchemas, z.ZodType>, answer: Route['answer'], how: Pick<Route, 'isPublic' | 'isInWords'>) => {
    const { method, path, response } = ('endpoint' in endpoint ? endpoint.endpoint : endpoint).route;
    routes.push({ method, segments: path.split('/').slice(1), response, answer, ...how });
  };
  /** By customer, as their app last said it. */
  const languages = new Map<number, string>();

  const service = {
    now,
    setClock: (time: number) => void (ahead += time - now()),
    market,
    ledger: createLedger(),
    pendingOrders: [] as PendingOrder[],
    endedOrders: [] as EndedOrder[],
    pies: [] as StoredPie[],
    /** Histories go on telling of them. */
    deletedPies: [] as StoredPie[],
    customers: createCustomers(),
    /** By account, where it isn't as at the beginning. */
    interestOnCash: new Map<
      number,
      { enabled: boolean; offSince?: number; consentAccepted: boolean; promotion?: { rate: number; since: number; expiryDate: string } }
    >(),
    sessions,
    /** By the beginning of their path, how many milliseconds answers take. */
    delays: new Map<string, number>(),
    /** By the beginning of their path, what is answered in place of everything else. */
    fixedAnswers: new Map<string, { status: number; body?: unknown }>(),
    lostAnswers: new Map<string, number>(),
    fates: [] as Fate[],

    /** Answers for a logged-in customer; anyone else is refused. */
    answer<Payload extends PayloadSchemas, Response extends z.ZodType>(
      endpoint: EndpointLike<Payload, Response>,
      answer: (request: SessionRequest<Payload>) => Answer<Response>,
    ) {
      add(endpoint as never, answer as never, { isPublic: false });
    },
    /** With texts that the service has written itself: everybody reads them in their language. */
    answerInWords<Payload extends PayloadSchemas, Response extends z.ZodType>(
      endpoint: EndpointLike<Payload, Response>,
      answer: (request: SessionRequest<Payload>) => Answer<Response>,
    ) {
      add(endpoint as never, answer as never, { isPublic: false, isInWords: true });
    },
    /** Answers whoever asks. */
    answerAnyone<Payload extends PayloadSchemas, Response extends z.ZodType>(
      endpoint: EndpointLike<Payload, Response>,
      answer: (request: Request<Payload>) => Answer<Response>,
    ) {
      add(endpoint as never, answer as never, { isPublic: true });
    },

    isGerman: ({ id }: Pick<Customer, 'id'>): boolean => languages.get(id) === 'de',
    getLanguage: ({ id }: Customer) => languages.get(id),
    setLanguage: ({ id }: Customer, code: string) => void languages.set(id, code),

    canAnswer: ({ method, path }: { method: string; path: string }): boolean =>
      Boolean(findRoute(routes, method, path.split('/').slice(1))),

    openSession(description: Omit<Session, 'id'>, respond: ServerResponse): Session {
      const session = { ...description, id: randomUUID() };
      sessions.set(session.id, session);
      respond.appendHeader('Set-Cookie', `${getCookieName(session.account.type)}=${session.id}; Path=/; HttpOnly; SameSite=Lax`);
      return session;
    },
    /** `respond` for whoever holds its cookie. */
    closeSession({ id, account }: Session, respond?: ServerResponse): void {
      sessions.delete(id);
      respond?.appendHeader('Set-Cookie', `${getCookieName(account.type)}=; Path=/; Max-Age=0`);
    },
    /** There is one cookie for each sub-system, and either session speaks for the customer in both. */
    findSessions(cookieHeader: string | undefined, subSystem: SubSystem): Session[] {
      return [subSystem, subSystem === 'LIVE' ? 'DEMO' : 'LIVE'].flatMap((name) => {
        const id = new RegExp(`(?:^|; *)${getCookieName(name as SubSystem)}=([^;]+)`).exec(cookieHeader ?? '')?.[1];
        return sessions.get(id ?? '') ?? [];
      });
    },
    /** Whoever names an account is answered for that one, or not at all: another tab may have changed the session. */
    findSession(cookieHeader: string | undefined, subSystem: SubSystem, accountId: number | undefined): Session | undefined {
      return service.findSessions(cookieHeader, subSystem).find(({ account }) => accountId === undefined || account.id === accountId);
    },
  };

  /** By the key of a write, which is carried out once however often the connection breaks and it arrives. */
  const carriedOut = new Map<string, { outcome: ReturnType<typeof handle>; respond: ServerResponse }>();
  async function handleOnce(incoming: IncomingMessage, respond: ServerResponse): ReturnType<typeof handle> {
    const key = incoming.headers['idempotency-key'];
    if (typeof key !== 'string') return handle(incoming, respond);
    const first = carriedOut.get(key) ?? { outcome: handle(incoming, respond), respond };
    carriedOut.set(key, first);
    const outcome = await first.outcome.catch((error) => {
      // Who wasn't let in may come again with a new session.
      if (error instanceof Refusal && error.status === 401) carriedOut.delete(key);
      throw error;
    });
    const cookies = first.respond.getHeader('Set-Cookie');
    if (first.respond !== respond && cookies) respond.setHeader('Set-Cookie', cookies);
    return outcome;
  }

  // A client that was busy for long may send on a connection of before: closed in that moment, it would lose the request.
  const server = createServer({ keepAliveTimeout: 10 * 60_000 }, async (incoming, respond) => {
    allowPage(incoming, respond);
    // A browser would keep the answer beyond the log-out.
    respond.setHeader('Cache-Control', 'no-store');
    if (incoming.method === 'OPTIONS') return void respond.writeHead(204).end();
    try {
      const { status, body } = await handleOnce(incoming, respond);
      // A file: its handler has sent it.
      if (respond.writableEnded) return;
      respond.writeHead(status, { 'Content-Type': 'application/json' }).end(body === undefined || body === '' ? '' : JSON.stringify(body));
    } catch (error) {
      if (!(error instanceof Refusal)) console.error(incoming.method, incoming.url, error);
      const { status, body } = error instanceof Refusal ? error : { status: 500, body: { code: 'InternalError' } };
      respond.writeHead(status, { 'Content-Type': 'application/json' }).end(JSON.stringify(body));
    }
  });

  async function handle(incoming: IncomingMessage, respond: ServerResponse): Promise<{ status: number; body?: unknown }> {
    const url = new URL(incoming.url ?? '/', 'http://service');
    const [subSystemName, ...segments] = url.pathname.split('/').slice(1).map(decodeURIComponent);
    const subSystem = subSystemName === 'live' ? 'LIVE' : subSystemName === 'demo' ? 'DEMO' : null;
    const path = `/${segments.join('/')}`;
    const fixed = [...service.fixedAnswers].find(([start]) => path.startsWith(start));
    if (fixed) return fixed[1];
    const found = subSystem && findRoute(routes, incoming.method ?? 'GET', segments);
    if (!found) throw new Refusal(404, { code: 'NotFound' });

    const session = service.findSession(incoming.headers.cookie, subSystem, readClient(incoming.headers).accountId);
    if (!session && !found.route.isPublic) throw new Refusal(401, { code: 'InvalidSession' });

    const contentType = incoming.headers['content-type'] ?? '';
    const isForm = contentType.startsWith('application/x-www-form-urlencoded');
    // Outside services' clients call theirs plain, which spares browsers a question.
    const isJson = /^(application\/json|text\/plain)/.test(contentType);
    const bytes = await readBytes(incoming);
    const text = bytes.toString('utf8');
    const spoken = found.path.language ?? found.path.languageCode;
    const ofDevice = incoming.headers['accept-language']?.slice(0, 2) ?? '';
    if (session && (spoken || !languages.has(session.customer.id))) service.setLanguage(session.customer, spoken ?? ofDevice);
    const isGerman = session ? service.isGerman(session.customer) : ofDevice === 'de';
    const written = await found.route.answer({
      path: found.path,
      query: url.searchParams,
      body: text && isJson ? JSON.parse(text) : undefined,
      form: isForm ? Object.fromEntries(new URLSearchParams(text)) : {},
      parts: contentType.startsWith('multipart/form-data') ? readParts(text) : {},
      bytes,
      headers: incoming.headers,
      subSystem,
      respond,
      isGerman,
      session,
      ...session,
    } as SessionRequest);
    const answer = isGerman && found.route.isInWords ? toGerman(written) : written;
    await delay(Math.max(0, ...[...service.delays].map(([start, ms]) => (path.startsWith(start) ? ms : 0))));
    const lost = incoming.method !== 'GET' && [...service.lostAnswers].find(([start]) => path.startsWith(start));
    if (lost) return { status: lost[1], body: {} };
    const check = found.route.response?.safeParse(answer);
    if (check && !check.success) throw new Error(`The client couldn't read this answer: ${check.error.message}`);
    return { status: answer === undefined ? 204 : 200, body: answer };
  }

  const socket = createSocketService<Session>(server, { identify: service.findSession });
  return { ...service, server, socket };
}

export type Service = ReturnType<typeof createService>;

/** A page in the language of whoever opens it. */
export function sendPage({ respond, isGerman }: Pick<Request, 'respond' | 'isGerman'>, page: string, status = 200): void {
  respond.writeHead(status, { 'Content-Type': 'text/html; charset=utf-8' }).end(isGerman ? toGermanPage(page) : page);
}

/** What the client says of itself with every request. */
export function readClient(headers: IncomingMessage['headers']): { accountId?: number; deviceId?: string } {
  const client = Object.fromEntries(
    String(headers['x-reriva-client'] ?? '')
      .split(',')
      .map((part) => part.split('=')),
  ) as Record<string, string>;
  return { accountId: client.accountId ? Number(client.accountId) : undefined, deviceId: client.dUUID };
}

const getCookieName = (subSystem: SubSystem) => `ZELVIO_SESSION_${subSystem}`;

function findRoute(routes: Route[], method: string, segments: string[]): { route: Route; path: Record<string, string> } | undefined {
  let best: { route: Route; path: Record<string, string> } | undefined;
  for (const route of routes) {
    if (route.method !== method || route.segments.length !== segments.length) continue;
    const path: Record<string, string> = {};
    const matches = route.segments.every((segment, index) => {
      if (!segment.startsWith(':')) return segment === segments[index];
      path[segment.slice(1)] = segments[index] ?? '';
      return true;
    });
    // "/orders/history" before "/orders/:id".
    if (matches && (!best || Object.keys(path).length < Object.keys(best.path).length)) best = { route, path };
  }
  return best;
}

/** Each has to be known: a browser doesn't send a request with any other. */
const headersOfPages = [
  'Authorization',
  'Content-Type',
  'Idempotency-Key',
  'X-API-Version',
  'X-Layout-Prefs',
  'X-Reriva-Client',
  'X-Reriva-Device-Model',
  'X-Reriva-TST-Test-Config',
  'X-Reriva-TST-Token',
].join(', ');

/** The page comes from another port of the same host, and sends its cookies. */
function allowPage(incoming: IncomingMessage, respond: ServerResponse): void {
  const { origin, host } = incoming.headers;
  if (!origin || !URL.canParse(origin) || new URL(origin).hostname !== new URL(`http://${host}`).hostname) return;
  respond.setHeader('Access-Control-Allow-Origin', origin);
  respond.setHeader('Access-Control-Allow-Credentials', 'true');
  respond.setHeader('Access-Control-Allow-Methods', 'GET, POST, PUT, PATCH, DELETE');
  respond.setHeader('Access-Control-Allow-Headers', headersOfPages);
  respond.setHeader('Access-Control-Max-Age', '600');
}

const readParts = (text: string): Record<string, string> =>
  Object.fromEntries(
    // Phones write the names of headers in small letters.
    [...text.matchAll(/name="([^"]+)"(?:; filename="[^"]*")?(?:\r\nContent-Type: (\S+))?\r\n\r\n([^\r]*)/gi)].map(
      ([, name, type, content]) => [name, type ?? content],
    ),
  );

/** Of a form with files: the content of the one with that name. */
export function readFile(bytes: Buffer, name: string): Buffer {
  const boundary = bytes.subarray(0, bytes.indexOf('\r\n'));
  const start = bytes.indexOf('\r\n\r\n', bytes.indexOf(`name="${name}"`)) + 4;
  return bytes.subarray(start, bytes.indexOf(boundary, start) - 2);
}

async function readBytes(incoming: IncomingMessage): Promise<Buffer> {
  const chunks: Buffer[] = [];
  for await (const chunk of incoming) chunks.push(chunk as Buffer);
  return Buffer.concat(chunks);
}
