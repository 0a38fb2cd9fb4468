import { type IncomingMessage, createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { settings } from '@/core/util/buildSettings';

export type ReceivedRequest = {
  method?: string;
  /** Below the base URL, with the query. */
  url: string;
  subSystem?: string;
  headers: IncomingMessage['headers'];
  body: string;
};
/** A status and a body; null breaks the connection off, "never" leaves the request without an answer. */
export type TestAnswer = [status: number, body?: unknown, headers?: Record<string, string>] | null | 'never';

/** A service for one test file, which the client then talks to. It keeps what it received. */
export async function startTestServer() {
  const requests: ReceivedRequest[] = [];
  const server = createServer(async (incoming, response) => {
    const chunks: Buffer[] = [];
    for await (const chunk of incoming) chunks.push(chunk as Buffer);
    const [, subSystem, url = ''] = /^\/(live|demo)(.*)/.exec(incoming.url ?? '') ?? [];
    const request = { method: incoming.method, url, subSystem, headers: incoming.headers, body: Buffer.concat(chunks).toString('latin1') };
    requests.push(request);
    const answer = await service.answer(request);
    if (answer === 'never') return;
    if (!answer) return void incoming.socket.destroy();
    const [status, body, headers] = answer;
    response.writeHead(status, headers).end(body === undefined || typeof body === 'string' ? body : JSON.stringify(body));
  });
  await new Promise<void>((resolve) => server.listen(0, resolve));
  const service = {
    requests,
    url: `http://localhost:${(server.address() as AddressInfo).port}`,
    answer: (_request: ReceivedRequest): TestAnswer | Promise<TestAnswer> => [200, {}],
    stop: () => {
      server.close();
      server.closeAllConnections();
    },
  };
  settings.serviceUrls.public = `${service.url}/live`;
  return service;
}
