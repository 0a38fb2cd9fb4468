import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { SelectableList } from '@/core/ui/components/SelectableList';
import { CoreView } from '@/core/ui/CoreView';
import { FormPage } from '@/core/ui/pages/FormPage';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { complexInstrumentsAppropriatenessTestQuestionStepScreen } from '../complexInstrumentsScreens';
import type { ComplexInstrumentsTestMetadata } from '../complexInstrumentsTestMetadata';
import { setAnswer, submitTest, useComplexInstrumentsAppropriatenessTestStore } from './testRun';

type Props = ScreenProps<{ testMetadata: ComplexInstrumentsTestMetadata; questionIndex: number }>;

export function ComplexInstrumentsAppropriatenessTestQuestionScreenContent({ testMetadata, questionIndex }: Props) {
  const translate = useTranslate();
  const { questions, answers } = useComplexInstrumentsAppropriatenessTestStore();
  const [isSending, setIsSending] = useState(false);
  const question = questions[questionIndex];
  // The test has been left, and its screens are on their way out.
  if (!question) return null;

  const isLast = questionIndex === questions.length - 1;
  const goOn = async () => {
    if (!isLast) {
      await complexInstrumentsAppropriatenessTestQuestionStepScreen.open({ testMetadata, questionIndex: questionIndex + 1 });
      return;
    }
    setIsSending(true);
    await submitTest(testMetadata);
    setIsSending(false);
  };
  return (
    <FormPage
      title={translate(`complex-instrument.question.${question.key}`) ?? ''}
      missing={answers[question.key] === undefined ? translate('Error.answerRequired') : undefined}
      button={{ text: translate(isLast ? 'UIControls.submit' : 'UIControls.next'), loading: isSending, onPress: () => void goOn() }}
    >
      <CoreView marginHorizontal={-DefaultScrollViewPadding} pointerEvents={isSending ? 'none' : undefined}>
        <SelectableList
          noScroll
          items={question.answers.map(({ key }) => ({ id: key, title: translate(`complex-instrument.answer.${key}`) ?? '' }))}
          selectedItemId={answers[question.key]}
          onSelect={(key) => setAnswer(question.key, key)}
          topmostSeparator="hidden"
          bottommostSeparator="hidden"
        />
      </CoreView>
    </FormPage>
  );
}
