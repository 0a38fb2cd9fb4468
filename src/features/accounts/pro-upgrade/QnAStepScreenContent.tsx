import type { ComponentType } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useShakeableRef } from '@/core/ui/animations/Shakeable';
import { SelectableList } from '@/core/ui/components/SelectableList';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import type { FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import type { FlowStepId } from '@/features/flows/flowDefinitions';
import { FlowContentTitle, FlowStepContent } from '@/features/flows/FlowStepContent';
import { completeFlowStep } from '@/features/flows/flowSteps';
import { useStepState } from '@/features/flows/useStepState';

type Input = { title: string; subtitle?: string; items: readonly { id: 'YES' | 'NO'; title: string; isCorrect: boolean }[] };

/** Only the right answer leads on; with the other the customer keeps their protection, and is told so. */
export const getProUpgradeQnAStepScreen = (step: FlowStepId): ComponentType<FlowStepScreenProps<Input>> =>
  function ProUpgradeQnAStepScreenContent({ route }) {
    const { title, subtitle, items } = route.params;
    const translate = useTranslate();
    const [{ answerId }, change] = useStepState<{ answerId?: string }>(step);
    const chosen = items.find(({ id }) => id === answerId);
    const shakeable = useShakeableRef();
    return (
      <FlowStepContent
        route={route}
        headerContent={<FlowContentTitle title={title} description={subtitle} />}
        isNextEnabled={chosen?.isCorrect ?? false}
        onNextPress={() => (chosen?.isCorrect ? completeFlowStep(step) : shakeable.current?.shake(chosen ? undefined : 'choice'))}
      >
        <CoreAnimations.Shakeable ref={shakeable}>
          <SelectableList
            noScroll
            style={{ marginHorizontal: -DefaultScrollViewPadding }}
            items={items.map(({ id, title: text }) => ({ id, title: text, testID: `answer-${id}` }))}
            selectedItemId={answerId}
            onSelect={(id) => change({ answerId: id })}
            topmostSeparator="hidden"
            bottommostSeparator="hidden"
          />
          {chosen && !chosen.isCorrect && (
            <CoreView marginTop={20} padding={15} borderRadius={15} backgroundColor="altBackground">
              <CoreText.DescriptionRegular>{translate('pro-upgrade.stay-as-you-are')}</CoreText.DescriptionRegular>
            </CoreView>
          )}
        </CoreAnimations.Shakeable>
      </FlowStepContent>
    );
  };
