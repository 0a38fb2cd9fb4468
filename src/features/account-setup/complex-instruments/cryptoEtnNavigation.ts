import type { OpenOptions } from '@/core/layout/screenProps';
import { showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { isFuture } from '@/core/util/timestamps';
import { continuePress, followPress } from '@/core/util/unansweredPresses';
import { useGetCryptoETNComplexInstrumentsStatus } from '../cryptoEtnEndpoints';
import {
  complexInstrumentsAppropriatenessTestFailScreen,
  complexInstrumentsAppropriatenessTestIntroScreen,
} from './complexInstrumentsScreens';
import type { ComplexInstrumentsTestMetadata, CryptoETNInfo } from './complexInstrumentsTestMetadata';
import { retrieveCryptoETNInfo } from './cryptoEtnInfo';
import {
  cryptoETNActiveReflectionPeriodFlyout,
  cryptoETNIntroScreen,
  cryptoETNRestrictedInvestorScreen,
  cryptoETNUnlockAccessConsentScreen,
} from './cryptoEtnScreens';
import { closeRun, openComplexInstrumentsPassScreen } from './testRun';

type CryptoETNStep = 'cooldown' | 'reflection' | 'restricted-investor' | 'test' | 'consent' | 'done';

/** What comes next for a customer who wants to trade crypto ETNs. */
export function determineCryptoETNNavigation(info: CryptoETNInfo): CryptoETNStep {
  if (info.testPassed && info.cryptoETNConsentAccepted) return 'done';
  if (!info.testPassed && isFuture(info.cooldownUntil)) return 'cooldown';
  if (isFuture(info.reflectionUntil)) return 'reflection';
  if (!info.restrictedInvestorConsentAccepted) return 'restricted-investor';
  return info.testPassed ? 'consent' : 'test';
}

export function showReflectionPeriod(testMetadata: ComplexInstrumentsTestMetadata, reflectionUntil: number): void {
  const info = { ...(testMetadata.info as CryptoETNInfo), reflectionUntil };
  void cryptoETNActiveReflectionPeriodFlyout.open({ testMetadata: { ...testMetadata, info } }, { onDidClose: () => closeRun() });
}

const openCooldown = (testMetadata: ComplexInstrumentsTestMetadata, options: OpenOptions) =>
  complexInstrumentsAppropriatenessTestFailScreen.open(
    { testMetadata, cooldown: testMetadata.info!.cooldownUntil!, isStartOfFlow: true },
    options,
  );

/** Opens what comes next within the run, unless the page that asks for it has gone meanwhile. */
export async function goOnWithCryptoETN(given: ComplexInstrumentsTestMetadata, isThere = () => true): Promise<void> {
  const info = await continuePress(retrieveCryptoETNInfo());
  if (!isThere()) return;
  if (!info) return showSomethingWentWrongAlert();
  const testMetadata = { ...given, info };
  switch (determineCryptoETNNavigation(info)) {
    case 'cooldown':
      return void (await openCooldown(testMetadata, { behaviour: 'replace-all' }));
    case 'reflection':
      return showReflectionPeriod(testMetadata, info.reflectionUntil!);
    case 'restricted-investor':
      return void (await cryptoETNRestrictedInvestorScreen.open({ testMetadata }));
    case 'test':
      // Its questions load first, and the customer may leave meanwhile.
      return followPress(async (isAbandoned) => {
        const result = await complexInstrumentsAppropriatenessTestIntroScreen.open({ testMetadata });
        if (!result.ok && !isAbandoned() && isThere()) showSomethingWentWrongAlert();
      });
    case 'consent':
      return void (await cryptoETNUnlockAccessConsentScreen.open({ testMetadata }));
    case 'done':
      return void (await openComplexInstrumentsPassScreen(testMetadata));
  }
}

/** After answers of which nobody has heard. */
export async function isCryptoETNTestScored(): Promise<boolean> {
  const status = await useGetCryptoETNComplexInstrumentsStatus.execute({}, { staleAfterMs: 0 });
  return status.ok && (status.data.isPassed || isFuture(status.data.cooldownUntil));
}

/** Opens the first screen of a run. Without the facts it is the intro, which asks for them again. */
export async function openCryptoETNStart(given: ComplexInstrumentsTestMetadata, options: OpenOptions): Promise<boolean> {
  const info = given.info ?? (await continuePress(retrieveCryptoETNInfo()));
  const testMetadata = { ...given, info };
  const step = info && determineCryptoETNNavigation(info);
  if (step === 'cooldown') return (await openCooldown(testMetadata, options)).ok;
  if (step === 'reflection') return cryptoETNActiveReflectionPeriodFlyout.open({ testMetadata }, { onDidClose: options.onModalDidClose });
  if (step === 'consent') return (await cryptoETNUnlockAccessConsentScreen.open({ testMetadata }, options)).ok;
  if (step === 'done') return (await openComplexInstrumentsPassScreen(testMetadata, options)).ok;
  return (await cryptoETNIntroScreen.open({ testMetadata }, options)).ok;
}
