/*
 * Builds the row list of an equity account's portfolio from store hooks and the caller's options.
 * Data goes through two stages: useInvestmentsItems assembles the body of the investments section,
 * then useEquityPortfolioItems sets that body among the other sections in the stored order, with
 * headers and folding. The rows are plain descriptors with a type, so what is shown is decided
 * here and not how it is drawn. The pie tile and the new-pie button share one threshold, which
 * keeps them from appearing together.
 */
import type { PortfolioSection } from '@/core/schemas/portfolioSettings';
import { useHadPies } from '@/features/pies/hasPiesCache';
import { useHasFetchedAllPies, usePiesCount } from '@/features/pies/pieStore';
import { useIsaReplaceableFundsVisible } from '@/features/tax/IsaReplaceableFunds';
import { useIsaAllowanceVisible, useSippContributionsVisible } from '@/features/tax/wrapperSections';
import { useHasManualPositions, useManualPositionsCount } from '@/store/account/positions';
import { useCardsFeatureFlags } from '@/store/customer/cardsFeatureFlags';
import { usePendingOrderItems } from '../holdings/groups';
import type { PortfolioItem, PortfolioItems } from '../holdings/portfolioItems';
import { useRows } from '../holdings/useRows';
import { usePortfolioAnalysisSectionVisible } from '../sections/portfolioAnalysisSection';
import { usePortfolioSectionsStore } from '../sections/portfolioSections';

/** Investments by hand up to which a pie is suggested beside them. */
const MOST_INVESTMENTS_WITH_TILE = 5;

/**
 * A pie count of 0 may just mean that the pies have not arrived, so it counts only once they are
 * fetched or the cache says there were none. The comparison with false is strict: an undefined
 * answer from the cache is not taken for "none". With no pies, 5 investments still give the tile
 * and 6 do not.
 */
function useIsEligibleForCreatePieTile(): boolean {
  const hasFetched = useHasFetchedAllPies();
  const hadNone = useHadPies() === false;
  const hasPies = usePiesCount() > 0;
  const count = useManualPositionsCount();
  return (hasFetched || hadNone) && !hasPies && count <= MOST_INVESTMENTS_WITH_TILE;
}

/** Where no tile invites to one any more. */
export const useHasNewPieButton = (): boolean => {
  // Any pie, or a sixth investment, brings the button. With 3 investments and the pies still
  // unknown there is neither button nor tile.
  const hasPies = usePiesCount() > 0;
  return useManualPositionsCount() > MOST_INVESTMENTS_WITH_TILE || hasPies;
};

/** The cash section shows its pots only where there are cards. */
export const useShouldDisplayPortfolioPots = (): boolean => useCardsFeatureFlags().isCardFeatureEnabled;

type Options = {
  searchQuery: string;
  investments: PortfolioItems;
  shouldShowClearFiltersIfNoResults: boolean;
  shouldShowInvestmentsRetryItem: boolean;
  shouldShowPiesRetryItem: boolean;
  shouldShowAllocationSection: boolean;
  isPortfolioLoading: boolean;
};

/**
 * Body of the investments section, without its header. The retry rows come last and do not depend
 * on the rest, so an account with nothing loaded can still show them.
 */
function useInvestmentsItems(options: Options): PortfolioItems {
  const { searchQuery, investments, shouldShowClearFiltersIfNoResults, shouldShowInvestmentsRetryItem, shouldShowPiesRetryItem } = options;
  const hasPositions = useHasManualPositions();
  const hasPies = usePiesCount() > 0;
  // A search hides the tile, so that it does not stand among results.
  const hasTile = useIsEligibleForCreatePieTile() && searchQuery === '';
  // Looks at what the account holds, not at what the filters leave: the toolbar has to stay when a
  // search matches nothing, or the query could not be changed there.
  const hasAny = hasPositions || hasPies;
  return useRows<PortfolioItem>(() => {
    const items: PortfolioItem[] = [];
    if (hasAny) items.push({ type: 'investments-toolbar' });
    if (hasTile) items.push({ type: 'create-pie-cta' });
    // With holdings but an empty list, one row says so, worded by whether filters could be the
    // cause. Without holdings neither branch adds a row, which leaves the tile or the retry rows
    // to fill the section.
    if (investments.length > 0) items.push(...investments);
    else if (hasAny) items.push({ type: shouldShowClearFiltersIfNoResults ? 'no-results-with-active-filters' : 'no-results' });
    if (shouldShowInvestmentsRetryItem) items.push({ type: 'retry-investments' });
    if (shouldShowPiesRetryItem) items.push({ type: 'retry-pies' });
    return items;
  }, [hasAny, hasTile, investments, shouldShowClearFiltersIfNoResults, shouldShowInvestmentsRetryItem, shouldShowPiesRetryItem]);
}

/** All rows of an Invest, ISA or pension account's portfolio, in the customer's order. */
export function useEquityPortfolioItems(options: Options): PortfolioItems {
  const { sections, collapsibleSectionsByType: collapsed } = usePortfolioSectionsStore();
  const investments = useInvestmentsItems(options);
  const pendingOrders = usePendingOrderItems();
  const hasPots = useShouldDisplayPortfolioPots();
  const hasAnalysis = usePortfolioAnalysisSectionVisible();
  const hasReplaceableFunds = useIsaReplaceableFundsVisible();
  const hasIsaAllowance = useIsaAllowanceVisible();
  const hasContributions = useSippContributionsVisible();
  const { shouldShowAllocationSection: hasAllocation, isPortfolioLoading } = options;
  return useRows<PortfolioItem>(() => {
    // The hooks above have run by now, so this early end does not change their order between
    // renders.
    if (isPortfolioLoading) return [];
    // An empty array and undefined differ here: the first keeps the section's header with nothing
    // under it, as for cash without cards, the second drops the header too.
    const bodies: Partial<Record<PortfolioSection, PortfolioItems>> = {
      cash: hasPots ? [{ type: 'cash' }] : [],
      investments,
      portfolioAnalysis: hasAnalysis ? [{ type: 'portfolio-analysis' }] : undefined,
      allocation: hasAllocation ? [{ type: 'allocation' }] : undefined,
      isaReplaceableFunds: hasReplaceableFunds ? [{ type: 'isa-replaceable-funds' }] : undefined,
      isaAllowance: hasIsaAllowance ? [{ type: 'isa-allowance' }] : undefined,
      sippContributions: hasContributions ? [{ type: 'sipp-allowance' }] : undefined,
    };
    return sections.flatMap((section): PortfolioItems => {
      // Pending orders are passed on as they come: no header is added and no folded state applied
      // at this point.
      if (section === 'pendingOrders') return pendingOrders;
      const body = bodies[section];
      // Folding removes the body but keeps the header, from which it can be unfolded. Sections
      // cash and investments, with cash folded and two investments, give four rows: the cash
      // header, the investments header and the two investments.
      return body ? [{ type: 'section-header', sectionType: section }, ...(collapsed[section] ? [] : body)] : [];
    });
  }, [
    sections,
    collapsed,
    investments,
    pendingOrders,
    hasPots,
    hasAnalysis,
    hasReplaceableFunds,
    hasIsaAllowance,
    hasContributions,
    hasAllocation,
    isPortfolioLoading,
  ]);
}
