import { fireEvent, screen } from '@testing-library/react';
import { setIsCustomerFree } from '@/core/layout/layers';
import type { RecurringInterval } from '@/core/schemas/recurringPayments';
import { changeSession } from '@/core/util/session';
import { getAccountId } from '@/store/customer/customer';
import { runReturnSteps } from '@/store/session/sessionSteps';
import { press, pressButton, renderInApp, setUpSession } from '@/store/testing';
import { checkForUnfilledKoraDepositDeclaration } from './declaration/declareDeposit';
import { KoraDepositDeclarationSourceDetails } from './declaration/depositDeclarationFields';
import { startKoraDepositDeclarationFlow } from './depositDeclaration';
import { useGetDepositDeclarationState } from './depositDeclarationEndpoints';
import { payIn } from './payIn';
import { payments } from './registerPayments';
import { pressWithoutIntent } from './runPayment';

const session = setUpSession({ features: [payments] });

const choose = async (origin: string) => {
  await press('declaration-origin');
  await press(`origin-${origin}`);
};
const type = (testId: string, value: string) => fireEvent.change(screen.getByTestId(testId), { target: { value } });

test('nobody else is asked after a log-in', async () => expect(await checkForUnfilledKoraDepositDeclaration()).toBeUndefined());

test('a deposit takes its declaration along, with what belongs to the source chosen last', async () => {
  renderInApp(<></>);
  const declared = startKoraDepositDeclarationFlow({ mode: 'deposit', depositAmount: 2500, currency: 'USD' });
  expect((await screen.findByTestId('declaration-title')).textContent).toMatch(/^(US)?\$2,500 takes you above £2,000 in 30 days/);
  await choose('GIFT');
  type('declaration-giver', 'An aunt');
  await choose('EMPLOYMENT_INCOME');
  type('declaration-employer', 'Lantern & Sons');
  await press('declaration-confirm');
  expect(screen.getByTestId('declaration-title')).toBeTruthy();
  type('declaration-position', 'Clerk');
  await press('declaration-confirm');
  const details = { employer: 'Lantern & Sons', position: 'Clerk' };
  expect(await declared).toEqual({ checked: true, origin: 'EMPLOYMENT_INCOME', details });
  expect(Object.values(KoraDepositDeclarationSourceDetails).every(({ length }) => length > 0)).toBe(true);
});

test('who can’t pay before they have declared does so at once, in the middle of paying', async () => {
  renderInApp(<></>);
  setIsCustomerFree(() => false);
  const declared = startKoraDepositDeclarationFlow({ mode: 'deposit', depositAmount: 2500, currency: 'GBP', isSentAhead: true });
  expect((await screen.findByTestId('declaration-title')).textContent).toMatch(/^£2,500 takes you above/);
  await choose('SAVINGS');
  type('declaration-savings', 'Ten years of work');
  // No money has left: without an answer they just declare it again.
  const path = '/rest/v2/deposit-declarations/fill';
  await session.service.control('answer', { path, status: 500 });
  await press('declaration-confirm');
  await screen.findByText(/went wrong/);
  await session.service.control('answer', { path });
  await pressButton('OK');
  await press('declaration-confirm');
  await screen.findByText(/Nothing has been paid yet/);
  await press('declaration-done');
  expect(await declared).toMatchObject({ checked: true });
  setIsCustomerFree(() => true);
});

test('who paid in too much is asked after the log-in, and the service knows the answer', async () => {
  renderInApp(<></>);
  await session.logIn('rolf@example.com');
  await choose('SAVINGS');
  type('declaration-savings', 'Ten years of work');
  await press('declaration-confirm');
  await screen.findByText(/Your money is in your account/);
  await press('declaration-done');
  expect(await useGetDepositDeclarationState.execute({}, { staleAfterMs: 0 })).toMatchObject({ data: { status: 'FILLED' } });

  // Another is due after a payment at the bank, for which they had left the app.
  const body = { accountId: getAccountId(), status: 'UNFILLED' };
  await session.service.control('answer', { path: '/rest/deposit-declarations/state', status: 200, body });
  await runReturnSteps();
  await screen.findByTestId('declaration-title');
  await session.service.control('answer', { path: '/rest/deposit-declarations/state' });
  await press('screen-header-close-button');
});

test('money from a bank and a recurring payment bring no declaration along, so that goes ahead; who has changed accounts since pays into neither', async () => {
  const asked = jest.spyOn(globalThis, 'fetch');
  const method = {
    id: 'harbour-row-6819',
    providerId: 3,
    type: 'INSTANT_BANKING',
    name: '6819',
    expired: false,
    providerLogoUrl: null,
  } as const;
  const declaration = { checked: true, origin: 'SAVINGS', details: { savings: 'Ten years of work' } } as const;
  const pay = (changes: object = {}, recurringInterval?: RecurringInterval) =>
    payIn(
      {
        depositMethod: { type: 'saved', method: { ...method, ...changes }, supportsRecurring: true },
        ...{ amount: 2500, currency: 'EUR', declaration, recurringInterval },
      },
      pressWithoutIntent(() => true),
    );
  // The account's figures are read by a POST, too.
  const getSent = () =>
    asked.mock.calls
      .filter(([url, request]) => request?.method === 'POST' && !String(url).includes('/accounts/summary'))
      .map(([url]) => new URL(String(url)).pathname.split('/').at(-1));
  await pay();
  expect(getSent()).toEqual(['fill', 'truelayer']);

  const paying = pay({ type: 'VISA' }, { paymentPeriodicity: 'DAY' });
  changeSession({ customerId: 1, accountId: 102 });
  expect(await paying).toEqual({ state: 'left' });
  expect(getSent()).toEqual(['fill', 'truelayer', 'fill']);
  asked.mockRestore();
});
