import { fireEvent, render, screen } from '@testing-library/react';
import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { type TestAnswer, startTestServer } from '@/core/api/testServer';
import { changeSession } from '@/core/util/session';
import { Retry } from './Retry';

const declare = (path: string) =>
  createUseEndpoint({ endpoint: { route: { name: path, method: 'GET', path: `/${path}`, payload: {}, response: z.string() } } });
const [usePrice, useNews] = [declare('price'), declare('news')];

function Page() {
  const price = usePrice({});
  const news = useNews({});
  return (
    <>
      {price.data ?? (price.error && <Retry onRetry={price.refresh} />)}
      {news.data ?? (news.error && 'No news')}
    </>
  );
}

test('one press fetches all that a page misses, also what has no button of its own', async () => {
  const server = await startTestServer();
  changeSession({ customerId: 1, accountId: 11 });
  const failed = new Set<string>();
  server.answer = ({ url }): TestAnswer => {
    if (failed.has(url)) return [200, JSON.stringify(`${url} is here`)];
    failed.add(url);
    return [503];
  };
  render(<Page />);
  await screen.findByText('No news');
  fireEvent.click(await screen.findByTestId('retry-button'));
  expect(await screen.findByText(/\/price is here.*\/news is here/)).toBeTruthy();
  expect(server.requests.map(({ url }) => url).toSorted()).toEqual(['/news', '/news', '/price', '/price']);
  server.stop();
});
