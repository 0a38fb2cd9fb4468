import { fireEvent, screen, waitFor } from '@testing-library/react';
import { delay } from '@/core/util/time';
import { ensureAccountHasUnrestrictedTrading } from '@/features/account-setup/ensureAccountHasUnrestrictedTrading';
import {
  type UpdateFinancialDetailsBody,
  useGetFinancialDetailsQuestionsEndpoint,
  useUpdateFinancialDetailsMutation,
} from '@/features/customer-details/financialDetails';
import {
  originAndDestinationOfFundsCountriesScreen,
  questionnaireAnswerSelectionScreen,
} from '@/features/customer-details/financialDetailsScreens';
import { customerDetails } from '@/features/customer-details/registerCustomerDetails';
import { updateFinancialDetails } from '@/features/customer-details/updateFinancialDetails';
import { pressAnyway, pressButton, renderInApp, setUpSession } from '@/store/testing';
import { startFinancialDetailsUpdate } from './updateFinancialAnswer';

const session = setUpSession({ features: [customerDetails] });

let sent: string[][];
beforeAll(() => {
  useUpdateFinancialDetailsMutation.onWillExecute(({ body }: { body: UpdateFinancialDetailsBody }) => {
    sent.push(body.answers.map(({ questionKey }) => questionKey));
  });
});
beforeEach(() => {
  sent = [];
  renderInApp(<></>);
});

const choose = async (name: string) => fireEvent.click((await screen.findAllByRole('radio', { name })).at(-1)!);
const hasClosed = (question: string) => waitFor(() => expect(screen.queryByText(question)).toBeNull());
const bank = 'Where is the bank that you’ll pay from?';

test('what an answer leads to is asked and sent with it, and no longer once that answer is taken back', async () => {
  void startFinancialDetailsUpdate('deposits-flow', 1100);
  // A second press on a row while the first one's screen is on its way.
  void startFinancialDetailsUpdate('income', 100);
  await choose('In another country');
  await pressButton('Next');
  await choose('France');
  const path = '/rest/customers/v1/financial-details/inconsistencies/validate';
  await session.service.control('answer', { path, status: 409, body: { code: 'Refused' } });
  await pressButton('Update');
  await pressButton('OK');
  await session.service.control('answer', { path });
  fireEvent.click(screen.getAllByRole('button', { name: 'Back' }).at(-1)!);
  await hasClosed('Which country will the money come from?');
  await choose('In the country that I live in');
  await pressButton('Next');
  await hasClosed(bank);
  expect(sent).toEqual([['deposits-flow']]);

  void startFinancialDetailsUpdate('deposits-flow', 1100);
  await choose('In another country');
  await pressButton('Next');
  await choose('France');
  await pressButton('Update');
  await hasClosed(bank);
  expect(sent.slice(1)).toEqual([['deposits-flow', 'deposits-flow-country']]);
});

test('whoever has left isn’t asked the question that was on its way', async () => {
  const path = '/rest/customers/v1/financial-details/question-configurations';
  void startFinancialDetailsUpdate('deposits-flow', 1100);
  await choose('In another country');
  await session.service.control('delay', { path, ms: 500 });
  await pressButton('Next');
  questionnaireAnswerSelectionScreen.closeAllModals();
  await hasClosed(bank);
  await delay(1500);
  await session.service.control('delay', { path, ms: 0 });
  expect(screen.queryByText('Which country will the money come from?')).toBeNull();
});

test('whoever goes back before it is known that nothing more is asked has sent nothing', async () => {
  const path = '/rest/customers/v1/financial-details/question-configurations';
  const answers = [{ id: 1, key: 'none', order: 0 }];
  const keys = ['losing-money-impact', 'risk-tolerance-invest'];
  const qAndAQuestions = keys.map((key, orderId) => ({ key, orderId, currentAnswerId: 1, answers }));
  await session.service.control('answer', { path, status: 200, body: { isConditionalQuestion: true, rangeQuestions: [], qAndAQuestions } });
  void startFinancialDetailsUpdate('losing-money-impact', 1);
  await pressButton('Next');
  await screen.findByText('How much risk can you take?');
  await session.service.control('answer', { path });
  await session.service.control('delay', { path, ms: 500 });
  await pressButton('Next');
  fireEvent.click(screen.getAllByRole('button', { name: 'Back' }).at(-1)!);
  await delay(1500);
  await session.service.control('delay', { path, ms: 0 });
  expect(sent).toEqual([]);
  expect(screen.getByText('What if you lost what you invest?')).toBeTruthy();
  questionnaireAnswerSelectionScreen.closeAllModals();
  await hasClosed('What if you lost what you invest?');
});

test('a reason that only the service knows is acknowledged by the name that it has there', async () => {
  const path = '/rest/customers/v1/financial-details';
  const context = { type: 'ConsentRequiredException', closeOnlyReason: 'DEBTS' };
  const acknowledged: unknown[] = [];
  const stop = useUpdateFinancialDetailsMutation.onWillExecute(({ body }) => void acknowledged.push(body.acknowledgedCloseOnlyReasons));
  await session.service.control('answer', { path, status: 400, body: { code: 'BusinessException', context } });
  void updateFinancialDetails({ answers: [{ questionKey: 'income', answerId: 100 }] });
  await pressButton('I understand');
  await waitFor(() => expect(acknowledged).toEqual([undefined, ['DEBTS']]));
  await pressButton('Go back');
  await session.service.control('answer', { path });
  stop();
});

test('an answer stays as it was sent', async () => {
  const path = '/rest/customers/v1/financial-details';
  await session.service.control('delay', { path, ms: 1500 });
  void startFinancialDetailsUpdate('losing-money-impact', 1500);
  await choose('I’d have to save on some things');
  await pressButton('Update');
  const other = screen.getByRole('radio', { name: 'I’d live as before' });
  await pressAnyway(other);
  expect(other.getAttribute('aria-checked')).toBe('false');
  await session.service.control('delay', { path, ms: 0 });
  await hasClosed('What if you lost what you invest?');
});

test('an answer that doesn’t go with the others is sent only if the customer stands by it', async () => {
  void startFinancialDetailsUpdate('losing-money-impact', 1500);
  await choose('I couldn’t pay my bills');
  await pressButton('Update');
  await pressButton('Go back');
  expect(sent).toEqual([]);
  await choose('I’d live as before');
  await pressButton('Update');
  await hasClosed('What if you lost what you invest?');
  expect(sent).toEqual([['losing-money-impact']]);
});

const group = ['losing-money-impact', 'risk-tolerance-invest'].map((key, orderId) => {
  const keys = orderId === 0 ? ['none', 'severe'] : ['low', 'high'];
  return { key, orderId, currentAnswerId: 0, answers: keys.map((answer, id) => ({ id, key: answer, order: id })) };
});
test.each([
  ['one that leads to a country', undefined, ['In another country', 'France']],
  [
    'a group',
    { isConditionalQuestion: false, rangeQuestions: [], qAndAQuestions: group },
    ['I couldn’t pay my bills', 'A lot: I could lose all of it'],
  ],
])('whoever is led back to %s finds their answers as they were', async (_name, configuration, chosen) => {
  const path = '/rest/customers/v1/financial-details';
  const fix = (name: string, body?: object) =>
    session.service.control('answer', { path: `${path}/${name}`, ...(body && { status: 200, body }) });
  await fix('question-configurations', configuration);
  void startFinancialDetailsUpdate('deposits-flow', 1100);
  await choose(chosen[0]!);
  await pressButton('Next');
  await choose(chosen[1]!);
  await fix('inconsistencies/validate', { inconsistency: 'deposits-higher-than-net-worth' });
  await pressButton('Update');
  await pressButton('Go back');
  await hasClosed(chosen[1]!);
  await fix('inconsistencies/validate');
  const expectChosen = async (name: string) =>
    expect((await screen.findByRole('radio', { name })).getAttribute('aria-checked')).toBe('true');
  await expectChosen(chosen[0]!);
  await pressButton('Next');
  await expectChosen(chosen[1]!);
  await fix('question-configurations');
  questionnaireAnswerSelectionScreen.closeAllModals();
  await hasClosed(chosen[1]!);
});

test('a country that doesn’t go with the others can be taken back before it leads to more questions', async () => {
  const path = '/rest/customers/v1/financial-details';
  const country = { countryCode: 'FR', priority: 0, supported: true, prohibited: false };
  const answers = {
    'question-configurations': {
      ...{ isConditionalQuestion: true, nextQuestionKey: 'income', rangeQuestions: [], qAndAQuestions: [] },
      countrySelectionQuestion: { key: 'deposits-flow-country', countries: [country] },
    },
    'inconsistencies/validate': { inconsistency: 'deposit-flow-country-different-from-residency' },
  };
  for (const [name, body] of Object.entries(answers))
    await session.service.control('answer', { path: `${path}/${name}`, status: 200, body });
  void startFinancialDetailsUpdate('deposits-flow-country');
  await choose('France');
  await pressButton('Update');
  await pressButton('Go back');
  for (const name of Object.keys(answers)) await session.service.control('answer', { path: `${path}/${name}` });
  expect(sent).toEqual([]);
  originAndDestinationOfFundsCountriesScreen.closeAllModals();
  await hasClosed('Which country will the money come from?');
});

test('who may only close positions after an answer is told until when, and can’t open any from then on', async () => {
  expect(await ensureAccountHasUnrestrictedTrading()).toBe(true);
  void startFinancialDetailsUpdate('risk-tolerance-invest', 1900);
  await choose('Little: I don’t want to lose any of it');
  await pressButton('Update');
  const update = await screen.findByRole('button', { name: 'Update your information' });
  expect(update.getAttribute('aria-disabled')).toBe('true');
  expect(screen.getByText(/^Available after/)).toBeTruthy();
  await pressButton('OK');
  await waitFor(() => expect(screen.queryByText(/^Available after/)).toBeNull());
  const answers = await useGetFinancialDetailsQuestionsEndpoint.execute({ query: { dealer: 'KORAUK' } });
  expect(answers.ok && answers.data.qAndAQuestions).toContainEqual(expect.objectContaining({ value: 'low' }));
  expect(await ensureAccountHasUnrestrictedTrading()).toBe(false);
});
