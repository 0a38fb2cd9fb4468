import { z } from 'zod';
import { setErrorReporter } from '@/core/util/reportError';
import { err } from '@/core/util/result';
import { openServiceTarget, registerServiceTarget } from './serviceTargets';

const opened = jest.fn();
registerServiceTarget({ name: 'pie', params: z.object({ pieId: z.number() }), open: opened });
registerServiceTarget({ name: 'card', params: z.object({}), open: async () => err('declined') });
registerServiceTarget({ name: 'broken', params: z.object({}), open: () => Promise.reject(new Error('offline')) });

test.each([
  [{ screen: 'pie', payload: { pieId: 7, injected: true } }, undefined, 0],
  [{ screen: 'pie', payload: { pieId: '7' } }, 'invalid', 1],
  [{ screen: 'pie' }, 'invalid', 1],
  [{ screen: 'constructor' }, 'unknown', 1],
  [{ screen: 'card', payload: null }, 'failed', 0],
  [{ screen: 'broken' }, 'failed', 1],
])('what the service names opens, or is reported and harms nothing: %j', async (target, error, reports) => {
  const report = jest.fn();
  setErrorReporter(report);
  const result = await openServiceTarget(target, { sourceUI: 'push-notification' });
  expect(result).toEqual(error ? { ok: false, error } : { ok: true, data: undefined });
  expect(report).toHaveBeenCalledTimes(reports);
  if (!error) expect(opened.mock.calls).toEqual([[{ pieId: 7 }, { sourceUI: 'push-notification' }]]);
});
