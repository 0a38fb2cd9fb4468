import { type Lock, type LockEvent, changeLock, getCover } from './lockStates';

const MINUTE = 60_000;
const letIn: LockEvent = { type: 'let-in', isInFront: true };
const leave: LockEvent = { type: 'leave' };
const back = (awayMs: number, isSuspended = false): LockEvent => ({ type: 'return', awayMs, gracePeriodMs: MINUTE, isSuspended });

test.each<[what: string, events: LockEvent[], cover: ReturnType<typeof getCover>]>([
  ['a start asks, also after a process that was killed', [], 'question'],
  ['who was let in', [letIn], 'none'],
  ['who leaves', [letIn, leave], 'blank'],
  ['59 seconds away', [letIn, leave, back(MINUTE - 1000)], 'none'],
  ['a minute away', [letIn, leave, back(MINUTE)], 'question'],
  ['a picker for an hour', [letIn, leave, back(60 * MINUTE, true)], 'none'],
  ['the absence after the picker', [letIn, leave, back(60 * MINUTE, true), leave, back(MINUTE)], 'question'],
  ['leaving the question and coming straight back', [letIn, leave, back(MINUTE), leave, back(10)], 'question'],
  ['a picker or a call over the question', [leave, back(10, true)], 'question'],
  ['an answer that comes while the app is away', [{ ...letIn, isInFront: false }], 'blank'],
  ['an answer from away, and a long absence', [{ ...letIn, isInFront: false }, leave, back(MINUTE)], 'question'],
  ['a log-out', [letIn, { type: 'log-out' }], 'question'],
  ['a log-out while away', [letIn, leave, { type: 'log-out' }, back(10)], 'question'],
])('%s', (_what, events, cover) => {
  const lock = events.reduce<Lock>(changeLock, 'shut');
  expect(getCover(lock, true)).toBe(cover);
  expect(getCover(lock, false)).toBe('none');
});
