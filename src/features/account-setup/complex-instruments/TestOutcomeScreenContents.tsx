import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { ProfileCompleteImage } from '@/core/ui/images/identityImages';
import { RainCloudsImage } from '@/core/ui/images/outcomeImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';
import { readMoment } from '@/core/util/calendarDate';
import { useBusy, useIsMounted } from '@/core/util/hooks';
import { useTimeReached } from '@/core/util/timers';
import { followPress } from '@/core/util/unansweredPresses';
import { complexInstrumentsAppropriatenessTestIntroScreen } from './complexInstrumentsScreens';
import type { ComplexInstrumentsTestMetadata } from './complexInstrumentsTestMetadata';
import { closeRun, leaveRun } from './testRun';

type Props = ScreenProps<{ testMetadata: ComplexInstrumentsTestMetadata }>;

export function ComplexInstrumentsAppropriatenessTestPassScreenContent({ testMetadata }: Props) {
  const translate = useTranslate();
  const name = translate(`complex-instrument.name.${testMetadata.testType}`) ?? '';
  return (
    <PresentationPage
      ImageComponent={ProfileCompleteImage}
      title={translate('complex-instrument.passed.title')}
      subtitle={translate('complex-instrument.passed.description', { name })}
      primaryButton={{ text: translate('UIControls.done'), onPress: () => closeRun() }}
    />
  );
}

/** The next attempt has to wait. */
export function ComplexInstrumentsAppropriatenessTestFailScreenContent({
  testMetadata,
  cooldown,
  isStartOfFlow,
}: Props & { cooldown: string; isStartOfFlow: boolean }) {
  const translate = useTranslate();
  const formatDate = useDateFormatter('1 Jan, 00:00');
  const end = readMoment(cooldown);
  const hasEnded = useTimeReached(end);
  const isMounted = useIsMounted();
  const [isOpening, retry] = useBusy(() =>
    followPress(async (isAbandoned) => {
      if (!hasEnded) return;
      const result = await complexInstrumentsAppropriatenessTestIntroScreen.open({ testMetadata }, { behaviour: 'replace-all' });
      if (!result.ok && !isAbandoned() && isMounted()) showSomethingWentWrongAlert();
    }),
  );
  return (
    <PresentationPage
      ImageComponent={RainCloudsImage}
      title={translate(isStartOfFlow ? 'complex-instrument.blocked.title' : 'complex-instrument.failed.title')}
      subtitle={translate('complex-instrument.failed.description')}
      finePrint={hasEnded || !end ? undefined : translate('UIControls.availableAfterDate', { date: formatDate(end) })}
      primaryButton={{ text: translate('UIControls.retryTest'), faded: !hasEnded, loading: isOpening, onPress: () => void retry() }}
      secondaryButton={{
        text: translate('UIControls.close'),
        onPress: () => (isStartOfFlow ? leaveRun('blocked', testMetadata) : closeRun()),
      }}
    />
  );
}
