/*
 * Offers the sorting options for the investments or for the allocation, with the flyout's mode
 * deciding which of two store fields is read and written. A press closes the flyout first and
 * applies the option after a short wait, provided the session is still the same.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import type { PortfolioInvestmentsSorting } from '@/core/schemas/portfolioSettings';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import {
  logEquityPortfolioOptions,
  setAndStoreAllocationSortingOption,
  setAndStoreSortingOption,
  useEquityPortfolioTabStore,
} from '../equityPortfolioTabStore';
import { PortfolioSortingOptionsListContent } from './PortfolioSortingOptionsListContent';

/** The rows move once the flyout has gone, so that the customer sees it. */
const DELAY = 200;

/**
 * Each mode has its own setter and its own event, so sorting one list leaves the other alone. Only
 * the allocation event is given the option here.
 */
function choose(mode: 'portfolio' | 'allocation', option: PortfolioInvestmentsSorting): void {
  if (mode === 'portfolio') {
    setAndStoreSortingOption(option);
    logEquityPortfolioOptions('sorting-changed');
  } else {
    setAndStoreAllocationSortingOption(option);
    AmplitudeLogger.logEvent('invest-portfolio-allocation-sorting-changed', { sorting: option });
  }
}

export function EquityPortfolioSortingFlyoutContent({ mode, close }: FlyoutContentProps<{ mode: 'portfolio' | 'allocation' }>) {
  const insets = useContainerSafeAreaInsets();
  // Must read the field that choose writes for the same mode, or the marked row would not follow
  // the press.
  const selected = useEquityPortfolioTabStore((state) =>
    mode === 'portfolio' ? state.selectedSortingOption : state.selectedAllocationSortingOption,
  );
  return (
    <CoreView paddingBottom={getFooterBottomOffset(insets)}>
      <PortfolioSortingOptionsListContent
        selectedOption={selected}
        onOptionPress={(option) => {
          // The stamp is taken at the press, before the wait. If the session has changed when the
          // timer fires, choose is skipped and the option is not stored for whoever is signed in
          // by then.
          const session = getSessionStamp();
          close();
          setTimeout(() => isCurrentSession(session) && choose(mode, option), DELAY);
        }}
      />
    </CoreView>
  );
}
