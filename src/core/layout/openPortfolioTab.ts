import type { TradingType } from '@/core/schemas/accountKinds';
import { getCustomerFacts } from '@/core/util/customerFacts';
import { closeModallyPresentedUI } from './closeModallyPresentedUI';
import { MainTabId } from './mainTabIds';
import { openTabById } from './tabs';

const portfolioTabs: Partial<Record<TradingType, MainTabId>> = {
  CASH_ISA: MainTabId.cashIsaHome,
  ISA: MainTabId.equityPortfolio,
  EQUITY: MainTabId.equityPortfolio,
  SIPP: MainTabId.equityPortfolio,
  CFD: MainTabId.cfdPortfolio,
  CRYPTO: MainTabId.cryptoPortfolio,
};

/** Of the current account, in front of whatever was open; nothing while nobody is logged in. */
export function openPortfolioTab(): void {
  const { tradingType } = getCustomerFacts();
  const tabId = tradingType && portfolioTabs[tradingType];
  if (!tabId) return;
  closeModallyPresentedUI();
  openTabById(tabId);
}
