/*
 * Defines the kinds of rows a portfolio list can hold, as a union told apart by type, together
 * with the key and the sort order they need. Most rows carry just an id or ticker, by which the
 * record is found elsewhere. The key extractor joins the type with that id, and the comparer works
 * on sortable records made from holdings, not on the rows themselves.
 */
import type { Pie } from '@/core/schemas/pies';
import type { PortfolioInvestmentsSorting, PortfolioSection } from '@/core/schemas/portfolioSettings';

// The rows of the portfolios' lists. Each shows the record that it names, and follows it by itself.

export type GroupPlace = { isFirstItemInGroup: boolean; isLastItemInGroup: boolean };

export type SectionHeaderItem = { type: 'section-header'; sectionType: PortfolioSection };
export type PendingOrderGroupItem =
  | { type: 'pending-order-group-header'; ticker: string }
  | ({ type: 'pending-order-group-item'; orderId: string; ticker: string } & GroupPlace);
export type PositionGroupItem =
  | { type: 'position-group-header'; ticker: string }
  | ({ type: 'position-group-item'; positionId: string; ticker: string } & GroupPlace);
/** The last of its section has no line beneath it. */
export type InvestmentItem = { type: 'investment'; ticker: string; isLast?: true };
/**
 * Unlike the other rows, this one carries the record itself, so a changed pie makes for a changed
 * row.
 */
export type PieItem = { type: 'pie'; pie: Pie; isLast?: true };

/** Each of these stands in a list once at most. */
type SingleItem = {
  type:
    | 'investments-toolbar'
    | 'create-pie-cta'
    | 'no-results'
    | 'no-results-with-active-filters'
    | 'retry-investments'
    | 'retry-pies'
    | 'empty-investments'
    | 'cash'
    | 'allocation'
    | 'portfolio-analysis'
    | 'isa-replaceable-funds'
    | 'isa-allowance'
    | 'sipp-allowance'
    | 'create-position-cta'
    | 'cfd-allocation';
};

export type PortfolioItem = SectionHeaderItem | PendingOrderGroupItem | PositionGroupItem | InvestmentItem | PieItem | SingleItem;
export type PortfolioItems = readonly PortfolioItem[];

function getKeySuffix(item: PortfolioItem): string | number {
  switch (item.type) {
    case 'section-header':
      return item.sectionType;
    case 'investment':
    case 'pending-order-group-header':
    case 'position-group-header':
      return item.ticker;
    case 'pie':
      return item.pie.id;
    case 'pending-order-group-item':
      return item.orderId;
    case 'position-group-item':
      return item.positionId;
    default:
      // The type alone is enough for a key here, as such a row stands in a list once at most. A
      // new kind of row that can repeat needs a case of its own above.
      return '';
  }
}
/**
 * The type keeps rows of one ticker apart: an investment in X is "investment-X", a header for it
 * "position-group-header-X".
 */
export const portfolioKeyExtractor = (item: PortfolioItem): string => `${item.type}-${getKeySuffix(item)}`;

type Sortable = { name: string; value: number; ppl: number; /** In milliseconds. */ investmentDate: number };

/** The greatest first; equals by their names. */
export function portfolioInvestmentItemsComparer(a: Sortable, b: Sortable, option: PortfolioInvestmentsSorting): number {
  // Alphabetical has no field, so the comparison goes straight to the names.
  const key = { value: 'value', ppl: 'ppl', 'investment-date': 'investmentDate', alphabetical: undefined } as const;
  const field = key[option];
  // With a at 50 and b at 80 the result is 30, which is positive and puts b first. Equal figures
  // fall through to the names, which run from A to Z.
  if (field && a[field] !== b[field]) return b[field] - a[field];
  const [name, other] = [a.name.toLowerCase(), b.name.toLowerCase()];
  return name < other ? -1 : name > other ? 1 : 0;
}
