/*
 * Lays out the CFD portfolio as a flat list: it walks the stored section order and gives each
 * section that has a body a header, followed by its rows unless it is folded.
 */
import type { PortfolioSection } from '@/core/schemas/portfolioSettings';
import type { PortfolioItem, PortfolioItems } from '../portfolioItems';
import { usePortfolioSectionsStore } from '../portfolioSections';
import { useCfdPortfolioOpenPositionGroups, usePendingOrderItems } from './groups';
import { useRows } from './useRows';

/** All rows of a CFD account's portfolio, in the customer's order. */
export function useCfdPortfolioItems(): PortfolioItems {
  const { sections, collapsibleSectionsByType: collapsed } = usePortfolioSectionsStore();
  const positions = useCfdPortfolioOpenPositionGroups();
  const pendingOrders = usePendingOrderItems();
  return useRows<PortfolioItem>(() => {
    // With no open positions a single call to action takes their place, so the section is never a
    // bare header while unfolded.
    const bodies: Partial<Record<PortfolioSection, PortfolioItems>> = {
      cfdPositions: positions.length > 0 ? positions : [{ type: 'create-position-cta' }],
      allocation: [{ type: 'cfd-allocation' }],
    };
    return sections.flatMap((section): PortfolioItems => {
      if (section === 'pendingOrders') return pendingOrders;
      // Sections without an entry above, such as cash, yield no rows, although the stored order
      // may name them.
      const body = bodies[section];
      return body ? [{ type: 'section-header', sectionType: section }, ...(collapsed[section] ? [] : body)] : [];
    });
  }, [sections, collapsed, positions, pendingOrders]);
}
