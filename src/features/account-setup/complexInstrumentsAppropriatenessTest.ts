import { AmplitudeLogger } from '@/core/analytics/amplitude';
import type { OpenOptions } from '@/core/layout/screenProps';
import { showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { readMoment } from '@/core/util/calendarDate';
import { type Result, err, ok } from '@/core/util/result';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import { isFuture } from '@/core/util/timestamps';
import { continuePress } from '@/core/util/unansweredPresses';
import {
  complexInstrumentsAppropriatenessTestFailScreen,
  complexInstrumentsAppropriatenessTestIntroScreen,
} from './complex-instruments/complexInstrumentsScreens';
import type { ComplexInstrumentsTestMetadata } from './complex-instruments/complexInstrumentsTestMetadata';
import { getCryptoETNConsentInfo } from './complex-instruments/cryptoEtnInfo';
import type { TestOutcome } from './complex-instruments/testRun';
import { useGetComplexInstrumentsAppropriatenessTestStatus } from './complexInstrumentsEndpoints';
import { useGetComplexInstrumentSubclasses } from './complexInstrumentSubclasses';

type Start = {
  testMetadata: ComplexInstrumentsTestMetadata;
  /** Until then no other attempt may start. */
  cooldown?: string | null;
  withGlobalLoader?: boolean;
};

async function openFirstScreen({ testMetadata, cooldown }: Start, options: OpenOptions): Promise<boolean> {
  if (cooldown && isFuture(cooldown)) {
    const remainingCooldownMinutes = Math.floor((Number(readMoment(cooldown)) - ServerTime.now()) / Time.MINUTE);
    const { sourceUI } = testMetadata;
    AmplitudeLogger.logEvent('complex-instruments-appropriateness-test-step-blocked', { sourceUI, remainingCooldownMinutes });
    const params = { testMetadata, cooldown, isStartOfFlow: true };
    return (await complexInstrumentsAppropriatenessTestFailScreen.open(params, options)).ok;
  }
  if (testMetadata.testType !== 'CRYPTO_ETN')
    return (await complexInstrumentsAppropriatenessTestIntroScreen.open({ testMetadata }, options)).ok;
  return (await continuePress(import('./complex-instruments/cryptoEtnNavigation'))).openCryptoETNStart(testMetadata, options);
}

/** There is one test at a time. */
let latestRun = 0;

/** Whether the customer may go on after a test that ended so. */
export function checkTestOutcome(outcome: TestOutcome | undefined, deadline: string | null | undefined): Result {
  return outcome === 'passed' || isFuture(deadline) ? ok() : err('Test not completed');
}

/** The test that the law asks for before somebody buys what not everybody understands. */
export const complexInstrumentsAppropriatenessTest = {
  /** Answers when the customer has left the test, however they did. */
  async startTest(start: Start): Promise<Result<{ testOutcome?: TestOutcome }, { message: string; handle: () => void }>> {
    const {
      closeRun,
      resetRun,
      useComplexInstrumentsAppropriatenessTestStore: store,
    } = await continuePress(import('./complex-instruments/testRun'));
    // This one may be opened over another, as from a message.
    closeRun();
    resetRun();
    const run = ++latestRun;
    let onModalDidClose = () => {};
    const hasClosed = new Promise<void>((resolve) => (onModalDidClose = resolve));
    const opening = openFirstScreen(start, { strategy: 'modal', onModalDidClose });
    const isOpen = await (start.withGlobalLoader ? coverWhileSlow(opening) : opening);
    if (!isOpen) return err({ message: 'The test on complex instruments did not open', handle: () => showSomethingWentWrongAlert() });
    await hasClosed;
    if (run !== latestRun) return ok({});
    const { outcome: testOutcome } = store.getState();
    resetRun();
    return ok({ testOutcome });
  },

  /**
   * Whether the customer may trade instruments of these subclasses, after the test if it is due. Where the service can't be asked
   * they may: it checks each order itself.
   */
  async maybeStartAndWaitForOutcome({
    instrumentTypes,
    sourceUI,
    deadline,
    onUnavailable,
  }: {
    instrumentTypes: readonly string[];
    sourceUI: string;
    deadline?: string;
    /** For who has asked for the test itself, and would see nothing happen. */
    onUnavailable?: (error: { handle: () => void }) => void;
  }): Promise<Result> {
    const subclasses = await useGetComplexInstrumentSubclasses.execute({});
    if (!subclasses.ok) onUnavailable?.(subclasses.error);
    const complex = subclasses.ok ? instrumentTypes.filter((type) => subclasses.data.includes(type)) : [];
    if (complex.length === 0) return ok();
    const status = await useGetComplexInstrumentsAppropriatenessTestStatus.execute({ body: complex }, { staleAfterMs: 0 });
    if (!status.ok) {
      onUnavailable?.(status.error);
      return ok();
    }
    const { testType, isPassed, cooldownUntil, reflectionUntil, deadline: lastDay } = status.data;
    const isCryptoETN = testType === 'CRYPTO_ETN';
    if (isPassed && !isCryptoETN) return ok();
    const consents = isCryptoETN ? await getCryptoETNConsentInfo() : undefined;
    if (isPassed && consents?.cryptoETNConsentAccepted) return ok();

    const cooldown = isPassed ? undefined : cooldownUntil;
    const info = consents && { ...consents, testPassed: isPassed, reflectionUntil, cooldownUntil: cooldown };
    const result = await complexInstrumentsAppropriatenessTest.startTest({
      testMetadata: { sourceUI, testType, deadline, info },
      cooldown,
    });
    if (result.ok) return checkTestOutcome(result.data.testOutcome, lastDay);
    onUnavailable?.(result.error);
    return ok();
  },
};
