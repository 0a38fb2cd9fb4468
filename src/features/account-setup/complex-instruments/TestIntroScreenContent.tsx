import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { AssessmentImage } from '@/core/ui/images/identityImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';
import { readMoment } from '@/core/util/calendarDate';
import { isFuture } from '@/core/util/timestamps';
import { complexInstrumentsAppropriatenessTestQuestionStepScreen } from './complexInstrumentsScreens';
import { type ComplexInstrumentsTestMetadata, determineTestTypeLocalizationKey } from './complexInstrumentsTestMetadata';
import { leaveRun, useComplexInstrumentsAppropriatenessTestStore } from './testRun';

export function ComplexInstrumentsAppropriatenessTestIntroScreenContent({
  testMetadata,
}: ScreenProps<{ testMetadata: ComplexInstrumentsTestMetadata }>) {
  const translate = useTranslate();
  const formatDate = useDateFormatter('1 Jan, 00:00');
  const count = useComplexInstrumentsAppropriatenessTestStore(({ questions }) => questions.length);
  const end = readMoment(testMetadata.deadline);
  const start = complexInstrumentsAppropriatenessTestQuestionStepScreen.useOpen({ testMetadata, questionIndex: 0 });
  return (
    <PresentationPage
      ImageComponent={AssessmentImage}
      title={translate(determineTestTypeLocalizationKey(testMetadata.testType))}
      subtitle={translate('complex-instrument.intro.description', { count })}
      finePrint={end && isFuture(end) ? translate('complex-instrument.intro.deadline', { date: formatDate(end) }) : undefined}
      primaryButton={{ text: translate('UIControls.continue'), onPress: start }}
      secondaryButton={{ text: translate('UIControls.notNow'), onPress: () => leaveRun('intro', testMetadata) }}
    />
  );
}
