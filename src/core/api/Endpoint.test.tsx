import { fireEvent, render } from '@testing-library/react';
import { useState } from 'react';
import { Endpoint } from './Endpoint';
import { createEndpoint } from './createEndpoint';
import { type EndpointDevOptions, setEndpointDevOptions } from './endpointDevOptions';
import type { EndpointDescription } from './endpointTypes';
import { startTestServer } from './testServer';

const config: EndpointDescription = { route: { name: 'getPies', method: 'GET', path: '/pies', payload: {} } };

test('inputs take whole numbers within their limits and keep the stored value otherwise', () => {
  const changes: unknown[] = [];
  function Options() {
    const [devOptions, setDevOptions] = useState<EndpointDevOptions>({ delayMs: 0, errorChance: 20 });
    const change = (name: string, next: EndpointDevOptions) => {
      changes.push([name, next.delayMs, next.errorChance]);
      setDevOptions(next);
    };
    return <Endpoint config={config} devOptions={devOptions} onDevOptionsChange={change} />;
  }
  const view = render(<Options />);
  const type = (label: string, value: string) => fireEvent.change(view.getByLabelText(label), { target: { value } });
  for (const text of ['250 ms', '-1', 'a', '250']) type('Delay', text);
  for (const text of ['101', '12.7', '']) type('Error chance', text);
  expect(changes).toEqual([
    ['getPies', 250, 20],
    ['getPies', 250, 12],
    ['getPies', 250, 0],
  ]);
  expect((view.getByLabelText('Delay') as HTMLInputElement).value).toBe('250');
});

test('requests follow the options of their route', async () => {
  const server = await startTestServer();
  setEndpointDevOptions('getPies', { delayMs: 50, errorChance: 100 });
  const startedAt = Date.now();
  const result = await createEndpoint({ access: 'read', ...config }).execute({});
  expect(Date.now() - startedAt).toBeGreaterThanOrEqual(49);
  expect(result).toMatchObject({ ok: false, error: { statusCode: 500 } });
  expect(server.requests).toEqual([]);
  server.stop();
});
