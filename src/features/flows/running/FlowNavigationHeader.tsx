/*
 * Draws the bar above a flow's step: back button, title, close button and, if the flow displays
 * progress, how far the customer has come. The step comes from the screen's props and the rest
 * from the open flow in the store, where `getProgress` finds the path it turns into a percentage.
 * While no flow is open the buttons and title are still drawn, without progress.
 */
import { useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { ScreenHeaderBackButton, ScreenHeaderBar, ScreenHeaderCloseButton, ScreenHeaderDefaultTitleText } from '@/core/layout/ScreenHeader';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreButtonPresetConfigs } from '@/core/ui/CoreButton';
import { CoreView } from '@/core/ui/CoreView';
import { ProgressBar } from '@/core/ui/ProgressBar';
import { useColors } from '@/core/ui/theme';
import { FlowStepBehaviourById } from '../flowBehaviour';
import { type FlowStepId, getLikelyPathLength } from '../flowDefinitions';
import { selectOpenFlow } from '../flowsSlice';
import type { OpenFlowState } from '../flowState';
import { getFlowStepTitle } from '../flowStepScreen';

/** Steps whose header continues the brand's surface beneath it. */
const brandSteps: readonly FlowStepId[] = ['share-lending-step-how-it-works'];

/** From 0 to 100: what was done before, and of the rest the steps behind against those that probably follow. */
function getProgress({ flow, graphPath, lastStep, startingProgress = 0, stepsLeftBehind = 0 }: OpenFlowState, step: FlowStepId): number {
  // Counts the step itself. For B on the path A, B, C with two steps left behind, it is 2 + 1 + 1
  // = 4.
  const behind = stepsLeftBehind + graphPath.findIndex((entry) => entry.step === step) + 1;
  // At least one step stays ahead until the last, so a short estimate can't fill the bar early.
  const ahead = step === lastStep ? 0 : Math.max(1, getLikelyPathLength(flow, step, lastStep) - 1);
  // With 0.2 done before, one step behind and three ahead, this gives 100 * (0.2 + 0.8 * 0.25) =
  // 40.
  return 100 * (startingProgress + (1 - startingProgress) * (behind / (behind + ahead)));
}

export function FlowNavigationHeader({ step, navigation }: ScreenProps<{ step?: FlowStepId }>) {
  const colors = useColors();
  const translate = useTranslate();
  const insets = useContainerSafeAreaInsets();
  const flow = useReduxState(selectOpenFlow);
  // Must stay below the hooks, which have to run on each render. The empty view keeps the step
  // clear of the top inset.
  if (flow?.shouldHideNavigationHeader) return <CoreView height={insets.top} />;

  const isBrand = step !== undefined && brandSteps.includes(step);
  const color = isBrand ? colors.white : undefined;
  const hasProgress = step !== undefined && flow?.displaysProgress && !FlowStepBehaviourById[step]?.noProgressBar;
  // Both sides get the same width, so the title stays centred on the first screen, where the back
  // button is absent.
  const side = { width: CoreButtonPresetConfigs.Icon().height };
  return (
    <CoreView backgroundColor={isBrand ? 'brandBackground' : undefined}>
      <ScreenHeaderBar gap={4}>
        <CoreView {...side}>
          {navigation !== undefined && navigation.indexInStack > 0 && <ScreenHeaderBackButton navigation={navigation} color={color} />}
        </CoreView>
        <CoreView flex={1}>
          <ScreenHeaderDefaultTitleText textAlign="center" color={color}>
            {getFlowStepTitle(translate, step)}
          </ScreenHeaderDefaultTitleText>
        </CoreView>
        <CoreView {...side}>
          <ScreenHeaderCloseButton navigation={navigation} color={color} />
        </CoreView>
      </ScreenHeaderBar>
      {hasProgress && (
        <CoreView paddingHorizontal={20} paddingBottom={10}>
          <ProgressBar
            progress={getProgress(flow, step)}
            thickness="thin"
            progressColor={isBrand ? 'white' : 'positive'}
            backgroundColor={isBrand ? 'overlay' : 'stroke'}
          />
        </CoreView>
      )}
    </CoreView>
  );
}
