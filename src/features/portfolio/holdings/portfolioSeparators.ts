/*
 * Gives the shared section separator and its height the portfolio's own names, and adds that
 * height to a section header's minimum when a separator stands on top.
 */
import { ListSectionSeparator, SectionSeparatorHeight } from '@/core/ui/components/SectionSeparator';
import { getGroupHeaderMinHeight } from '@/core/ui/GroupHeader';

export const PortfolioTabHorizontalSeparator = ListSectionSeparator;
export const PortfolioTabSectionHeaderSeparatorHeight = SectionSeparatorHeight;

/** @public */
export const getPortfolioTabSectionHeaderDefaultHeight = (hasTopSeparator: boolean): number =>
  getGroupHeaderMinHeight('large') + (hasTopSeparator ? PortfolioTabSectionHeaderSeparatorHeight : 0);
