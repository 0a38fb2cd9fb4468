/*
 * Puts an introduction before the first picture step of the opt-in flow, within the same step. The
 * flow opens with its navigation header hidden. Going on logs the introduction as seen, swaps in
 * the picture page and brings the header back, while declining closes the flow. In another mode
 * the picture page appears at once.
 */
import { useState } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { ShareLendingMsImage } from '@/core/ui/images/moneyImages';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import type { FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { flowsSlice, selectOpenFlow } from '@/features/flows/flowsSlice';
import { type FlowNetworkImageStepInput, FlowNetworkImageStepScreenContent } from './FlowNetworkImageStepScreenContent';

const PICTURE = { width: 330, height: 330 };

/** Whoever is to decide is first told what it is about, on a page of its own. */
export function ShareLendingFlowHowItWorksStepScreenContent(props: FlowStepScreenProps<FlowNetworkImageStepInput>) {
  const flow = useReduxState(selectOpenFlow);
  const hideHeader = useReduxAction(flowsSlice.actions.setShouldHideNavigationHeader);
  const leave = useReduxAction(flowsSlice.actions.close);
  // Decided once, when the step mounts. Were it read anew at each render, a flow that is being
  // closed and no longer found in the store would swap the introduction for the picture page on
  // its way out.
  const [hasIntro] = useState(flow?.flow === 'share-lending' && flow.customFlowData.mode === 'opt-in');
  // Local to the mounted screen, so a new mount in opt-in mode starts with the introduction again.
  const [isIntroVisible, setIsIntroVisible] = useState(hasIntro);
  if (!hasIntro) return <FlowNetworkImageStepScreenContent {...props} />;
  // The fade belongs to the change from the introduction, so a flow that never had one shows its
  // page without it.
  if (!isIntroVisible) {
    return (
      <CoreAnimations.FadeIn flex={1}>
        <FlowNetworkImageStepScreenContent {...props} />
      </CoreAnimations.FadeIn>
    );
  }
  const goOn = () => {
    // The introduction isn't a step of the flow and gets no event from it, so it logs one itself.
    // Number 0 puts it ahead of the flow's own steps.
    AmplitudeLogger.logEvent('share-lending-step-intro', {
      sourceUI: flow?.sourceUI,
      flowMode: 'opt-in',
      flowSessionId: flow?.sessionId,
      flowStepId: 'intro',
      flowStepNumber: 0,
    });
    // The page and the header change together, as the introduction is meant to be seen without a
    // header and the page after it needs one.
    setIsIntroVisible(false);
    hideHeader(false);
  };
  return <Intro onPress={goOn} onLeave={() => leave(undefined)} />;
}

/** No header leads away from it. */
function Intro({ onPress, onLeave }: { onPress: () => void; onLeave: () => void }) {
  const translate = useTranslate();
  return (
    <CoreScrollView
      testID="share-lending-intro"
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center', alignItems: 'center', gap: 12, padding: DefaultScrollViewPadding }}
      bottomActionsProps={{
        primaryButton: { text: translate('share-lending.intro.button'), onPress, testID: 'share-lending-intro-button' },
        secondaryButton: { text: translate('UIControls.notNow'), onPress: onLeave },
      }}
    >
      <ShareLendingMsImage forceDimensions={PICTURE} />
      <CoreText.Heading textAlign="center" lineHeight="compact" role="heading" marginTop={4}>
        {translate('share-lending.intro.title')}
      </CoreText.Heading>
      <CoreText.ContentLight textAlign="center" paddingHorizontal={10}>
        {translate('share-lending.intro.description')}
      </CoreText.ContentLight>
      <CoreText.DescriptionLight textAlign="center" color="text2" paddingHorizontal={10}>
        {translate('share-lending.intro.risks')}
      </CoreText.DescriptionLight>
    </CoreScrollView>
  );
}
