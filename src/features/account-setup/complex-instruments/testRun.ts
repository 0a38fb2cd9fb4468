import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import type { OpenOptions } from '@/core/layout/screenProps';
import { createAccountStore } from '@/core/util/stores';
import { continuePress } from '@/core/util/unansweredPresses';
import {
  type ComplexInstrumentsTestQuestion,
  useGenerateComplexInstrumentsTest,
  useGetComplexInstrumentsPendingAppropriatenessTests,
  useSubmitComplexInstrumentsAppropriatenessTest,
} from '../complexInstrumentsEndpoints';
import {
  complexInstrumentsAppropriatenessTestFailScreen,
  complexInstrumentsAppropriatenessTestIntroScreen,
  complexInstrumentsAppropriatenessTestPassScreen,
} from './complexInstrumentsScreens';
import type { ComplexInstrumentsTestMetadata } from './complexInstrumentsTestMetadata';
import { cryptoETNIntroScreen, cryptoETNRestrictedInvestorScreen, cryptoETNUnlockAccessConsentScreen } from './cryptoEtnScreens';

export type TestOutcome = 'passed' | 'failed';

type Run = {
  /** Of this attempt: others are drawn for each. */
  questions: readonly ComplexInstrumentsTestQuestion[];
  /** Keys of the chosen answers, by question. */
  answers: Readonly<Record<string, string>>;
  /** The service has taken them, and only what comes next couldn't be shown. */
  isTaken?: boolean;
  /** Nothing until the service has said it. */
  outcome?: TestOutcome;
};

/** The test that is open. It outlives a lock and a renewed session. */
export const useComplexInstrumentsAppropriatenessTestStore = createAccountStore<Run>(() => ({ questions: [], answers: {} }));
const { getState, setState, getInitialState } = useComplexInstrumentsAppropriatenessTestStore;

export const resetRun = (): void => setState(getInitialState(), true);

export const setAnswer = (questionKey: string, answerKey: string): void =>
  setState(({ answers }) => ({ answers: { ...answers, [questionKey]: answerKey } }));

export async function prefetchTestData({ testType }: ComplexInstrumentsTestMetadata): Promise<boolean> {
  const result = await useGenerateComplexInstrumentsTest.execute({ path: { testType } }, { staleAfterMs: 0 });
  if (result.ok) setState({ questions: result.data.questions, answers: {}, isTaken: false, outcome: undefined });
  return result.ok;
}

/** Closes the test wherever the customer is in it: then whoever started it hears what became of it. */
export function closeRun(outcome = getState().outcome): void {
  setState({ outcome });
  for (const screen of [
    cryptoETNUnlockAccessConsentScreen,
    cryptoETNRestrictedInvestorScreen,
    cryptoETNIntroScreen,
    complexInstrumentsAppropriatenessTestFailScreen,
    complexInstrumentsAppropriatenessTestPassScreen,
    complexInstrumentsAppropriatenessTestIntroScreen,
  ]) {
    screen.closeAllModals();
  }
}

/** The customer gives up, and says so. */
export function leaveRun(lastStep: string, { sourceUI }: ComplexInstrumentsTestMetadata): void {
  AmplitudeLogger.logEvent('complex-instruments-appropriateness-test-closed', { lastStep, sourceUI });
  closeRun();
}

export async function openComplexInstrumentsPassScreen(testMetadata: ComplexInstrumentsTestMetadata, options: OpenOptions = {}) {
  setState({ outcome: 'passed' });
  const { sourceUI, testType } = testMetadata;
  AmplitudeLogger.logEvent('complex-instruments-appropriateness-test-step-pass', { sourceUI, testType });
  return complexInstrumentsAppropriatenessTestPassScreen.open({ testMetadata }, { behaviour: 'replace-all', ...options });
}

/** Has the answers scored, and shows what came of it. */
export async function submitTest(testMetadata: ComplexInstrumentsTestMetadata): Promise<void> {
  const { questions, answers, isTaken } = getState();
  const { goOnWithCryptoETN, isCryptoETNTestScored, showReflectionPeriod } = await continuePress(import('./cryptoEtnNavigation'));
  // Of these, the test is only one part.
  const goOn = () =>
    testMetadata.testType === 'CRYPTO_ETN' ? goOnWithCryptoETN(testMetadata) : openComplexInstrumentsPassScreen(testMetadata);
  if (isTaken) return void (await goOn());
  const given = questions.map(({ key }) => ({ questionKey: key, answerKey: answers[key] ?? '' }));
  const result = await useSubmitComplexInstrumentsAppropriatenessTest.execute({
    body: { questions: given, testType: testMetadata.testType },
  });
  // Passed or not: a failed one has to wait.
  useGetComplexInstrumentsPendingAppropriatenessTests.invalidate({});
  if (result.ok) {
    setState({ isTaken: true });
    await goOn();
  } else if (result.error.type === 'TestFailedException') {
    setState({ outcome: 'failed' });
    const params = { testMetadata, cooldown: result.error.info.cooldown, isStartOfFlow: false };
    await complexInstrumentsAppropriatenessTestFailScreen.open(params, { behaviour: 'replace-all' });
  } else if (result.error.type === 'ReflectionPeriodException') {
    showReflectionPeriod(testMetadata, result.error.info.reflectionUntil);
  } else {
    const isUnknown = isOutcomeUnknown(result.error);
    // The service knows, and the customer has no page to look it up.
    if (isUnknown && testMetadata.testType === 'CRYPTO_ETN' && (await isCryptoETNTestScored())) return void (await goOn());
    result.error.handle();
    // It may have been scored: the next start asks.
    if (isUnknown) closeRun();
  }
}
