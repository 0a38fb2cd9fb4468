import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { showAlert } from '@/core/ui/components/alerts';
import { AnswerTiles } from '@/core/ui/components/AnswerTiles';
import { holdWhile } from '@/core/ui/components/globalLoader';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useBusy } from '@/core/util/hooks';
import { writeOutCode } from '@/core/util/text';
import { FlowContentTitle } from '@/features/flows/FlowStepContent';
import { complexInstrumentsAppropriatenessTestQuestionStepScreen } from './complexInstrumentsScreens';
import type { ComplexInstrumentsTestMetadata } from './complexInstrumentsTestMetadata';
import { setAnswer, submitTest, useComplexInstrumentsAppropriatenessTestStore } from './testRun';

type Props = ScreenProps<{ testMetadata: ComplexInstrumentsTestMetadata; questionIndex: number }>;

export function ComplexInstrumentsAppropriatenessTestQuestionScreenContent({ testMetadata, questionIndex }: Props) {
  const translate = useTranslate();
  const { questions, answers } = useComplexInstrumentsAppropriatenessTestStore();
  // Who left would hear neither that they passed nor that they have to wait.
  const [isSending, send] = useBusy(() => holdWhile(submitTest(testMetadata)));
  const question = questions[questionIndex];
  // The test has been left, and its screens are on their way out.
  if (!question) return null;

  const chosen = answers[question.key];
  const isLast = questionIndex === questions.length - 1;
  const goOn = async () => {
    if (!chosen) return showAlert(translate('Error.answerRequired'));
    if (isLast) await send();
    else await complexInstrumentsAppropriatenessTestQuestionStepScreen.open({ testMetadata, questionIndex: questionIndex + 1 });
  };
  return (
    <CoreScrollView
      contentContainerStyle={{ padding: DefaultScrollViewPadding }}
      bottomActionsProps={{
        primaryButton: {
          text: translate(isLast ? 'UIControls.submit' : 'UIControls.next'),
          faded: !chosen,
          loading: isSending,
          onPress: () => void goOn(),
        },
      }}
    >
      <FlowContentTitle title={translate(`complex-instrument.question.${question.key}`) ?? writeOutCode(question.key)} />
      <AnswerTiles
        items={question.answers.map(({ key }) => ({
          id: key,
          title: translate(`complex-instrument.answer.${key}`) ?? writeOutCode(key),
        }))}
        selectedItemId={chosen}
        onSelect={(key) => setAnswer(question.key, key)}
      />
    </CoreScrollView>
  );
}
