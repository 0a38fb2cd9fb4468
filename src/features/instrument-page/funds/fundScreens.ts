import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { getInstrument } from '@/features/instruments/instrumentsStore';

const getName = (ticker: string) => getInstrument(ticker)?.shortName ?? '';

/** What a fund holds, by holdings, sectors and regions. */
export const etfAllocationsScreen = registerScreen<{ ticker: string }>({
  id: 'etfAllocations',
  header: { getTitle: (translate, { ticker }) => translate('etf-allocations-screen.title', { instrument: getName(ticker) }) },
  layouts: LayoutPresets.SingleColumn(['etfAssetAllocationAllHoldings']),
  content: lazy(() => import('./EtfAllocationsScreenContent').then((module) => module.EtfAllocationsScreenContent)),
  persistableParams: ['ticker'],
});

export const etfAssetAllocationAllHoldingsScreen = registerScreen<{ ticker: string }>({
  id: 'etfAssetAllocationAllHoldings',
  header: { getTitle: (translate, { ticker }) => translate('etf-holdings-screen.title', { instrument: getName(ticker) }) },
  content: lazy(() =>
    import('./EtfAssetAllocationAllHoldingsScreenContent').then((module) => module.EtfAssetAllocationAllHoldingsScreenContent),
  ),
  persistableParams: ['ticker'],
});
