/*
 * Pins down in tables what the customer sees for a transfer in a given direction and status. The
 * first table covers which steps getTransferSteps lists and their marks, the second the
 * translation keys that getStepTextKeys picks, and the third the translated state and description
 * together. The third compares with English texts, so a change of wording there has to be made
 * here too.
 */
import { renderHook } from '@testing-library/react';
import { translate } from '@/core/l10n/translate';
import type { PortfolioTransfer } from '../transferRecords';
import { getStepTextKeys } from './StepComponent';
import { getTransferSteps } from './transferSteps';
import { useTransferState } from './useTransferState';

/**
 * 12 of 18 makes a transfer that is over count as moved in part, unless a row says otherwise. That
 * is why plain COMPLETED expects a warning, and the row with 18 moved expects a tick.
 */
const count = { assetsCount: 18, transferredAssetsCount: 12 };
/** "✓ done, → here, ! needs attention, × stopped" */
const marks = { verified: '✓', pending: '→', warning: '!', cancelled: '×', empty: ' ' };

// A step to come has a space for its mark, and steps are joined by another, hence the double
// spaces. For an incoming IN_QUEUE, PENDING stands before it and is ticked, IN_QUEUE is added
// because the transfer is there, and PENDING_CONSENT is left out as incoming ones don't usually
// pass it. Stopped and unknown transfers give a single step.
test.each([
  ['IN', 'PENDING', {}, '→PENDING  IN_COMMUNICATION  IN_PROGRESS  COMPLETED'],
  ['IN', 'PENDING_CONSENT', {}, '!PENDING_CONSENT  PENDING  IN_COMMUNICATION  IN_PROGRESS  COMPLETED'],
  ['IN', 'IN_QUEUE', {}, '✓PENDING →IN_QUEUE  IN_COMMUNICATION  IN_PROGRESS  COMPLETED'],
  ['IN', 'IN_COMMUNICATION', { delayed: true }, '✓PENDING !IN_COMMUNICATION  IN_PROGRESS  COMPLETED'],
  ['IN', 'IN_PROGRESS', {}, '✓PENDING ✓IN_COMMUNICATION →IN_PROGRESS  COMPLETED'],
  ['IN', 'COMPLETED', { delayed: true, transferredAssetsCount: 18 }, '✓PENDING ✓IN_COMMUNICATION ✓IN_PROGRESS ✓COMPLETED'],
  ['IN', 'COMPLETED', {}, '✓PENDING ✓IN_COMMUNICATION ✓IN_PROGRESS !COMPLETED'],
  ['OUT', 'PENDING_CONSENT', {}, '!PENDING_CONSENT  IN_COMMUNICATION  IN_PROGRESS  COMPLETED'],
  ['OUT', 'PENDING', {}, '✓PENDING_CONSENT →PENDING  IN_COMMUNICATION  IN_PROGRESS  COMPLETED'],
  ['OUT', 'IN_PROGRESS', {}, '✓PENDING_CONSENT ✓IN_COMMUNICATION →IN_PROGRESS  COMPLETED'],
  ['IN', 'REJECTED', { delayed: true }, '×REJECTED'],
  ['OUT', 'CANCELLED', {}, '×CANCELLED'],
  ['IN', 'UNKNOWN', {}, '→UNKNOWN'],
] as const)('the steps of one that goes %s and is %s %j', (direction, status, details, expected) => {
  // The row's details go in twice: the moved count is read from the transfer, and delayed from the
  // second argument.
  const steps = getTransferSteps({ direction, status, ...count, ...details }, details);
  expect(steps.map((step) => marks[step.accessoryStatus] + step.status).join(' ')).toBe(expected);
  // Exactly one step is current, also where the transfer was stopped and the list has no other.
  expect(steps.filter(({ isCurrent }) => isCurrent).map((step) => step.status)).toEqual([status]);
});

// Two rules meet here: a delay replaces the description but not the title, even with a queue of
// one or more days known, and outgoing wording changes both texts of IN_PROGRESS.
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
  // An empty object passes, and is what IN_PROGRESS gets: its text needs no values, but undefined
  // would make StepComponent leave the description out.
  expect(step.descriptionTranslateParams).toBeTruthy();
});

// The count matters once a transfer is over. For incoming ones, 0 moved and an undefined count
// lead to different states when rejected; for outgoing ones, 0 is taken as not counted, so
// COMPLETED with 0 of 18 still says that everything has left. UNKNOWN isn't an end, so its 12
// changes nothing.
test.each([
  ['IN', 'REJECTED', 12, 'Ended, 12 of 18 are here', /^The rest stays with your broker/],
  ['IN', 'REJECTED', 0, 'Rejected, nothing was moved', /try again/],
  ['IN', 'REJECTED', undefined, 'Rejected', /try again/],
  ['IN', 'CANCELLED', 12, 'Ended, 12 of 18 are here', /^The rest stays with your broker/],
  ['IN', 'CANCELLED', 0, 'Cancelled', /Nothing moves/],
  ['IN', 'COMPLETED', 16, 'Ended, 16 of 18 are here', /^The rest stays with your broker/],
  ['IN', 'COMPLETED', 18, 'All here', /Everything has arrived/],
  ['IN', 'IN_PROGRESS', 0, '0 of 18 are here', /usually follows/],
  ['IN', 'IN_PROGRESS', undefined, 'Arriving now', /usually follows/],
  // Of what leaves, the service may count nothing.
  ['OUT', 'REJECTED', 12, 'Ended, 12 of 18 have left', /^The rest stays here/],
  ['OUT', 'REJECTED', 0, 'Rejected', /try again/],
  ['OUT', 'COMPLETED', 16, 'Ended, 16 of 18 have left', /^The rest stays here/],
  ['OUT', 'COMPLETED', 0, 'Everything has left', /Everything has arrived/],
  ['IN', 'UNKNOWN', 12, 'We can’t say how far it is', /Our support can/],
] as const)(
  'of one that goes %s and is %s, with %s of 18, it says “%s”',
  (direction, status, transferredAssetsCount, state, description) => {
    // The cast lets the row give just the fields that the steps and the state are worked out from.
    const transfer = { direction, status, assetsCount: 18, transferredAssetsCount } as PortfolioTransfer;
    expect(renderHook(() => useTransferState(transfer)).result.current).toBe(state);
    const step = getTransferSteps(transfer).find(({ isCurrent }) => isCurrent)!;
    // The same parameters as on screen go into the text, so the description is checked as a
    // sentence and not as a key.
    expect(translate([getStepTextKeys(step, direction).description], step.descriptionTranslateParams)).toMatch(description);
  },
);

// With neither a queue nor a delay there is no number of days to fill in, and undefined parameters
// keep StepComponent from showing a sentence with gaps. A delayed one differs: its text is shown
// without a queue.
test('how long a queue is isn’t told before it is known', () => {
  const steps = getTransferSteps({ direction: 'IN', status: 'IN_QUEUE', ...count });
  expect(steps.find(({ isCurrent }) => isCurrent)).toMatchObject({ descriptionTranslateParams: undefined });
});
