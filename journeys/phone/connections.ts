import WebSocket from 'ws';
import { SharedObject } from './nativeObjects';
import type { Realm } from './storage';

type Emit = (name: string, data: unknown) => void;
type Request = { method: string; headers: [string, string][]; credentials?: string; redirect?: RequestRedirect };
type IosRequest = { method: string; url: string; headers: Record<string, string>; data?: { string?: string } };

/** What the app asks of the local service gets there by `port`. Requests and web sockets share one store of cookies, as on phones. */
export function createConnections({ port, realm, emit }: { port: number; realm: Realm; emit: Emit }) {
  const toService = (url: string) => url.replace('//localhost:4010', `//localhost:${port}`);
  const cookies = new Map<string, string>();
  const getCookie = () => [...cookies].map(([name, value]) => `${name}=${value}`).join('; ');
  const takeCookie = (line: string) => {
    const [, name = '', value = ''] = /^([^=]+)=([^;]*)/.exec(line) ?? [];
    const isOver = /max-age=(?:0|-\d+)(?:;|$)/i.test(line) || Date.parse(/expires=([^;]+)/i.exec(line)?.[1] ?? '') < Date.now();
    if (isOver) cookies.delete(name);
    else cookies.set(name, value);
  };

  class NativeResponse extends SharedObject {
    answer?: Response;
    text = () => this.answer!.text();
    startStreaming = async () => realm.toBytes(new Uint8Array(await this.answer!.arrayBuffer()));
    arrayBuffer = async () => (await this.startStreaming()).buffer;
    cancelStreaming() {}
    get _rawHeaders() {
      return [...(this.answer?.headers ?? [])];
    }
    get bodyUsed() {
      return false;
    }
  }
  for (const name of ['status', 'statusText', 'url', 'redirected'] as const) {
    const get = function (this: NativeResponse) {
      return this.answer?.[name];
    };
    Object.defineProperty(NativeResponse.prototype, name, { get });
  }
  class NativeRequest extends SharedObject {
    private readonly ender = new AbortController();
    constructor(private readonly response: NativeResponse) {
      super();
    }
    async start(url: string, { credentials, ...request }: Request, content: Uint8Array | null) {
      const headers = new Headers(request.headers);
      const hasCookies = credentials === 'include';
      if (hasCookies && cookies.size > 0) headers.set('cookie', getCookie());
      const body = content && Buffer.from(content);
      const answer = await fetch(toService(url), { ...request, headers, body, signal: this.ender.signal });
      if (hasCookies) answer.headers.getSetCookie().forEach(takeCookie);
      this.response.answer = answer;
    }
    cancel() {
      this.ender.abort();
    }
  }

  let requests = 0;
  const send = async (id: number, url: string, request: RequestInit) => {
    try {
      const answer = await fetch(toService(url), request);
      emit('didReceiveNetworkResponse', [id, answer.status, Object.fromEntries(answer.headers), url]);
      emit('didReceiveNetworkData', [id, await answer.text()]);
      emit('didCompleteNetworkResponse', [id, '', false]);
    } catch (error) {
      emit('didCompleteNetworkResponse', [id, String(error), false]);
    }
  };
  /** For the libraries that don't ask with Expo's `fetch`. */
  const Networking = {
    clearCookies(tell: (hadSome: boolean) => void) {
      cookies.clear();
      setTimeout(() => tell(true));
    },
    abortRequest() {},
    /** An iPhone takes it in one piece, and numbers it itself. */
    sendRequest(first: string | IosRequest, ...rest: unknown[]) {
      if (typeof first !== 'string') {
        const [tell] = rest as [(id: number) => void];
        tell(++requests);
        return send(requests, first.url, { ...first, body: first.data?.string });
      }
      const [url, id, headers, data] = rest as [string, number, [string, string][], { string?: string }?];
      return send(id, url, { method: first, headers, body: data?.string });
    },
  };

  const sockets = new Map<number, WebSocket>();
  const WebSocketModule = {
    connect(url: string, protocols: string[] | null, { headers }: { headers?: object }, id: number) {
      const socket = new WebSocket(toService(url), protocols ?? [], { headers: { ...headers, cookie: getCookie() } });
      sockets.set(id, socket);
      socket.addEventListener('open', () => emit('websocketOpen', { id, protocol: socket.protocol }));
      socket.addEventListener('message', ({ data }) => emit('websocketMessage', { id, type: 'text', data }));
      socket.addEventListener('close', ({ code, reason }) => emit('websocketClosed', { id, code, reason }));
      socket.addEventListener('error', () => emit('websocketFailed', { id, message: 'The connection failed' }));
    },
    send: (text: string, id: number) => sockets.get(id)?.send(text),
    close: (code: number, reason: string, id: number) => sockets.get(id)?.close(code, reason),
  };

  const end = () => sockets.forEach((socket) => socket.close());
  return { ExpoFetchModule: { NativeRequest, NativeResponse }, Networking, WebSocketModule, end };
}
