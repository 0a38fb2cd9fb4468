import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import { countRounds, median } from './tools';

// Short ones, and many: few let through what else runs, and what is compiled only after some thousand requests.
const ROUNDS = countRounds(400);
const REQUESTS_A_ROUND = 25;

const response = z.object({
  items: z.array(z.object({ ticker: z.string(), price: z.number(), currency: z.string().optional() })),
});
const body = JSON.stringify({ items: Array.from({ length: 20 }, (_, price) => ({ ticker: `T${price}`, price, currency: 'GBP' })) });

/** What an endpoint adds to a request: one account's summary, against `fetch` with the same schema. */
export async function run(): Promise<{ name: string; value: number; aim: number }> {
  const server = createServer((_, answer) => answer.writeHead(200, { 'Content-Type': 'application/json' }).end(body));
  await new Promise<void>((resolve) => server.listen(0, resolve));
  const url = `http://localhost:${(server.address() as AddressInfo).port}`;

  const endpoint = createEndpoint({
    access: 'read',
    route: {
      name: 'getSummary',
      method: 'GET',
      path: '/accounts/:id/summary',
      payload: { path: { id: z.number() }, query: { currency: z.string() } },
      response,
    },
    options: { baseUrl: () => url },
  });
  const execute = async (id: number) => {
    const result = await endpoint.execute({ path: { id }, query: { currency: 'GBP' } });
    if (!result.ok) throw new Error(result.error.type);
  };
  const bare = async (id: number) => {
    const answer = await fetch(`${url}/accounts/${id}/summary?currency=GBP`, { credentials: 'include' });
    response.parse(await answer.json());
  };

  /** The processor time of this process alone: others share the machine. */
  const measure = async (request: (id: number) => Promise<void>) => {
    const start = process.cpuUsage();
    for (let id = 0; id < REQUESTS_A_ROUND; id++) await request(id);
    const { user, system } = process.cpuUsage(start);
    return user + system;
  };
  await measure(execute);
  await measure(bare);
  // The median of neighbouring rounds: other programs disturb both alike.
  const ratios: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    const isFirst = round % 2 === 0;
    const first = await measure(isFirst ? execute : bare);
    const second = await measure(isFirst ? bare : execute);
    ratios.push(isFirst ? first / second : second / first);
  }
  server.close();
  return {
    name: 'execute an endpoint, against a bare fetch with the same schema',
    value: median(ratios),
    aim: 1.3,
  };
}
