/*
 * Builds the flat list of rows for a CFD portfolio out of open positions, pending orders, free
 * funds and the stored section settings. The order of sections decides the order of rows. A
 * section without a body adds nothing, and a collapsed one keeps only its header.
 */
import type { PortfolioSection } from '@/core/schemas/portfolioSettings';
import { useCompareCfdFreeFunds } from '@/store/account/cash';
import { useCfdPortfolioOpenPositionGroups, usePendingOrderItems } from '../holdings/groups';
import type { PortfolioItem, PortfolioItems } from '../holdings/portfolioItems';
import { useRows } from '../holdings/useRows';
import { usePortfolioSectionsStore } from '../sections/portfolioSections';

/** All rows of a CFD account's portfolio, in the customer's order. */
export function useCfdPortfolioItems(): PortfolioItems {
  const { sections, collapsibleSectionsByType: collapsed } = usePortfolioSectionsStore();
  const positions = useCfdPortfolioOpenPositionGroups();
  const pendingOrders = usePendingOrderItems();
  // The selector reduces the funds to a yes or no. A negative amount counts as funds too, since
  // only zero gives false.
  const hasFreeFunds = useCompareCfdFreeFunds((free) => free !== 0);
  return useRows<PortfolioItem>(() => {
    const bodies: Partial<Record<PortfolioSection, PortfolioItems>> = {
      cfdPositions: positions.length > 0 ? positions : [{ type: 'create-position-cta' }],
      // Without any money its title would stand above nothing.
      allocation: positions.length > 0 || hasFreeFunds ? [{ type: 'cfd-allocation' }] : undefined,
    };
    return sections.flatMap((section): PortfolioItems => {
      // Pending orders get no section-header here and ignore the collapsed setting, so an empty
      // list of them adds no row.
      if (section === 'pendingOrders') return pendingOrders;
      const body = bodies[section];
      return body ? [{ type: 'section-header', sectionType: section }, ...(collapsed[section] ? [] : body)] : [];
    });
  }, [sections, collapsed, positions, pendingOrders, hasFreeFunds]);
}
