import { type IncomingMessage, type ServerResponse, createServer, request as send } from 'node:http';
import { type AddressInfo, type Socket, connect } from 'node:net';
import { setTimeout as delay } from 'node:timers/promises';
import { type Control, createControl } from '~/local-service/testing';

/** What becomes of a request on its way to the service and back. */
export type Fate = {
  /** Milliseconds until the service hears of it. */
  there?: number;
  /** Milliseconds that its answer takes. */
  back?: number;
  /**
   * "unheard": the connection breaks before the service hears of it, "unanswered": before its answer comes back, "cut": in the
   * middle of the answer, after its headers. "refused": something on the way answers 503. "failed": the service does it, and answers 500.
   * "silent": it does it, and nobody ever hears: no journey waits for that.
   */
  fault?: 'unheard' | 'unanswered' | 'cut' | 'refused' | 'failed' | 'silent';
};

export type Network = {
  port: number;
  /** Asked for every request but the browser's own preflights. */
  decide: (request: { method: string; path: string }) => Fate;
  /** The paths of requests that have no answer yet. */
  pending: readonly string[];
  /** Past all that goes wrong here. */
  control: Control;
  /** Breaks the socket connections. */
  breakSockets: () => void;
  close: () => void;
};

/** Stands between the page and the service, and lets happen what happens on the way. */
export async function startNetwork(getServicePort: () => string): Promise<Network> {
  const pending: string[] = [];
  const sockets = new Set<Socket>();

  const server = createServer(async (incoming, outgoing) => {
    const { method = 'GET', url = '/' } = incoming;
    const { there = 0, back = 0, fault } = method === 'OPTIONS' ? {} : network.decide({ method, path: url });
    const drop = () => incoming.socket.destroy();
    if (fault !== 'silent') {
      pending.push(url);
      outgoing.on('close', () => pending.splice(pending.indexOf(url), 1));
    }
    await delay(there);
    if (fault === 'unheard') return drop();
    if (fault === 'refused') return refuse(incoming, outgoing, 503);
    const passed = send({ port: getServicePort(), agent: false, method, path: url, headers: incoming.headers }, async (answer) => {
      const chunks: Buffer[] = [];
      for await (const chunk of answer) chunks.push(chunk as Buffer);
      const body = Buffer.concat(chunks);
      await delay(back);
      if (fault === 'silent') return;
      if (fault === 'unanswered') return drop();
      if (fault === 'failed') return refuse(incoming, outgoing, 500);
      const { 'transfer-encoding': _, ...headers } = answer.headers;
      outgoing.writeHead(answer.statusCode ?? 502, { ...headers, 'content-length': body.length });
      if (fault !== 'cut') return void outgoing.end(body);
      outgoing.write(body.subarray(0, body.length / 2));
      outgoing.flushHeaders();
      await delay(100);
      drop();
    });
    passed.on('error', drop);
    incoming.pipe(passed);
  });

  // A busy machine sends on connections that were just being closed for their idleness. So none is, here or on the way to the service.
  server.keepAliveTimeout = 0;
  server.on('upgrade', (incoming: IncomingMessage, socket: Socket, head: Buffer) => {
    const service = connect(Number(getServicePort()), 'localhost', () => {
      const headers = Object.entries(incoming.headers).map(([name, value]) => `${name}: ${value}\r\n`);
      service.write(`GET ${incoming.url} HTTP/1.1\r\n${headers.join('')}\r\n`);
      service.write(head);
      service.pipe(socket).pipe(service);
    });
    sockets.add(socket);
    for (const end of [socket, service]) {
      end.on('error', () => {});
      end.on('close', () => {
        sockets.delete(socket);
        socket.destroy();
        service.destroy();
      });
    }
  });

  await new Promise<void>((resolve) => server.listen(0, resolve));
  const network: Network = {
    port: (server.address() as AddressInfo).port,
    decide: () => ({}),
    pending,
    control: createControl(() => `http://localhost:${getServicePort()}`),
    breakSockets: () => sockets.forEach((socket) => socket.destroy()),
    close() {
      network.breakSockets();
      server.closeAllConnections();
      server.close();
    },
  };
  return network;
}

function refuse({ headers }: IncomingMessage, outgoing: ServerResponse, status: number): void {
  const allowed = { 'access-control-allow-origin': headers.origin ?? '*', 'access-control-allow-credentials': 'true' };
  outgoing.writeHead(status, allowed).end();
}
