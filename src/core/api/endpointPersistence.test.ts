import { z } from 'zod';
import { LocalStorageArea } from '@/core/storage/localStorageArea';
import { setErrorReporter } from '@/core/util/reportError';
import { EndpointPersistence, deletePersistedAnswers } from './endpointPersistence';

const reported = jest.fn();
setErrorReporter(reported);

test.each([
  ['accounts', {}, '["accounts"]'],
  [() => 12, { query: { page: 1 } }, '[12,{"query":{"page":1}}]'],
  [() => undefined, {}, '[null]'],
])('the key %p of %j tells whose answer it is, and to what', (key, payload, expected) => {
  expect(new EndpointPersistence('GET /a', { key }).getPersistenceKey(payload)).toBe(expected);
});

test.each<[string, z.ZodType, unknown, unknown]>([
  ['what its schema reads back', z.object({ at: z.coerce.date() }), { at: new Date(5) }, { at: new Date(5) }],
  ['an empty answer', z.object({}).optional(), null, null],
  ['not what another version made', z.object({ name: z.string(), tags: z.array(z.string()).default([]) }), { name: 'a' }, undefined],
  ['not what its schema would change again', z.number().transform((pence) => pence / 100), 5, undefined],
])('gives %s', (name, schema, data, expected) => {
  const persistence = new EndpointPersistence(`GET /${name}`, { key: 'all' }, schema);
  void persistence.persistData({}, data);
  expect(persistence.getData({})).toEqual(expected);
  expect(reported).toHaveBeenCalledTimes(expected === undefined ? 1 : 0);
  reported.mockClear();
});

test('a damaged answer is gone, and costs nothing else', () => {
  const persistence = new EndpointPersistence('GET /damaged', { key: 'all' });
  const area = new LocalStorageArea('endpointAnswers', 'cache-dir');
  void persistence.persistData({}, 'kept');
  void area.set('GET /damaged ["all",{"query":{"page":2}}]', '{"cash":12');
  void area.set('GET /damaged ["all",{"query":', '5');
  expect([persistence.getData({ query: { page: 2 } }), persistence.getData({})]).toEqual([undefined, 'kept']);
  expect(reported.mock.calls.join()).not.toContain('cash');
  persistence.resetData(({ query }) => query !== undefined);
  expect(area.keys().filter((key) => key.startsWith('GET /damaged'))).toEqual(['GET /damaged ["all"]']);
});

test.each(['cache-dir', 'secure'] as const)(
  'in "%s" it keeps nothing without a key, and drops by payload whoever it was kept for',
  (location) => {
    let customerId: number | undefined = 1;
    const persistence = new EndpointPersistence('GET /flags', { key: () => customerId, location });
    const keep = () => void [{}, { query: { page: 2 } }].forEach((payload) => void persistence.persistData(payload, 'kept'));
    const read = () => [{}, { query: { page: 2 } }].map((payload) => persistence.getData(payload));
    keep();
    customerId = 2;
    keep();
    persistence.resetData((payload) => 'query' in payload);
    expect(read()).toEqual(['kept', undefined]);
    customerId = 1;
    expect(read()).toEqual(['kept', undefined]);
    customerId = undefined;
    keep();
    expect(read()).toEqual([undefined, undefined]);
    customerId = 2;
    void deletePersistedAnswers();
    expect(read()).toEqual([undefined, undefined]);
  },
);
