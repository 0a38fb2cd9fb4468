import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useFocusEffect } from './screenFocus';
import { useOptionalScreenProps } from './screenProps';

type FlowName = 'incomingPortfolioTransfer' | 'pieImportExport' | 'pieRebalance' | 'pieSetUpAutoInvest';

/** Where in each flow the customer is, or has left it. */
const focusedScreens = new Map<FlowName, string>();

export const getCurrentFocusedScreen = (flow: FlowName): string | undefined => focusedScreens.get(flow);

/** Whoever finishes a flow clears it before closing: what remains tells where it was left. */
export const clearCurrentFocusedScreen = (flow: FlowName): void => void focusedScreens.delete(flow);

/** For the content of each of the flow's screens. */
const createReporter = (flow: FlowName, onFocus?: (screenId: string) => void) => (): void => {
  const screenId = useOptionalScreenProps()?.navigation?.screenId;
  const report = () => {
    if (screenId === undefined) return;
    focusedScreens.set(flow, screenId);
    onFocus?.(screenId);
  };
  useFocusEffect(report, [], { ignoreAppStateChanges: true });
};

export const useIncomingPortfolioTransferSetFocusedScreen = createReporter('incomingPortfolioTransfer', (step) =>
  AmplitudeLogger.logEvent('incoming-portfolio-transfer-flow-step-open', { step }),
);
export const usePieImportExportSetFocusedScreen = createReporter('pieImportExport');
export const usePieRebalanceSetFocusedScreen = createReporter('pieRebalance');
export const usePieSetUpAutoInvestSetFocusedScreen = createReporter('pieSetUpAutoInvest');
