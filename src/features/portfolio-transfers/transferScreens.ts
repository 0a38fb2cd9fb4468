import type { Translate } from '@/core/l10n/translate';
import { createDefaultCashIsaLayout } from '@/core/layout/cashIsaLayout';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { MainTabId } from '@/core/layout/mainTabIds';
import { registerScreen } from '@/core/layout/registerScreen';
import { ScrolledTitle } from '@/core/ui/pages/pageTitle';

const dashboard = {
  header: {
    getTitle: (translate: Translate) => translate('more-tab.item.portfolio-transfers'),
    buttons: [
      lazy(() => import('./dashboard/PortfolioTransfersInfoButton').then((module) => module.PortfolioTransfersInfoButton)),
    ] as const,
  },
  content: lazy(() =>
    import('./dashboard/PortfolioTransfersDashboardScreenContent').then((module) => module.PortfolioTransfersDashboardScreenContent),
  ),
};
const detailsScreenIds = ['portfolioTransferDetails', 'portfolioTransferInstrumentDeatils', 'portfolioTransferSubmitted'];

export const portfolioTransfersDashboardScreen = registerScreen({
  id: 'portfolioTransfersDashboard',
  ...dashboard,
  layouts: LayoutPresets.SingleColumn([...detailsScreenIds, 'outgoingPortfolioTransferSteps', 'faq']),
});

registerScreen({ id: MainTabId.cashIsaPortfolioTransfers, ...dashboard, defaultParams: {}, layouts: createDefaultCashIsaLayout() });

/** How holdings leave for another broker: it is that one who asks for them. */
export const outgoingPortfolioTransferStepsScreen = registerScreen({
  id: 'outgoingPortfolioTransferSteps',
  header: { getLabel: (translate) => translate('portfolio-transfer.out.steps.title') },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() =>
    import('./outgoing/OutgoingPortfolioTransferStepsScreenContent').then((module) => module.OutgoingPortfolioTransferStepsScreenContent),
  ),
});

/** How far a transfer is, and what belongs to it. */
export const portfolioTransferDetailsScreen = registerScreen<{ transferId: number; sourceUI: string }>({
  id: 'portfolioTransferDetails',
  header: { getTitle: (translate) => translate('label.your-transfer') },
  layouts: LayoutPresets.SingleColumn(detailsScreenIds),
  content: lazy(() =>
    import('./details/PortfolioTransferDetailsScreenContent').then((module) => module.PortfolioTransferDetailsScreenContent),
  ),
});

/** What the customer has paid for an instrument on its way. */
export const portfolioTransferInstrumentDetailsScreen = registerScreen<{ transferId: number; ticker: string }>({
  id: 'portfolioTransferInstrumentDeatils',
  header: { getLabel: (translate) => translate('portfolio-transfer.price.title'), TitleComponent: ScrolledTitle },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() =>
    import('./details/PortfolioTransferInstrumentDetailsScreenContent').then(
      (module) => module.PortfolioTransferInstrumentDetailsScreenContent,
    ),
  ),
});

/** The end of every flow in which the customer signs. */
export const portfolioTransferSubmittedScreen = registerScreen({
  id: 'portfolioTransferSubmitted',
  header: { getLabel: (translate) => translate('portfolio-transfer.submitted.title') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./signature/PortfolioTransferSuccess').then((module) => module.PortfolioTransferSubmittedScreenContent)),
});

export type CompletedTransfers = {
  isStocksTransfer: boolean;
  /** Something hasn't come, and won't. */
  isInPart: boolean;
  /** Where all of it came from, or where a part of it stays. */
  brokers: readonly string[];
  /** Of those with holdings: what was paid for them is worth a look. */
  transferIds: readonly number[];
  sourceUI: string;
};

export const portfolioTransferCompletedScreen = registerScreen<CompletedTransfers>({
  id: 'portfolioTransferCompleted',
  header: { getLabel: (translate) => translate('portfolio-transfer.completed.label') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./signature/PortfolioTransferSuccess').then((module) => module.PortfolioTransferCompletedScreenContent)),
});
