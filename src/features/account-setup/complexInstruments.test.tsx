import { fireEvent, screen, waitFor } from '@testing-library/react';
import { openServiceTarget } from '@/core/layout/serviceTargets';
import { useGlobalLoaderStore } from '@/core/ui/components/globalLoader';
import { Time } from '@/core/util/time';
import { switchAccount } from '@/store/session/switchAccount';
import { holdAnswer, renderInApp, setUpSession } from '@/store/testing';
import { determineCryptoETNNavigation } from './complex-instruments/cryptoEtnNavigation';
import { checkTestOutcome, complexInstrumentsAppropriatenessTest } from './complexInstrumentsAppropriatenessTest';
import { useGetCryptoETNConsentStatus } from './cryptoEtnEndpoints';
import { accountSetup } from './registerAccountSetup';

const session = setUpSession({ features: [accountSetup] });
beforeEach(() => void renderInApp(<></>));

const ask = (subclass: string) =>
  complexInstrumentsAppropriatenessTest.maybeStartAndWaitForOutcome({ instrumentTypes: [subclass], sourceUI: 'test' });

/** What has just appeared takes no presses. */
const pressable = () => new Promise((resolve) => setTimeout(resolve, 500));

async function press(name: string) {
  const button = (await screen.findAllByRole('button', { name })).at(-1)!;
  await waitFor(() => expect(button.getAttribute('aria-busy')).not.toBe('true'));
  await pressable();
  fireEvent.click(button);
}

async function answer(text: string, button = 'Next') {
  fireEvent.click(await screen.findByText(text));
  const buttons = screen.getAllByRole('button', { name: button });
  await pressable();
  fireEvent.click(buttons.at(-1)!);
}

test.each([
  [undefined, 1, true],
  [undefined, -1, false],
  [undefined, undefined, false],
  ['passed', undefined, true],
  ['failed', 1, true],
  ['failed', -1, false],
] as const)('a test that ended with %s lets somebody go on, %s days before its deadline: %s', (outcome, days, isAllowed) => {
  const deadline = days && new Date(Date.now() + days * Time.DAY).toISOString();
  expect(checkTestOutcome(outcome, deadline).ok).toBe(isAllowed);
});

test('each position on the way to crypto notes leads to what comes next', () => {
  const later = Date.now() + Time.DAY;
  const start = { restrictedInvestorConsentAccepted: false, testPassed: false, cryptoETNConsentAccepted: false };
  const declared = { ...start, restrictedInvestorConsentAccepted: true };
  const passed = { ...declared, testPassed: true };
  expect(
    [
      start,
      declared,
      { ...declared, cooldownUntil: new Date(later).toISOString() },
      { ...passed, reflectionUntil: later },
      { ...passed, reflectionUntil: Date.now() - 1 },
      { ...passed, cryptoETNConsentAccepted: true },
    ].map(determineCryptoETNNavigation),
  ).toEqual(['restricted-investor', 'test', 'cooldown', 'reflection', 'consent', 'done']);
});

test('who fails has to wait, also when they start anew, and who passes is asked no more', async () => {
  expect(await ask('SHARE')).toMatchObject({ ok: true });

  const first = ask('LEVERAGED_FUND');
  await press('Continue');
  await answer('It falls by about 10%');
  await answer('I may lose all of my money');
  const score = holdAnswer('/rest/v2/complex-instruments/submit');
  await answer('Nothing, if I wait long enough', 'Submit');
  await score.isHeld();
  // Who closed it now would never hear of it.
  expect(useGlobalLoaderStore.getState()['without-mask']).toBe(true);
  score.letThrough();
  await screen.findByText('Not yet');
  await press('Close');
  expect(await first).toMatchObject({ ok: false });

  const second = ask('LEVERAGED_FUND');
  await screen.findByText('You can soon try again');
  await press('Close');
  expect(await second).toMatchObject({ ok: false });

  await session.logIn('juno@example.com');
  const other = ask('LEVERAGED_FUND');
  await press('Continue');
  await answer('It falls by about 30%');
  await answer('I may lose all of my money');
  await answer('All of it', 'Submit');
  await press('Done');
  expect(await other).toMatchObject({ ok: true });
  expect(await ask('LEVERAGED_FUND')).toMatchObject({ ok: true });
});

test('who has to wait before another test on crypto notes reads so at once, also when a message led there', async () => {
  const cooldownUntil = new Date(Date.now() + Time.DAY).toISOString();
  const path = '/rest/v1/crypto-etn';
  await session.service.control('answer', { path, status: 200, body: { testType: 'CRYPTO_ETN', isPassed: false, cooldownUntil } });
  await openServiceTarget({ screen: 'cryptoEtnUnlock' }, { sourceUI: 'plug' });
  expect(await screen.findByText('You can soon try again')).toBeTruthy();
  await press('Close');
  await session.service.control('answer', { path });
});

test('nothing more of the way to crypto notes opens once its customer has left it', async () => {
  const left = ask('CRYPTO_FUND');
  await session.service.control('delay', { path: '/rest/v1/crypto-etn', ms: 2000 });
  await press('Continue');
  await press('Not now');
  expect(await left).toMatchObject({ ok: false });
  await new Promise((resolve) => setTimeout(resolve, 2500));
  expect(screen.queryByText('At most a tenth of what you own')).toBeNull();
  await session.service.control('delay', { path: '/rest/v1/crypto-etn', ms: 0 });
});

test('who passes the test on crypto notes hears so, also when its answer is lost', async () => {
  await session.logIn('juno@example.com');
  const asked = ask('CRYPTO_FUND');
  await press('Continue');
  fireEvent.click(await screen.findByText(/^In the last twelve months/));
  fireEvent.click(screen.getByText(/^In the next twelve months/));
  await press('I confirm');
  await press('Continue');
  await answer('It falls by about 30%');
  await answer('I may lose all of my money');
  const path = '/rest/v2/complex-instruments/submit';
  await session.service.control('lose-answer', { path, status: 500 });
  await answer('All of it', 'Submit');
  expect(await screen.findByText('Time to think it over')).toBeTruthy();
  await session.service.control('lose-answer', { path });
  await press('OK');
  expect(await asked).toMatchObject({ ok: false });
});

test('crypto notes are open after the last consent, and not before', async () => {
  await session.logIn('miro@example.com');
  const declined = ask('CRYPTO_FUND');
  await press('Decline');
  expect(await declined).toMatchObject({ ok: false });
  const confirmed = ask('CRYPTO_FUND');
  await press('Confirm');
  expect(await confirmed).toMatchObject({ ok: true });
  expect(useGetCryptoETNConsentStatus.getData({})).toEqual({ accepted: true });
  expect(await ask('CRYPTO_FUND')).toMatchObject({ ok: true });
});

test('with practice money there is nothing to unlock, and the way leads to the customer’s own', async () => {
  await session.logIn('ada@example.com');
  await switchAccount({ type: 'by-trading-type', subSystem: 'DEMO', tradingType: 'EQUITY', sourceUI: 'more' });
  await openServiceTarget({ screen: 'cryptoEtnUnlock' }, { sourceUI: 'plug' });
  expect(await screen.findByText('This is practice money')).toBeTruthy();
});
