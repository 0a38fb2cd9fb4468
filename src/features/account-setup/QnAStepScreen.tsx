import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import type { FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { getOpenFlow, setStepStateCreator } from '@/features/flows/flowsSlice';
import { FlowContentTitle, FlowStepContent } from '@/features/flows/FlowStepContent';
import { useFlowStepCompleted } from '@/features/flows/flowSteps';

export type QnAStepInput = {
  questionKey: string;
  question: string;
  questionSubtitle?: string;
  answers: readonly { id: number; value: string; text: string }[];
  customScreenHeaderTitle?: string;
};

export type QnAStepState = { answerId?: number };

/** A question with one answer. */
export function QnAStepScreen({ route }: FlowStepScreenProps<QnAStepInput>) {
  const { question, questionSubtitle, answers } = route.params;
  const { answerId } = (useReduxState(getOpenFlow)?.visitedSteps[route.name]?.state ?? {}) as QnAStepState;
  const setState = useReduxAction(setStepStateCreator<QnAStepState>(route.name));
  return (
    <FlowStepContent
      route={route}
      contentType="selectable-list"
      headerContent={<FlowContentTitle title={question} description={questionSubtitle} />}
      onNextPress={useFlowStepCompleted(route.name)}
      selectableListProps={{
        items: answers.map(({ id, value, text }) => ({ id: String(id), title: text, testID: value })),
        selectedItemId: answerId === undefined ? undefined : String(answerId),
        onSelect: (id) => setState({ answerId: Number(id) }),
      }}
    />
  );
}
