import { getStepTextKeys } from './StepComponent';
import { getTransferSteps } from './transferSteps';

const count = { assetsCount: 18, transferredAssetsCount: 12 };
/** "✓ done, → here, ! needs attention, × stopped" */
const marks = { verified: '✓', pending: '→', warning: '!', cancelled: '×', empty: ' ' };

test.each([
  ['IN', 'PENDING', {}, '→PENDING  IN_COMMUNICATION  IN_PROGRESS  COMPLETED'],
  ['IN', 'PENDING_CONSENT', {}, '!PENDING_CONSENT  PENDING  IN_COMMUNICATION  IN_PROGRESS  COMPLETED'],
  ['IN', 'IN_QUEUE', {}, '✓PENDING →IN_QUEUE  IN_COMMUNICATION  IN_PROGRESS  COMPLETED'],
  ['IN', 'IN_COMMUNICATION', { delayed: true }, '✓PENDING !IN_COMMUNICATION  IN_PROGRESS  COMPLETED'],
  ['IN', 'IN_PROGRESS', {}, '✓PENDING ✓IN_COMMUNICATION →IN_PROGRESS  COMPLETED'],
  ['IN', 'COMPLETED', { delayed: true }, '✓PENDING ✓IN_COMMUNICATION ✓IN_PROGRESS ✓COMPLETED'],
  ['OUT', 'PENDING_CONSENT', {}, '!PENDING_CONSENT  IN_COMMUNICATION  IN_PROGRESS  COMPLETED'],
  ['OUT', 'PENDING', {}, '✓PENDING_CONSENT →PENDING  IN_COMMUNICATION  IN_PROGRESS  COMPLETED'],
  ['OUT', 'IN_PROGRESS', {}, '✓PENDING_CONSENT ✓IN_COMMUNICATION →IN_PROGRESS  COMPLETED'],
  ['IN', 'REJECTED', { delayed: true }, '×REJECTED'],
  ['OUT', 'CANCELLED', {}, '×CANCELLED'],
  ['IN', 'UNKNOWN', {}, '→UNKNOWN'],
] as const)('the steps of one that goes %s and is %s %j', (direction, status, details, expected) => {
  const steps = getTransferSteps({ direction, status, ...count }, details);
  expect(steps.map((step) => marks[step.accessoryStatus] + step.status).join(' ')).toBe(expected);
  expect(steps.filter(({ isCurrent }) => isCurrent).map((step) => step.status)).toEqual([status]);
});

test.each([
  ['IN', 'IN_QUEUE', { queue: { position: 3, estimatedDays: 1 } }, 'IN_QUEUE', 'IN_QUEUE.day'],
  ['IN', 'IN_QUEUE', { queue: { position: 3, estimatedDays: 4 } }, 'IN_QUEUE', 'IN_QUEUE.days'],
  ['IN', 'IN_QUEUE', { delayed: true, queue: { position: 3, estimatedDays: 4 } }, 'IN_QUEUE', 'DELAYED'],
  ['IN', 'IN_QUEUE', { delayed: true }, 'IN_QUEUE', 'DELAYED'],
  ['IN', 'IN_PROGRESS', {}, 'IN_PROGRESS', 'IN_PROGRESS'],
  ['OUT', 'IN_PROGRESS', {}, 'IN_PROGRESS.outgoing', 'IN_PROGRESS.outgoing'],
] as const)('the words for one that goes %s and is %s %j', (direction, status, details, title, description) => {
  const step = getTransferSteps({ direction, status, ...count }, details).find(({ isCurrent }) => isCurrent)!;
  expect(getStepTextKeys(step, direction)).toEqual({
    title: `portfolio-transfer.overview.step.${title}.title`,
    description: `portfolio-transfer.overview.step.${description}.description`,
  });
  expect(step.descriptionTranslateParams).toBeTruthy();
});

test('how long a queue is isn’t told before it is known', () => {
  const steps = getTransferSteps({ direction: 'IN', status: 'IN_QUEUE', ...count });
  expect(steps.find(({ isCurrent }) => isCurrent)).toMatchObject({ descriptionTranslateParams: undefined });
});
