import { useTranslate } from '@/core/l10n/useTranslate';
import { useShakeableRef } from '@/core/ui/animations/Shakeable';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreCheckBox } from '@/core/ui/CoreCheckBox';
import { CoreText } from '@/core/ui/CoreText';
import type { FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { FlowContentTitle, FlowStepContent } from '@/features/flows/FlowStepContent';
import { completeFlowStep } from '@/features/flows/flowSteps';
import { useStepState } from '@/features/flows/useStepState';

/** What a professional client gives up: nobody goes on without having said that they know. */
export function OverviewStepScreenContent({ route }: FlowStepScreenProps<{ subtitle: string; description: string }>) {
  const { subtitle, description } = route.params;
  const [{ isNextEnabled = false }, change] = useStepState<{ isNextEnabled: boolean }>(route.name);
  const shakeable = useShakeableRef();
  return (
    <FlowStepContent
      route={route}
      headerContent={<FlowContentTitle title={subtitle} />}
      isNextEnabled={isNextEnabled}
      onNextPress={() => (isNextEnabled ? completeFlowStep(route.name) : shakeable.current?.shake('consent'))}
      contentContainerStyle={{ gap: 20 }}
    >
      <CoreText.ContentLight>{description}</CoreText.ContentLight>
      <CoreAnimations.Shakeable ref={shakeable}>
        <CoreCheckBox
          state={isNextEnabled ? 'checked' : 'unchecked'}
          onPress={() => change({ isNextEnabled: !isNextEnabled })}
          RightContentComponent={Statement}
          testID="pro-upgrade-overview-understood"
        />
      </CoreAnimations.Shakeable>
    </FlowStepContent>
  );
}

const Statement = () => <CoreText.ContentLight flex={1}>{useTranslate()('pro-upgrade.overview.understood')}</CoreText.ContentLight>;
