import { useEffect } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { clearCurrentFocusedScreen, getCurrentFocusedScreen } from '@/core/layout/focusedFlowScreen';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import { useOnce } from '@/core/util/hooks';
import { endIncomingTransfer } from '../incomingTransferFlow';
import { incomingPortfolioTransferBrokersScreen, incomingPortfolioTransferIntroScreen } from '../incomingTransferScreens';

/** The dashboard shows the intro, too, but is no part of the flow, which then begins with the brokers. */
const firstScreenIds = [incomingPortfolioTransferIntroScreen.id, incomingPortfolioTransferBrokersScreen.id];

/** The flow ends with the screen that it began on. */
export function useIncomingPortfolioTransferInitialStepEffect(sourceUI: string | undefined): void {
  const navigation = useOptionalScreenProps()?.navigation;
  const firstStep = useOnce(
    navigation?.indexInStack === 0 && firstScreenIds.includes(navigation.screenId) ? navigation.screenId : undefined,
  );
  const source = useOnce(sourceUI);
  useEffect(() => {
    if (!firstStep) return;
    AmplitudeLogger.logEvent('incoming-portfolio-transfer-flow-open', { firstStep, sourceUI: source });
    return () => {
      const step = getCurrentFocusedScreen('incomingPortfolioTransfer');
      if (step) AmplitudeLogger.logEvent('incoming-portfolio-transfer-flow-cancelled', { step });
      clearCurrentFocusedScreen('incomingPortfolioTransfer');
      endIncomingTransfer();
    };
  }, [firstStep, source]);
}
