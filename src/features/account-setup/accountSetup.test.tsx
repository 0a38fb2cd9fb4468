import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { useValidateCoolOffPeriod } from '@/core/api/sharedEndpoints';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { loadersSlice, retryAccountSetupTestLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { addTextsForLanguageCode, localisationStore, setCurrentLanguageCode } from '@/core/l10n/localisationStore';
import { closeAllFlyouts } from '@/core/layout/flyouts/registerFlyout';
import { setIsCustomerFree } from '@/core/layout/layers';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { VideoPlayerComponent } from '@/core/ui/components/VideoPlayerComponent';
import { startTrackingAppState } from '@/core/util/appState';
import { setPageVisibility } from '@/core/util/testing';
import { delay } from '@/core/util/time';
import { useGetCustomerCloseOnlyReason } from '@/features/customer-details/closeOnlyReason';
import { useUpdateFinancialDetailsMutation } from '@/features/customer-details/financialDetails';
import { useAccountSetupRejectAccount, useGetRegistrationDocumentsByType } from '@/features/customer-details/setupEndpoints';
import { flowsSlice, getAndAssertFlowState, getFlow, selectOpenFlow, setStepStateCreator } from '@/features/flows/flowsSlice';
import { completeFlowStep } from '@/features/flows/flowSteps';
import { forceCloseFlow } from '@/features/flows/openFlow';
import { flows } from '@/features/flows/registerFlows';
import { fetchAndConsumeCustomerDueDiligenceState } from '@/features/verification/dueDiligence';
import { getAccountCurrencyCode } from '@/store/customer/customer';
import { setCustomerCallbacks } from '@/store/customer/customerCallbacks';
import { accountProgress } from '@/store/onboarding/accountProgress';
import { useGetCloseOnlyRestrictions } from '@/store/onboarding/useGetCloseOnlyRestrictions';
import { createCustomerAccount } from '@/store/session/createCustomerAccount';
import { switchAccount } from '@/store/session/switchAccount';
import { pressButton, renderInApp, setUpSession } from '@/store/testing';
import { dropOutdatedAnswers } from './answers/dropOutdatedAnswers';
import { getPhaseOfService } from './answers/setupFacts';
import { useAppropriatenessTestEvaluateScore } from './appropriatenessTest';
import { rejectAccount } from './cooling-off/rejectAccount';
import { fetchIsTradingRestricted } from './ensureAccountHasUnrestrictedTrading';
import { type SetupStepName, accountSetupSteps } from './flow/accountSetupSteps';
import type { QnAStepInput } from './QnAStepScreenContent';
import { RecheckCoolOffScreenContent } from './recheck/RecheckCoolOffScreenContent';
import { accountSetup } from './registerAccountSetup';
import { fetchCddRecheckData } from './setupData';
import {
  getAppropriatenessRetestState,
  getCddRecheckDetails,
  submitCddRecheckDetails,
  useSubmitAccountDetailsPhaseMutation,
  useSubmitFinancialDetailsPhaseMutation,
} from './setupEndpoints';
import { maybeStartAppropriatenessRetest, startAccountSetup, startRecheck } from './startAccountSetup';

// The platform's own page.
jest.mock('@/core/ui/components/VideoPlayerComponent', () => ({ VideoPlayerComponent: jest.fn(() => null) }));

const session = setUpSession({ features: [flows, accountSetup], email: 'oskar@example.com' });
beforeEach(() => void renderInApp(<></>));
afterEach(closeAllAlerts);

const getPath = () => getReduxState(selectOpenFlow)?.graphPath.map(({ step }) => accountSetupSteps.toName(step));
const reach = (name: SetupStepName) => waitFor(() => expect(getPath()?.at(-1)).toBe(name));
const hasClosed = () => waitFor(() => expect(getReduxState(getFlow)).toEqual({}));

async function start() {
  const step = await accountProgress.getCurrentStep();
  if (step.ok && step.data) await startAccountSetup(step.data);
}

/** Fills in a step as its screen would, and goes on. */
async function answer(name: SetupStepName, state?: object) {
  await reach(name);
  const step = accountSetupSteps.toStepId(name);
  if (state) dispatch(setStepStateCreator(step)(state));
  completeFlowStep(step);
}

/** Chooses by the answer's key. */
async function choose(name: SetupStepName, value: string, details?: string) {
  await reach(name);
  const { input } = getReduxState(selectOpenFlow)!.graphPath.at(-1)!;
  const { id } = (input as { answers: { id: number; value: string }[] }).answers.find((each) => each.value === value)!;
  await answer(name, { answerId: id, details });
}

test('a customer answers, stops, goes on the next day, and each phase is sent once', async () => {
  await start();
  await screen.findByText('Now about your money');
  await waitFor(() => expect(screen.getByRole('button', { name: 'Next' }).getAttribute('aria-busy')).not.toBe('true'));
  fireEvent.click(screen.getByRole('button', { name: 'Next' }));
  await choose('annual-income', '25000');
  await reach('savings');
  expect(await screen.findByText('How much have you put aside?')).toBeTruthy();
  // The phone ends the app.
  forceCloseFlow();
  await hasClosed();

  // They read another language by then.
  const { en } = localisationStore.getState().textsByLanguageCode;
  addTextsForLanguageCode('de', { ...en, 'Questions.savings.title': 'Wie viel haben Sie gespart?' });
  setCurrentLanguageCode('de');
  await start();
  await reach('savings');
  expect(await screen.findByText('Wie viel haben Sie gespart?')).toBeTruthy();
  setCurrentLanguageCode('en');
  expect(getPath()).toEqual(['financial-details-intro', 'annual-income', 'savings']);
  await choose('savings', '10000');
  await choose('yearly-turnover', '25000');
  // What they stand by doesn't hide what comes up later.
  await screen.findByText(/pay in more than you say you own/);
  await pressButton('Continue');
  await choose('source-of-deposits', 'salary');
  await answer('deposits-flow-country');
  // One of the two can't be right: the earlier one is changed, and the rest stays.
  await choose('employment-status', 'unemployed-on-benefits');
  await pressButton('Go back');
  const submit = jest.spyOn(useSubmitFinancialDetailsPhaseMutation, 'execute');
  await choose('source-of-deposits', 'other', ' A prize ');
  await answer('deposits-flow-country');
  await choose('employment-status', 'retired');
  await choose('losing-money-impact', 'none');
  await answer('currency', { chosen: 'EUR' });
  expect(submit.mock.calls[0]?.[0].body.financialDetails).toMatchObject({ sourceOfFunds: 'A prize', savingsId: expect.any(Number) });
  // What has been sent can't be gone back to.
  await waitFor(() => expect(getPath()).toEqual(['product-relevance-intro']));
  // The first deposit is made in it.
  await waitFor(() => expect(getAccountCurrencyCode()).toBe('EUR'));
  await answer('product-relevance-intro');
  await choose('purpose-of-account', 'growth');
  await choose('risk-tolerance', 'medium');
  await answer('invest-suitability-assessment-intro');
  await choose('financial-instruments', 'none');
  await reach('invest-risk-warning');
  forceCloseFlow();
  await hasClosed();
  // They confirm what they can read.
  await start();
  await reach('invest-risk-warning');
  expect(getReduxState(selectOpenFlow)?.graphPath.at(-1)?.input).toMatchObject({ description: expect.stringContaining('traded before') });
  await answer('invest-risk-warning');
  await reach('terms-and-policies');
  forceCloseFlow();
  await hasClosed();
  // They have changed by the next start of the app, and are agreed to as they are then.
  const path = '/rest/v1/customers/documents/list-type/terms-and-policies';
  const documents = [{ id: 'new-terms', type: 'info', name: { key: 'UIControls.termsAndConditions' } }];
  await session.service.control('answer', { path, status: 200, body: { documents } });
  useGetRegistrationDocumentsByType.reset();
  await start();
  await reach('terms-and-policies');
  expect(getReduxState(selectOpenFlow)?.graphPath.at(-1)?.input).toMatchObject({ items: documents });
  await session.service.control('answer', { path });
  await answer('terms-and-policies');
  await answer('success');
  await hasClosed();
  expect(accountProgress.isStepCompleted('SETUP')).toBe(true);
});

test('a phase whose answer got lost is not sent again: the checklist says what is next', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const openAccountProgress = jest.fn();
  setCustomerCallbacks({ openAccountProgress });
  await session.logIn('petra@example.com');
  await start();
  await reach('currency');
  await useSubmitAccountDetailsPhaseMutation.execute({ body: { currencyCode: 'EUR' } });
  await answer('currency', { chosen: 'EUR' });
  await hasClosed();
  await waitFor(() => expect(openAccountProgress).toHaveBeenCalledWith({ sourceUI: '-' }));
  expect(getPhaseOfService()).toBe('PRODUCT_RELEVANCE');
  await waitFor(() => expect(getAccountCurrencyCode()).toBe('EUR'));
  // An ISA is in pounds all the same.
  await createCustomerAccount({ tradingType: 'ISA', subSystem: 'LIVE' });
  expect(getAccountCurrencyCode()).toBe('GBP');
});

test('after a phase was sent and the next one couldn’t begin, a new start leads to the next', async () => {
  await session.logIn('quinn@example.com');
  await start();
  await answer('product-relevance-intro');
  await choose('purpose-of-account', 'growth');
  await reach('risk-tolerance');
  const path = '/rest/v1/rejected-customers/validate';
  await session.service.control('answer', { path, status: 500, body: { code: 'InternalError' } });
  await choose('risk-tolerance', 'medium');
  await screen.findByText(/went wrong/);
  closeAllAlerts();
  // What they change now is sent by nobody.
  await waitFor(() => expect(getPath()).toEqual(['risk-tolerance']));
  await choose('risk-tolerance', 'high');
  await hasClosed();
  // They have failed the test for CFDs, in another account.
  const context = { type: 'CoolingOffPeriodException', coolingOffDeadline: '2099-01-01T00:00:00Z', reason: 'KNOWLEDGE_TEST_FAILED' };
  await session.service.control('answer', { path, status: 400, body: { code: 'BusinessException', context } });
  await start();
  await reach('invest-suitability-assessment-intro');
  expect(getPath()).toHaveLength(1);
  forceCloseFlow();
  await hasClosed();
  await session.service.control('answer', { path });
});

test('a refusal also names the country that the money comes from', async () => {
  const reject = jest
    .spyOn(useAccountSetupRejectAccount, 'execute')
    .mockResolvedValueOnce({ ok: true, data: { coolingOffDeadline: null } });
  await rejectAccount('VULNERABILITY', { 'deposits-flow-country': { countryCode: 'CH' } });
  expect(reject.mock.calls[0]![0].body.answers).toEqual([{ questionKey: 'deposits-flow-country', countryCode: 'CH' }]);
});

test('neither a new start nor a failed request leads out of a cooling-off, and nothing is left of the failed test', async () => {
  await session.logIn('ugo@example.com');
  await start();
  await reach('cfd-cooling-off-videos');
  const state = getReduxState(getAndAssertFlowState('account-setup'));
  const visitedSteps = { [accountSetupSteps.toStepId('random-cfd-question-5')]: { output: { hasFailed: true } } };
  const kept = await dropOutdatedAnswers({ ...state, visitedSteps });
  expect([kept.visitedSteps, kept.customFlowSaveableData.cfdQuestionPool]).toEqual([{}, undefined]);
  forceCloseFlow();
  await hasClosed();

  const path = '/rest/v1/rejected-customers/validate';
  await session.service.control('answer', { path, status: 500, body: { code: 'InternalError' } });
  await start();
  await waitFor(() => expect(getReduxState(getFlow).flow).toBe('account-setup'));
  await hasClosed();
  await session.service.control('answer', { path });
});

test('who was refused for a product is pointed to an Invest account, unless they have one or are only tested again', async () => {
  const path = '/rest/v1/rejected-customers/validate';
  const context = { type: 'CoolingOffPeriodException', coolingOffDeadline: '2099-01-01T00:00:00Z', reason: 'KNOWLEDGE_TEST_FAILED' };
  const getHint = async (begin: () => unknown) => {
    await session.service.control('answer', { path, status: 400, body: { code: 'BusinessException', context } });
    await begin();
    await reach('cfd-suitability-assessment-intro');
    const { description } = getReduxState(selectOpenFlow)!.graphPath.at(-1)!.input as { description: string };
    forceCloseFlow();
    await hasClosed();
    await session.service.control('answer', { path });
    return description.includes('You can still open an Invest account');
  };
  await session.logIn('ugo@example.com');
  expect(await getHint(start)).toBe(true);
  const body = { type: 'APPROPRIATENESS_TEST', questionKeyToAnswerIds: {} } as const;
  for (const tradingType of ['EQUITY', 'SIPP'] as const) {
    await createCustomerAccount({ tradingType, subSystem: 'LIVE' });
    expect(await useAppropriatenessTestEvaluateScore.execute({ body, headers: {} })).toMatchObject({ data: { result: 'pass' } });
  }
  await switchAccount({ type: 'by-trading-type', tradingType: 'CFD', subSystem: 'LIVE', sourceUI: 'more' });
  expect(await getHint(start)).toBe(false);
  await session.logIn('sven@example.com');
  expect(await getHint(maybeStartAppropriatenessRetest)).toBe(false);
});

test('a retry whose first step can’t be had is told, and can be pressed again', async () => {
  await session.logIn('ugo@example.com');
  await start();
  await reach('cfd-cooling-off-videos');
  const path = '/rest/v1/rejected-customers/validate';
  await session.service.control('answer', { path, status: 500, body: { code: 'InternalError' } });
  // The cooling-off is over, and then the connection fails.
  const validate = jest.spyOn(useValidateCoolOffPeriod, 'execute').mockResolvedValueOnce({ ok: true, data: undefined } as never);
  dispatch(flowsSlice.actions.accountSetupRetryCFDTest());
  await screen.findByText(/went wrong/);
  closeAllAlerts();
  await waitFor(() => expect(getReduxState(selectIsLoading(retryAccountSetupTestLoader))).toBe(false));
  await session.service.control('answer', { path });

  validate.mockResolvedValueOnce({ ok: true, data: undefined } as never);
  dispatch(flowsSlice.actions.accountSetupRetryCFDTest());
  await reach('cfd-suitability-assessment-intro');
  validate.mockRestore();
  forceCloseFlow();
  await hasClosed();
});

test('a video that plays on after enough of it was seen is reported once, and stays watched until the next try though the service didn’t hear of it', async () => {
  await session.logIn('ugo@example.com');
  const path = '/rest/v1/educational-videos';
  await session.service.control('answer', { path, status: 500, body: {} });
  const log = jest.spyOn(console, 'log').mockImplementation(() => {});
  await start();
  await reach('cfd-cooling-off-videos');
  fireEvent.click((await screen.findAllByTestId('video-thumbnail'))[0]!);
  fireEvent.click(await screen.findByTestId('video-play'));
  const player = jest.mocked(VideoPlayerComponent);
  await waitFor(() => expect(player).toHaveBeenCalled());
  for (const progress of [80, 95, 97, 99]) act(() => player.mock.lastCall![0].onProgressChange(progress));
  const getReports = () => log.mock.calls.filter(([text]) => text === '[onEducationalVideoWatched]');
  await waitFor(() => expect(getReports()).not.toHaveLength(0));
  await delay(500);
  expect(getReports()).toHaveLength(1);
  log.mockRestore();
  closeAllFlyouts();
  forceCloseFlow();
  await hasClosed();
  await session.service.control('answer', { path });

  await start();
  await reach('cfd-cooling-off-videos');
  expect(await screen.findAllByText('Watched')).toHaveLength(1);
  forceCloseFlow();
  await hasClosed();

  // They wait, take the test again and fail: what they watched before no longer counts.
  const validation = '/rest/v1/rejected-customers/validate';
  await session.service.control('answer', { path: validation, status: 200, body: {} });
  await start();
  await reach('cfd-suitability-assessment-intro');
  forceCloseFlow();
  await hasClosed();
  await session.service.control('answer', { path: validation });
  await start();
  await reach('cfd-cooling-off-videos');
  await screen.findAllByTestId('video-thumbnail');
  expect(screen.queryByText('Watched')).toBeNull();
  forceCloseFlow();
  await hasClosed();
});

test('who leaves before the first question of a test is asked it the next time', async () => {
  await session.logIn('karl@example.com');
  await start();
  await reach('cfd-suitability-assessment-intro');
  forceCloseFlow();
  await hasClosed();
  await start();
  await answer('cfd-suitability-assessment-intro');
  await waitFor(() => expect(getPath()?.at(-1)).toBe('random-cfd-question-1'));
  forceCloseFlow();
  await hasClosed();
});

test('nobody is warned that their savings could lose value', async () => {
  await session.logIn('karl@example.com');
  await createCustomerAccount({ tradingType: 'CASH_ISA', subSystem: 'LIVE' });
  await start();
  await answer('invest-suitability-assessment-intro');
  await choose('financial-instruments', 'none');
  await waitFor(() => expect(getPath()).toEqual(['terms-and-policies']));
  forceCloseFlow();
  await hasClosed();
});

test('a test that is taken again is scored and sent', async () => {
  await session.logIn('sven@example.com');
  await maybeStartAppropriatenessRetest();
  await screen.findByText(/again before \d.*only close positions/);
  const path = '/rest/customers/old-appropriateness-test';
  await session.service.control('answer', { path, status: 503 });
  await answer('cfd-suitability-assessment-intro');
  for (const place of [1, 2, 3, 4, 5]) {
    const name = `random-cfd-question-${place}` as SetupStepName;
    await reach(name);
    const { questionKey, answers } = getReduxState(selectOpenFlow)!.graphPath.at(-1)!.input as QnAStepInput;
    // The right answer is the first, but to the question on leverage.
    await answer(name, { answerId: answers[questionKey.startsWith('leverage') ? 1 : 0]!.id });
  }
  // Nobody could check what became of it: they just go on once more.
  await screen.findByText(/went wrong/);
  closeAllAlerts();
  await session.service.control('answer', { path });
  await answer('random-cfd-question-5');
  await reach('success');
  expect(await screen.findByText('You passed')).toBeTruthy();
  expect(await getAppropriatenessRetestState.execute({})).toMatchObject({ data: { shouldRequire: false } });
  forceCloseFlow();
  await hasClosed();
});

test('a recheck shows what the customer has last said in the settings', async () => {
  await session.logIn('tilda@example.com');
  const answers = [
    { questionKey: 'income', answerId: 104 },
    { questionKey: 'employment-status', answerId: 1204 },
  ];
  await useUpdateFinancialDetailsMutation.execute({ query: { dealer: 'KORAUK' }, body: { answers } });
  const data = { financialDetails: { incomeId: 104 }, employmentDetails: { employmentStatusId: 1204 } };
  expect(await getCddRecheckDetails.execute({})).toMatchObject({ data });
});

test('a recheck shows the nationalities and tax countries that the customer has given, also those without a number', async () => {
  await session.logIn('lena@example.com');
  const details = await getCddRecheckDetails.execute({});
  if (!details.ok) throw details.error;
  const given = {
    identifiers: { nationality: [{ countryCode: 'IE', type: 'PPS', taxId: '1234567T' }], taxCountry: [] },
    nationalitiesCountryCodes: { primary: 'IE', secondary: 'DE' },
    taxesCountryCodes: { primary: 'GB', secondary: 'AE' },
  };
  await submitCddRecheckDetails.execute({ body: { ...details.data, ...given } });
  const { nationality } = given.identifiers;
  expect(await getCddRecheckDetails.execute({})).toMatchObject({ data: { ...given, identifiers: { nationality } } });
});

test('who has closed a recheck is led there again when the service asks anew, not by every return to the app', async () => {
  await session.logIn('tilda@example.com');
  startTrackingAppState();
  await fetchAndConsumeCustomerDueDiligenceState({ trigger: 'return-from-background' });
  await reach('cdd-recheck-intro');
  forceCloseFlow();
  await hasClosed();
  setPageVisibility('hidden');
  setPageVisibility('visible');
  await fetchAndConsumeCustomerDueDiligenceState({ trigger: 'return-from-background' });
  await delay(500);
  expect(getReduxState(getFlow)).toEqual({});
  await fetchAndConsumeCustomerDueDiligenceState({ trigger: 'socket-update' });
  await reach('cdd-recheck-intro');
  forceCloseFlow();
  await hasClosed();
});

test('a recheck says that it is done once the service has the details, and not before', async () => {
  await session.logIn('tilda@example.com');
  const path = '/rest/customers/v1/verification-rechecks/details';
  await fetchAndConsumeCustomerDueDiligenceState({ trigger: 'socket-update' });
  await answer('cdd-recheck-intro');
  await reach('cdd-recheck-info');
  await fetchCddRecheckData();
  await session.service.control('answer', { path, status: 400, body: { code: 'InternalError' } });
  await answer('cdd-recheck-info', { didConfirmInfo: true });
  await screen.findByText(/went wrong/);
  expect(getPath()).toEqual(['cdd-recheck-intro', 'cdd-recheck-info']);

  await session.service.control('answer', { path });
  closeAllAlerts();
  await answer('cdd-recheck-info');
  await reach('cdd-recheck-success');
  await waitFor(() => expect(getPath()).toEqual(['cdd-recheck-success']));
  const restrictions = await useGetCloseOnlyRestrictions.execute({ query: {} }, { staleAfterMs: 0 });
  expect(restrictions).toMatchObject({ data: { activeVerificationRecheck: false } });
  const startIdentityVerification = jest.fn();
  setCustomerCallbacks({ startIdentityVerification });
  forceCloseFlow();
  await hasClosed();
  // For which the service has only asked now.
  const activationState = expect.objectContaining({
    documents: expect.objectContaining({ id: expect.objectContaining({ status: 'REQUIRED' }) }),
  });
  await waitFor(() => expect(startIdentityVerification).toHaveBeenCalledWith(expect.objectContaining({ activationState })));
  await fetchAndConsumeCustomerDueDiligenceState({ trigger: 'socket-update' });
  await delay(500);
  expect(getReduxState(getFlow)).toEqual({});
});

test('who practises isn’t asked to confirm what is on record of them', async () => {
  await session.logIn('finn@example.com');
  await session.service.control('answer', {
    path: '/rest/customers/v2/due-diligence',
    status: 200,
    body: { currentFlow: 'verification-recheck' },
  });
  await session.service.control('answer', {
    path: '/rest/customers/v2/verification-rechecks',
    status: 200,
    body: { deadline: '2099-01-01' },
  });
  await fetchAndConsumeCustomerDueDiligenceState({ trigger: 'return-from-background' });
  await delay(500);
  expect(getReduxState(getFlow)).toEqual({});
  await session.service.control('answer', { path: '/rest/customers/v2/due-diligence' });
  await session.service.control('answer', { path: '/rest/customers/v2/verification-rechecks' });
});

test('who goes on with a recheck themselves isn’t asked once more after it, and is told when it fails', async () => {
  await session.logIn('tilda@example.com');
  const start = () => startRecheck('2099-01-01', 'settings', false);
  const askWhenFree = () => startRecheck('2099-01-01', 'verification-recheck', true);
  setIsCustomerFree(() => false);
  askWhenFree();
  await delay(10);
  start();
  await reach('cdd-recheck-intro');
  askWhenFree();
  setIsCustomerFree(() => true);
  forceCloseFlow();
  await hasClosed();
  await delay(500);
  expect(getReduxState(getFlow)).toEqual({});
  const path = '/rest/v2/customers/accounts/appropriateness-test';
  await session.service.control('answer', { path, status: 400, body: { code: 'InternalError' } });
  start();
  expect(await screen.findByText(/went wrong/)).toBeTruthy();
  await hasClosed();
  await session.service.control('answer', { path });
});

test('who names their second nationality first in a recheck says anew what the other one is', async () => {
  await session.logIn('tilda@example.com');
  const path = '/rest/customers/v1/verification-rechecks/details';
  const details = await getCddRecheckDetails.execute({});
  const body = { ...(details.ok && details.data), nationalitiesCountryCodes: { primary: 'GB', secondary: 'DE' } };
  await session.service.control('answer', { path, status: 200, body });
  startRecheck('2099-01-01', 'settings', false);
  await answer('cdd-recheck-intro');
  await answer('cdd-recheck-info', { didConfirmInfo: false });
  await answer('nationality', { chosen: 'DE' });
  await answer('second-nationality');
  expect(await screen.findByText('Choose an answer')).toBeTruthy();
  await session.service.control('answer', { path });
  closeAllAlerts();
  forceCloseFlow();
  await hasClosed();
});

test('whoever updates their information after a recheck sees that the service is being asked', async () => {
  const step = accountSetupSteps.toStepId('cdd-recheck-update-account-cool-off');
  const params = { coolOffReason: 'RISK_TOLERANCE', coolOffDeadline: null } as const;
  renderInApp(<RecheckCoolOffScreenContent route={{ name: step, params }} />);
  const isBusy = () => screen.getByRole('button', { name: 'Update your information' }).getAttribute('aria-busy') === 'true';
  await waitFor(() => expect(isBusy()).toBe(false));
  act(() => void dispatch(loadersSlice.actions.startLoading(retryAccountSetupTestLoader)));
  await waitFor(() => expect(isBusy()).toBe(true));
  act(() => void dispatch(loadersSlice.actions.stopLoading(retryAccountSetupTestLoader)));
});

test('a German customer declares that the money is their own, and stays there until the service knows', async () => {
  await session.logIn('elke@example.com');
  const path = '/rest/consents/v1/account-beneficial-ownership';
  await session.service.control('answer', { path, status: 500, body: { code: 'InternalError' } });
  await start();
  await answer('beneficial-owner-declaration');
  // They may just confirm it again, whatever became of the first time.
  await screen.findByText(/went wrong/);
  expect(getPath()).toEqual(['beneficial-owner-declaration']);
  await session.service.control('answer', { path });
  closeAllAlerts();
  await answer('beneficial-owner-declaration');
  await answer('omnibus-bank-account');
  await reach('terms-and-policies');
  forceCloseFlow();
  await hasClosed();
});

test('a pension is set up once the customer has acknowledged what it is', async () => {
  await session.logIn('rosa@example.com');
  await start();
  await answer('terms-and-policies');
  await screen.findByText('A pension is for later');
  closeAllFlyouts();
  await waitFor(() => expect(screen.queryByText('A pension is for later')).toBeNull());
  await delay(500);
  await answer('terms-and-policies');
  await screen.findByText('A pension is for later');
  await pressButton('I confirm');
  await reach('success');
  forceCloseFlow();
  await hasClosed();
});

test('who is known to be restricted hears it before they begin, though the service is slow to say so again', async () => {
  await session.logIn('ada@example.com');
  useGetCustomerCloseOnlyReason.setData({}, 'VERIFICATION_RECHECK');
  const path = '/rest/trading/v1/customers/close-only-reason';
  await session.service.control('delay', { path, ms: 4000 });
  expect(await fetchIsTradingRestricted()).toBe(true);
  await session.service.control('delay', { path, ms: 0 });
  expect(await fetchIsTradingRestricted()).toBe(false);
});
