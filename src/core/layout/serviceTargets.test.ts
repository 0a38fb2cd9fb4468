/*
 * Checks what openServiceTarget answers for names and payloads that come from the service. Three
 * targets are registered once for all tests: one that opens, one that returns a failed result and
 * one that rejects.
 */
import { z } from 'zod';
import { setErrorReporter } from '@/core/util/reportError';
import { err } from '@/core/util/result';
import { openServiceTarget, registerServiceTarget } from './serviceTargets';

const opened = jest.fn();
const report = jest.fn();
registerServiceTarget({ name: 'pie', params: z.object({ pieId: z.number() }), open: opened });
registerServiceTarget({ name: 'card', params: z.object({}), open: async () => err('declined') });
registerServiceTarget({ name: 'broken', params: z.object({}), open: () => Promise.reject(new Error('offline')) });
setErrorReporter(report);
// Clears only the recorded calls; the registrations and the reporter set above stay in place.
beforeEach(() => jest.clearAllMocks());

const context = { sourceUI: 'push-notification' };

test('what the service names opens, with the parameters that are allowed', async () => {
  // The schema drops the key it doesn't know, so `open` gets { pieId: 7 } without `injected`.
  const result = await openServiceTarget({ screen: 'pie', payload: { pieId: 7, injected: true } }, context);
  expect([result.ok, opened.mock.calls]).toEqual([true, [[{ pieId: 7 }, context]]]);
});

test.each([
  [{ screen: 'pie', payload: { pieId: '7' } }, 'invalid', 1],
  [{ screen: 'pie' }, 'invalid', 1],
  [{ screen: 'constructor' }, 'unknown', 1],
  [{ screen: 'card', payload: null }, 'refused', 0],
  [{ screen: 'broken' }, 'failed', 1],
])('what nobody can open harms nothing, and is reported: %j', async (target, error, reports) => {
  expect(await openServiceTarget(target, context)).toEqual({ ok: false, error });
  // A string '7' fails the number check before `open` is reached. A refusal counts 0 reports,
  // since whoever refused has said why.
  expect([opened.mock.calls.length, report.mock.calls.length]).toEqual([0, reports]);
});
