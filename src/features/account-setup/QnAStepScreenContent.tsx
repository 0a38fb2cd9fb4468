import { useTranslate } from '@/core/l10n/useTranslate';
import { AnswerTiles } from '@/core/ui/components/AnswerTiles';
import { CoreView } from '@/core/ui/CoreView';
import { FormInput } from '@/core/ui/inputs/FormInput';
import type { FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { FlowContentTitle, FlowStepContent } from '@/features/flows/FlowStepContent';
import { useFlowStepCompleted } from '@/features/flows/flowSteps';
import { useStepState } from '@/features/flows/useStepState';

export type QnAStepInput = {
  questionKey: string;
  question: string;
  questionSubtitle?: string;
  answers: readonly { id: number; value: string; text: string }[];
  customScreenHeaderTitle?: string;
  /** The answer to which the customer adds words of their own. */
  ownWordsAnswer?: number;
};

export type QnAStepState = { answerId?: number; details?: string };

/** More are a list. */
const MOST_TILES = 8;

/** A question with one answer. */
export function QnAStepScreenContent({ route }: FlowStepScreenProps<QnAStepInput>) {
  const { question, questionSubtitle, answers, ownWordsAnswer } = route.params;
  const translate = useTranslate();
  const [{ answerId, details = '' }, setState] = useStepState<QnAStepState>(route.name);
  const hasOwnWords = answerId !== undefined && answerId === ownWordsAnswer;
  const list = {
    items: answers.map(({ id, value, text }) => ({ id: String(id), title: text, testID: value })),
    selectedItemId: answerId === undefined ? undefined : String(answerId),
    onSelect: (id: string) => setState({ answerId: Number(id) }),
  };
  const frame = {
    route,
    headerContent: <FlowContentTitle title={question} description={questionSubtitle} />,
    isNextEnabled: answerId !== undefined && (!hasOwnWords || details.trim() !== ''),
    onNextPress: useFlowStepCompleted(route.name),
  };
  const ownWords = hasOwnWords && (
    <CoreView marginTop={12}>
      <FormInput
        testID="own-words"
        label={translate('account-setup.own-words.label')}
        value={details}
        maxLength={100}
        autoFocusWhenEmpty
        onChange={(next) => setState({ details: next })}
      />
    </CoreView>
  );
  if (answers.length > MOST_TILES && !hasOwnWords)
    return <FlowStepContent {...frame} contentType="selectable-list" selectableListProps={list} />;
  return (
    <FlowStepContent {...frame}>
      <AnswerTiles {...list} />
      {ownWords}
    </FlowStepContent>
  );
}
