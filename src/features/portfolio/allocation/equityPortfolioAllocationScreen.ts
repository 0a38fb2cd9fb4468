/*
 * Registers the allocation screen, whose content is imported lazily, and restores the account's
 * saved sorting before it opens.
 */
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { useEquityPortfolioTabStore } from '../equityPortfolioTabStore';
import { getAccountSetting } from '../sections/accountSettings';

/** What the account holds, by its share in the whole. */
export const equityPortfolioAllocationScreen = registerScreen<{ sourceUI?: string }>({
  id: 'equityPortfolioAllocation',
  header: { getTitle: (translate) => translate('InstrumentFundamentals.assetAllocation.title') },
  defaultParams: { sourceUI: 'more-details-button' },
  layouts: LayoutPresets.SingleColumn(['equityPortfolioAllocation', 'instrument']),
  content: lazy(() => import('./EquityPortfolioAllocationScreenContent').then((module) => module.EquityPortfolioAllocationScreenContent)),
  // The saved option goes into the tab's store, so the content can read it from there. Without a
  // saved one the store keeps the option it has, which may be one picked earlier in the session.
  onWillOpen() {
    const sorting = getAccountSetting('equityAllocationSortingOptionByAccountId');
    if (sorting) useEquityPortfolioTabStore.getState().setSelectedAllocationSortingOption(sorting);
  },
});
