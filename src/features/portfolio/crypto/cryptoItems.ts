/*
 * Turns the state of a crypto account into the flat list of rows its portfolio shows. Loading and
 * failure are settled first and replace all sections. After that the stored order of sections
 * decides what follows what, and a collapsed section keeps only its header.
 */
import type { PortfolioSection } from '@/core/schemas/portfolioSettings';
import { useAccountTradingDataFailedWithNoData } from '@/store/account/accountTradingData';
import { usePendingOrderItems } from '../holdings/groups';
import { useIsCryptoPortfolioInitiallyLoading } from '../holdings/loading';
import type { PortfolioItem, PortfolioItems } from '../holdings/portfolioItems';
import { useRows } from '../holdings/useRows';
import { usePortfolioSectionsStore } from '../sections/portfolioSections';

type Options = {
  /** Before the search. */
  hasInvestmentsUnfiltered: boolean;
  /**
   * What the search has left, which may be empty while hasInvestmentsUnfiltered is true.
   */
  investments: PortfolioItems;
  shouldShowAllocationSection: boolean;
};

/** All rows of a crypto account's portfolio, in the customer's order. */
export function useCryptoPortfolioItems({ hasInvestmentsUnfiltered, investments, shouldShowAllocationSection }: Options): PortfolioItems {
  const { sections, collapsibleSectionsByType: collapsed } = usePortfolioSectionsStore();
  const pendingOrders = usePendingOrderItems();
  const isLoading = useIsCryptoPortfolioInitiallyLoading();
  const hasFailed = useAccountTradingDataFailedWithNoData();
  return useRows<PortfolioItem>(() => {
    // Loading is tested before failure, so the retry row can't appear while the first load is
    // running.
    if (isLoading) return [];
    if (hasFailed) return [{ type: 'retry-investments' }];
    // Used only when there are investments before the search, so 'no-results' never stands for an
    // account that holds nothing.
    const found: PortfolioItems = investments.length > 0 ? investments : [{ type: 'no-results' }];
    // An empty array and undefined differ here: cash with [] still gets its header, while an
    // undefined allocation vanishes together with its header. A section without an entry vanishes
    // too.
    const bodies: Partial<Record<PortfolioSection, PortfolioItems>> = {
      cash: [],
      investments: hasInvestmentsUnfiltered ? [{ type: 'investments-toolbar' }, ...found] : [{ type: 'empty-investments' }],
      allocation: shouldShowAllocationSection ? [{ type: 'allocation' }] : undefined,
    };
    return sections.flatMap((section): PortfolioItems => {
      if (section === 'pendingOrders') return pendingOrders;
      const body = bodies[section];
      return body ? [{ type: 'section-header', sectionType: section }, ...(collapsed[section] ? [] : body)] : [];
    });
  }, [sections, collapsed, pendingOrders, isLoading, hasFailed, investments, hasInvestmentsUnfiltered, shouldShowAllocationSection]);
}
