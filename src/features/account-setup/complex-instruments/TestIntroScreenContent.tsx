import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { AssessmentImage } from '@/core/ui/images/identityImages';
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
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }}
      bottomActionsProps={{
        finePrint: end && isFuture(end) ? translate('complex-instrument.intro.deadline', { date: formatDate(end) }) : undefined,
        primaryButton: { text: translate('UIControls.continue'), onPress: start },
        secondaryButton: { text: translate('UIControls.notNow'), onPress: () => leaveRun('intro', testMetadata) },
      }}
    >
      <PresentationView
        ImageComponent={AssessmentImage}
        title={translate(determineTestTypeLocalizationKey(testMetadata.testType))}
        subtitle={translate('complex-instrument.intro.description', { count })}
      />
    </CoreScrollView>
  );
}
