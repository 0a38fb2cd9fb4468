import { err, ok } from '@/core/util/result';
import { changeSession } from '@/core/util/session';
import { type CardCheckout, connectCardCheckout } from '@/platform/cardCheckout';
import { type SheetSteps, pressWithoutIntent, runPayment } from './runPayment';

const pay = (more: Partial<SheetSteps> = {}) =>
  runPayment(
    { ...steps, ...more },
    pressWithoutIntent(() => true),
  );
const kit = { checkout: jest.fn(), resolve3DSChallenge: jest.fn(), close: jest.fn() };
const steps = {
  kind: 'test',
  payAtOnce: jest.fn(),
  prepare: jest.fn(),
  submit: jest.fn(),
  submitDetails: jest.fn(),
} satisfies SheetSteps;

const handle = jest.fn();
const refusal = err({ type: 'unknown', statusCode: 400, info: {}, handle });
const silence = err({ type: 'unknown', statusCode: null, info: { code: 'timedOut' }, handle });
const offline = err({ type: 'unknown', statusCode: null, info: { code: 'offline' }, handle });
const paid = { resultCode: 'Authorised' };
const action = { id: 'request', action: { type: 'threeDS2' }, resultCode: 'ChallengeShopper' };
const waits = { ...action, resultCode: 'Pending', action: { type: 'await' } };
const submitted = { result: 'did-submit', paymentMethod: { card: 'x' } };
const answered = { result: 'did-provide-additional-details', details: { cres: 'x' }, paymentData: 'y' };

beforeEach(() => {
  jest.resetAllMocks();
  jest.spyOn(console, 'error').mockImplementation(() => {});
  connectCardCheckout(kit as CardCheckout);
  kit.close.mockRejectedValue(new Error('has gone'));
  steps.payAtOnce.mockResolvedValue(ok(action));
  steps.prepare.mockResolvedValue(ok({ clientKey: 'key', amount: 5 }));
  kit.checkout.mockResolvedValue(submitted);
  steps.submit.mockResolvedValue(ok(action));
  kit.resolve3DSChallenge.mockResolvedValue(answered);
  steps.submitDetails.mockResolvedValue(ok(paid));
});

type Way = [name: string, change: () => unknown, state: string, expected?: { isTold?: boolean; isSheetShown?: boolean }];
const before = { isSheetShown: false };

test.each<Way>([
  ['paid at once', () => steps.payAtOnce.mockResolvedValue(ok(paid)), 'paid', before],
  ['who only has to wait', () => steps.payAtOnce.mockResolvedValue(ok(waits)), 'pending', before],
  ['refused at once', () => steps.payAtOnce.mockResolvedValue(ok({ resultCode: 'Refused' })), 'refused', before],
  ['a first attempt that can’t be', () => steps.payAtOnce.mockResolvedValue(refusal), 'failed', { ...before, isTold: true }],
  ['a first attempt without an answer', () => steps.payAtOnce.mockResolvedValue(silence), 'unknown', before],
  ['a sheet that can’t start', () => steps.prepare.mockResolvedValue(refusal), 'failed', { ...before, isTold: true }],
  ['the sheet closed', () => kit.checkout.mockResolvedValue(undefined), 'left'],
  ['a sheet that breaks off', () => kit.checkout.mockRejectedValue(new Error('broken')), 'failed'],
  ['paid by the sheet itself', () => kit.checkout.mockResolvedValue({ result: 'did-complete', response: paid }), 'paid'],
  ['the sheet’s own answer unreadable', () => kit.checkout.mockResolvedValue({ result: 'did-complete', response: 1 }), 'unknown'],
  ['submitted and refused', () => steps.submit.mockResolvedValue(refusal), 'failed', { isTold: true }],
  ['submitted without a network', () => steps.submit.mockResolvedValue(offline), 'failed', { isTold: true }],
  ['submitted without an answer', () => steps.submit.mockResolvedValue(silence), 'unknown'],
  ['the bank’s question left', () => kit.resolve3DSChallenge.mockResolvedValue(undefined), 'left'],
  ['the bank’s question broken off', () => kit.resolve3DSChallenge.mockRejectedValue(new Error('broken')), 'unknown'],
  ['the bank’s question answered', () => {}, 'paid'],
  ['the bank’s answer lost', () => steps.submitDetails.mockResolvedValue(silence), 'unknown'],
  ['a second question', () => steps.submitDetails.mockResolvedValue(ok(action)), 'unknown'],
])('%s', async (_, change, state, { isTold = false, isSheetShown = true } = {}) => {
  change();
  expect((await pay()).state).toBe(state);
  expect(handle).toHaveBeenCalledTimes(isTold ? 1 : 0);
  expect(kit.close).toHaveBeenCalledTimes(isSheetShown ? 1 : 0);
  for (const step of [steps.payAtOnce, steps.submit, steps.submitDetails]) expect(step.mock.calls.length).toBeLessThan(2);
});

test('whoever was at their bank’s own page may have paid there, though they left, or came back without a network', async () => {
  steps.submitDetails.mockResolvedValue(offline);
  expect([await pay(), await pay({ canPayElsewhere: true })]).toMatchObject([{ state: 'failed' }, { state: 'unknown' }]);
  kit.resolve3DSChallenge.mockResolvedValue(undefined);
  expect(await pay({ canPayElsewhere: true })).toMatchObject({ state: 'unknown', id: 'request' });
});

test.each(['payAtOnce', 'submit', 'submitDetails'] as const)('%s: a bank goes on though the service has failed', async (step) => {
  steps[step].mockResolvedValue(err({ type: 'unknown', statusCode: 500, info: {}, handle }));
  const send = jest.fn((execute: () => Promise<unknown>) => execute());
  await runPayment(steps, { isWanted: () => true, send } as never);
  expect(await send.mock.results.at(-1)?.value).toMatchObject({ error: { statusCode: null, handle } });
});

test('an account that was left takes no payment', async () => {
  kit.checkout.mockImplementation(async () => {
    changeSession({ customerId: 1, accountId: 2 });
    return submitted;
  });
  expect(await pay()).toEqual({ state: 'left' });
  expect(steps.submit).not.toHaveBeenCalled();
});

test('nobody is asked what concerns the customer before them', async () => {
  steps.submit.mockImplementation(async () => {
    changeSession({ customerId: 3, accountId: 4 });
    return ok(action);
  });
  expect(await pay()).toEqual({ state: 'left' });
  expect(kit.resolve3DSChallenge).not.toHaveBeenCalled();
});

test('who leaves before the card’s sheet is there pays nothing', async () => {
  let isHere = true;
  steps.prepare.mockImplementation(async () => {
    isHere = false;
    return ok({ clientKey: 'key', amount: 5 });
  });
  const press = pressWithoutIntent(() => isHere);
  expect(await runPayment({ ...steps, payAtOnce: undefined }, press)).toEqual({ state: 'left' });
  expect(kit.checkout).not.toHaveBeenCalled();
});

test('a report says where a payment broke off, and not with what it was paid', async () => {
  const report = jest.spyOn(console, 'error').mockImplementation(() => {});
  kit.checkout.mockRejectedValue(new Error('card 4111111111111111'));
  steps.submitDetails.mockResolvedValue(ok(action));
  await pay();
  kit.checkout.mockResolvedValue({ result: 'did-complete', response: { resultCode: 'secret-code' } });
  await pay();
  const reports = JSON.stringify(report.mock.calls);
  expect(reports).toContain('checkout');
  expect(reports).not.toMatch(/4111|secret-code/);
});
