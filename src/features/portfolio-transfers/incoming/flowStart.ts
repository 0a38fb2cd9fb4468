import { useEffect } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { clearCurrentFocusedScreen, getCurrentFocusedScreen } from '@/core/layout/focusedFlowScreen';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import { useAskBeforeLosing } from '@/core/ui/components/useAskBeforeLosing';
import { useEventCallback, useOnce } from '@/core/util/hooks';
import { endIncomingTransfer, useIncomingPortfolioTransferFlowStore } from '../incomingTransferFlow';
import { incomingPortfolioTransferBrokersScreen, incomingPortfolioTransferIntroScreen } from '../incomingTransferScreens';
import { createOnlyFlow } from './createOnlyFlow';

/** The dashboard shows the intro, too, but is no part of the flow, which then begins with the brokers. */
const firstScreenIds = [incomingPortfolioTransferIntroScreen.id, incomingPortfolioTransferBrokersScreen.id];

const begin = createOnlyFlow();

/** The flow ends with the screen that it began on. */
export function useIncomingPortfolioTransferInitialStepEffect(sourceUI: string | undefined): void {
  const navigation = useOptionalScreenProps()?.navigation;
  const firstStep = useOnce(
    navigation?.indexInStack === 0 && firstScreenIds.includes(navigation.screenId) ? navigation.screenId : undefined,
  );
  const source = useOnce(sourceUI);
  const noteSaved = useAskBeforeLosing(() => {
    const { clientId, instruments } = useIncomingPortfolioTransferFlowStore.getState();
    return firstStep !== undefined && (clientId.trim() !== '' || instruments.length > 0);
  });
  const close = useEventCallback(() => {
    // For another that goes on with the same answers
    noteSaved();
    navigation?.close();
  });
  useEffect(() => {
    if (!firstStep) return;
    const end = begin(close, () => {
      const step = getCurrentFocusedScreen('incomingPortfolioTransfer');
      if (step) AmplitudeLogger.logEvent('incoming-portfolio-transfer-flow-cancelled', { step });
      clearCurrentFocusedScreen('incomingPortfolioTransfer');
      endIncomingTransfer();
    });
    AmplitudeLogger.logEvent('incoming-portfolio-transfer-flow-open', { firstStep, sourceUI: source });
    return end;
  }, [firstStep, source, close]);
}
