import { z } from 'zod';

export const EquityInvestmentsFiltersArray = ['manual', 'pies'] as const;
export const EquityInvestmentsFilterSchema = z.enum(EquityInvestmentsFiltersArray);
export type EquityInvestmentsFilter = z.infer<typeof EquityInvestmentsFilterSchema>;

export const PortfolioInvestmentsSortingOptions = ['alphabetical', 'value', 'ppl', 'investment-date'] as const;
export const PortfolioInvestmentsSortingSchema = z.enum(PortfolioInvestmentsSortingOptions);
export type PortfolioInvestmentsSorting = z.infer<typeof PortfolioInvestmentsSortingSchema>;

export const PortfolioSectionSchema = z.enum([
  'portfolioAnalysis',
  'investments',
  'allocation',
  'isaReplaceableFunds',
  'isaAllowance',
  'sippContributions',
  'cash',
  'pendingOrders',
  'cfdPositions',
]);
export type PortfolioSection = z.infer<typeof PortfolioSectionSchema>;

/** True for a collapsed section. */
export const PortfolioCollapsibleSectionsByTypeSchema = z.partialRecord(PortfolioSectionSchema, z.boolean().optional());
export type PortfolioCollapsibleSectionsByType = z.infer<typeof PortfolioCollapsibleSectionsByTypeSchema>;
