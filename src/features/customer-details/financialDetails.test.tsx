/*
 * Exercises the saving of answers, the store of pending answers, the texts for ranges and keys,
 * and the country screen, within a session that has only the customer details feature registered.
 * Tests that open a flyout or a screen first render an empty app, so that it has somewhere to
 * appear. Requests are observed through listeners on the mutations. The store outlives a single
 * test, so the one that fills it step by step clears it before and after.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { translate } from '@/core/l10n/translate';
import { pressButton, renderInApp, setUpSession } from '@/store/testing';
import { useGetCustomerCloseOnlyReason } from './closeOnlyReason';
import { type UpdateFinancialDetailsBody, useLogCloseOnlyWarningAccepted, useUpdateFinancialDetailsMutation } from './financialDetails';
import { originAndDestinationOfFundsCountriesScreen } from './financialDetailsScreens';
import { useFinancialDetailsStore } from './financialDetailsStore';
import { getFinancialDetailsQnAAnswerText, getLocalizedFinancialDetailsAnswer } from './questionnaireTexts';
import { customerDetails } from './registerCustomerDetails';
import { updateFinancialDetails } from './updateFinancialDetails';

setUpSession({ features: [customerDetails] });

/** Of someone whom a loss would hurt. */
const answers = [{ questionKey: 'losing-money-impact', answerId: 1502 }];

// The same answers are saved twice, first declining the restriction and then accepting it.
test('a restriction is accepted before an answer is saved, and only then', async () => {
  const sent: UpdateFinancialDetailsBody[] = [];
  const accepted: string[] = [];
  // Bodies are noted as a request starts, so one that the service turns down is recorded too.
  // Acceptances are noted once their request has been carried out.
  useUpdateFinancialDetailsMutation.onWillExecute(({ body }) => void sent.push(body));
  useLogCloseOnlyWarningAccepted.onDidExecute((_data, { body }) => void accepted.push(body.closeOnlyReason));
  renderInApp(<></>);

  const declined = updateFinancialDetails({ answers });
  await pressButton('Go back');
  expect(await declined).toBeUndefined();
  // The single body carries no acknowledged reasons, so going back led to no second attempt and to
  // no record of acceptance.
  expect([sent, accepted]).toEqual([[{ answers }], []]);

  // `refreshFinancialDetails` fetches the reason again only where it was already known. Without
  // this load, the last expectation would have no fetch to rely on.
  await useGetCustomerCloseOnlyReason.execute({});
  const saved = updateFinancialDetails({ answers });
  await pressButton('I understand');
  expect(await saved).toMatchObject({ activeCloseOnly: true, closeOnlyReason: 'VULNERABILITY' });
  // Only the last body matters here: it repeats the answers and adds the reason that was accepted.
  expect(sent.at(-1)).toEqual({ answers, acknowledgedCloseOnlyReasons: ['VULNERABILITY'] });
  // The acceptance is sent without being awaited, so it may arrive after the save has ended.
  await waitFor(() => expect(accepted).toEqual(['VULNERABILITY']));
  // Whoever presses "Buy" next is told at once.
  await waitFor(() => expect(useGetCustomerCloseOnlyReason.getData({})).toBe('VULNERABILITY'));
});

test('another answer takes back what the one before had led to', () => {
  const { addAnswer, clearAnswers } = useFinancialDetailsStore.getState();
  const getKeys = () => Object.keys(useFinancialDetailsStore.getState().financialDetailsAnswers).join(' ');
  clearAnswers();
  addAnswer('income', { answerId: 1 });
  addAnswer('deposits-flow', { answerId: 2 });
  addAnswer('deposits-flow-country', { countryCode: 'FR' }, 'deposits-flow');
  addAnswer('reason', { answerId: 3 }, 'deposits-flow-country');
  // The same `answerId` 2 again is no change, so both follow-ups stay.
  addAnswer('deposits-flow', { answerId: 2 });
  expect(getKeys()).toBe('income deposits-flow deposits-flow-country reason');
  // Nothing names income as its cause, so a new answer to it removes no other. It also keeps its
  // first place among the keys.
  addAnswer('income', { answerId: 5 });
  expect(getKeys()).toBe('income deposits-flow deposits-flow-country reason');
  // Going from 2 to 4 removes the country, which this question led to, and also the reason, which
  // the country led to in turn.
  addAnswer('deposits-flow', { answerId: 4 });
  expect(getKeys()).toBe('income deposits-flow');
  clearAnswers();
});

// Equal bounds come first: 0 to 0 is an exact amount, not "less than". Only then do a missing
// upper bound and a lower bound of 0 choose the wording.
test.each([
  [0, 0, '£0'],
  [0, null, 'More than £0'],
  [0, 10000, 'Less than £10,000'],
  [10000, 25000, '£10,000 - £25,000'],
])('the range from %s to %s reads %s', (from, to, expected) =>
  expect(getLocalizedFinancialDetailsAnswer(translate, 'en', { from, to, currencyCode: 'GBP' })).toBe(expected),
);

// A country code is read as a country's name, and a key without a text of its own is written out
// as words.
test.each([
  ['employment-status', 'retired', 'No, I’m retired'],
  ['deposits-flow-country', 'FR', 'France'],
  ['employment-status', undefined, 'Not available'],
  ['new-question', 'new-answer', 'New answer'],
])('the answer to %s, %s, reads %s', (questionKey, answerKey, expected) =>
  expect(getFinancialDetailsQnAAnswerText({ translate, dealer: 'KORAUK', questionKey, answerKey })).toBe(expected),
);

test('a country that money may not come from is refused, another one is kept', async () => {
  renderInApp(<></>);
  const onPress = jest.fn();
  // The index serves as priority, so GB gets 0 and US gets 1. Only US is prohibited.
  const countries = ['GB', 'US'].map((countryCode, priority) => ({
    countryCode,
    priority,
    supported: true,
    prohibited: countryCode === 'US',
  }));
  await originAndDestinationOfFundsCountriesScreen.open({
    questionKey: 'deposits-flow-country',
    countries,
    nextButtonConfig: { text: 'Next', onPress },
  });
  fireEvent.click(await screen.findByRole('radio', { name: 'United States' }));
  await pressButton('Next');
  expect(await screen.findByText('We can’t take money from this country yet')).toBeTruthy();
  expect(onPress).not.toHaveBeenCalled();
  await pressButton('OK');
  fireEvent.click(screen.getByRole('radio', { name: 'United Kingdom' }));
  await pressButton('Next');
  await waitFor(() => expect(onPress).toHaveBeenCalledTimes(1));
  // The whole record is compared, so this also shows that the refused US left nothing behind.
  expect(useFinancialDetailsStore.getState().financialDetailsAnswers).toEqual({ 'deposits-flow-country': { countryCode: 'GB' } });
});
