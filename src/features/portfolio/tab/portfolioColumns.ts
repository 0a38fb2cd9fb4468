/*
 * Registers a controller for the left and the right column of each kind of portfolio. The ids have
 * to equal those that portfolioScreens.ts builds from the kind: 'cfd' gives
 * 'cfdPortfolioLeftColumn', for example.
 */
import { registerCellController } from '@/core/layout/cellOverrides';

// Each names the cell, too, in the layouts of both generations.

export const equityPortfolioLeftColumn = registerCellController({ id: 'equityPortfolioLeftColumn' });
export const equityPortfolioRightColumn = registerCellController({ id: 'equityPortfolioRightColumn' });
export const cryptoPortfolioLeftColumn = registerCellController({ id: 'cryptoPortfolioLeftColumn' });
export const cryptoPortfolioRightColumn = registerCellController({ id: 'cryptoPortfolioRightColumn' });
export const cfdPortfolioLeftColumn = registerCellController({ id: 'cfdPortfolioLeftColumn' });
export const cfdPortfolioRightColumn = registerCellController({ id: 'cfdPortfolioRightColumn' });
