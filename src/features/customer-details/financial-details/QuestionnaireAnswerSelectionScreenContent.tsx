/*
 * Shows one question with its possible answers and passes the chosen one on. Each choice is
 * reported at once to whoever wants to follow it, while the button hands over the final answer and
 * shows loading until that is done.
 */
import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { SelectableList } from '@/core/ui/components/SelectableList';
import { CoreView } from '@/core/ui/CoreView';
import { FormPage } from '@/core/ui/pages/FormPage';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useBusy } from '@/core/util/hooks';
import type { QuestionnaireAnswerSelectionParams } from '../financialDetailsScreens';

/**
 * The starting answer is read once, at the first render; a later change of the given id or of the
 * answers doesn't alter the choice.
 */
export function QuestionnaireAnswerSelectionScreenContent({
  question,
  subtitleText,
  answers,
  buttonText,
  initialAnswerId,
  onAnswerChange,
  onNext,
}: ScreenProps<QuestionnaireAnswerSelectionParams>) {
  const translate = useTranslate();
  // One that is no longer on offer would be sent unseen.
  const [answerId, setAnswerId] = useState(() => answers.find(({ id }) => id === initialAnswerId)?.id);
  // Compared with undefined rather than tested for truth, so that an empty id would still count as
  // an answer.
  const [isBusy, next] = useBusy(() => answerId !== undefined && onNext(answerId));
  return (
    <FormPage
      title={question}
      description={subtitleText}
      missing={answerId === undefined ? translate('Error.answerRequired') : undefined}
      button={{ text: buttonText, loading: isBusy, onPress: next }}
    >
      <CoreView marginHorizontal={-DefaultScrollViewPadding}>
        <SelectableList
          noScroll
          items={answers}
          selectedItemId={answerId}
          onSelect={(id) => {
            setAnswerId(id);
            // Optional, and called at every selection, before the customer has confirmed anything
            // with the button.
            onAnswerChange?.(id);
          }}
          topmostSeparator="hidden"
          bottommostSeparator="hidden"
        />
      </CoreView>
    </FormPage>
  );
}
