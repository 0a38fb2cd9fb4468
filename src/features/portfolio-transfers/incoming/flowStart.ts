import { useEffect } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { clearCurrentFocusedScreen, getCurrentFocusedScreen } from '@/core/layout/focusedFlowScreen';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import { useEventCallback, useOnce } from '@/core/util/hooks';
import { endIncomingTransfer } from '../incomingTransferFlow';
import { incomingPortfolioTransferBrokersScreen, incomingPortfolioTransferIntroScreen } from '../incomingTransferScreens';

/** The dashboard shows the intro, too, but is no part of the flow, which then begins with the brokers. */
const firstScreenIds = [incomingPortfolioTransferIntroScreen.id, incomingPortfolioTransferBrokersScreen.id];

/** Of the transfer that is being put together. */
let closeRunning: (() => void) | undefined;

/** The flow ends with the screen that it began on. There is one at a time: another that begins over it, as from a message, takes its place. */
export function useIncomingPortfolioTransferInitialStepEffect(sourceUI: string | undefined): void {
  const navigation = useOptionalScreenProps()?.navigation;
  const firstStep = useOnce(
    navigation?.indexInStack === 0 && firstScreenIds.includes(navigation.screenId) ? navigation.screenId : undefined,
  );
  const source = useOnce(sourceUI);
  const close = useEventCallback(() => navigation?.close());
  useEffect(() => {
    if (!firstStep) return;
    closeRunning?.();
    closeRunning = close;
    AmplitudeLogger.logEvent('incoming-portfolio-transfer-flow-open', { firstStep, sourceUI: source });
    return () => {
      if (closeRunning !== close) return;
      closeRunning = undefined;
      const step = getCurrentFocusedScreen('incomingPortfolioTransfer');
      if (step) AmplitudeLogger.logEvent('incoming-portfolio-transfer-flow-cancelled', { step });
      clearCurrentFocusedScreen('incomingPortfolioTransfer');
      endIncomingTransfer();
    };
  }, [firstStep, source, close]);
}
