import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { SocialScreenIds } from '@/core/layout/socialScreenIds';
import { InstrumentScreenIds } from '@/features/instruments/instrumentScreenIds';

/** How much of an instrument the customer holds at the other broker. Apart from the other steps, because the search opens it. */
export const incomingPortfolioTransferInstrumentDetailsScreen = registerScreen<{ ticker: string }>({
  id: 'incomingPortfolioTransferInstrumentDetails',
  header: { getLabel: (translate) => translate('portfolio-transfer.incoming.holding.quantity') },
  layouts: LayoutPresets.SingleColumn([...InstrumentScreenIds, ...SocialScreenIds]),
  content: lazy(() =>
    import('./incoming/IncomingPortfolioTransferInstrumentDetailsScreenContent').then(
      (module) => module.IncomingPortfolioTransferInstrumentDetailsScreenContent,
    ),
  ),
});
