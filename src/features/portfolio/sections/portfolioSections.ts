import type { TradingType } from '@/core/schemas/accountKinds';
import type { PortfolioCollapsibleSectionsByType, PortfolioSection } from '@/core/schemas/portfolioSettings';
import { EmptyArray, EmptyObject } from '@/core/util/empty';
import { createAccountStore } from '@/core/util/stores';
import { getAccountTradingType } from '@/store/customer/customer';
import { getAccountSetting, storeAccountSetting } from './accountSettings';

export const PortfolioDefaultSectionsByAccountType: Record<TradingType, readonly PortfolioSection[]> = {
  EQUITY: ['portfolioAnalysis', 'cash', 'investments', 'pendingOrders', 'allocation'],
  ISA: ['portfolioAnalysis', 'isaReplaceableFunds', 'isaAllowance', 'cash', 'investments', 'pendingOrders', 'allocation'],
  SIPP: ['portfolioAnalysis', 'sippContributions', 'cash', 'investments', 'pendingOrders', 'allocation'],
  CRYPTO: ['cash', 'investments', 'pendingOrders', 'allocation'],
  CFD: ['cfdPositions', 'pendingOrders', 'allocation'],
  CASH_ISA: [],
  UNKNOWN: [],
};

const PortfolioDefaultCollapsedStateBySection: PortfolioCollapsibleSectionsByType = { cash: true };

export const PortfolioTabSectionsTitleKeys: Record<PortfolioSection, string> = {
  portfolioAnalysis: 'portfolio-analysis.title',
  cash: 'label.cash',
  investments: 'portfolio.section.investments',
  allocation: 'InstrumentFundamentals.assetAllocation.title',
  pendingOrders: 'UIControls.orders',
  cfdPositions: 'ReportsViewController.positions',
  isaReplaceableFunds: 'label.replaceable-funds',
  isaAllowance: 'label.isa-allowance',
  sippContributions: 'sipp.contributions',
};

type State = {
  /** In the customer's order. Empty until a portfolio has loaded it. */
  sections: readonly PortfolioSection[];
  /** True for a collapsed one. */
  collapsibleSectionsByType: PortfolioCollapsibleSectionsByType;
  setSections: (sections: readonly PortfolioSection[]) => void;
  hydrateCollapsibleSectionsByType: (collapsed: PortfolioCollapsibleSectionsByType) => void;
  /** Also stores it, for the next start. */
  setCollapsibleSection: (section: PortfolioSection, isCollapsed: boolean) => void;
};

/** How every portfolio's list is laid out. */
export const usePortfolioSectionsStore = createAccountStore<State>((set, get) => ({
  sections: EmptyArray,
  collapsibleSectionsByType: EmptyObject,
  setSections: (sections) => set({ sections }),
  hydrateCollapsibleSectionsByType: (collapsibleSectionsByType) => set({ collapsibleSectionsByType }),
  setCollapsibleSection(section, isCollapsed) {
    set(({ collapsibleSectionsByType: before }) => ({ collapsibleSectionsByType: { ...before, [section]: isCollapsed } }));
    storeAccountSetting('portfolioCollapsibleSectionsByAccountId', get().collapsibleSectionsByType);
  },
}));

/** Brings the current account's arrangement into the store. Sections that are new since it was stored come first. */
export function hydratePortfolioSectionData(): void {
  const tradingType = getAccountTradingType();
  if (!tradingType) return;
  const { setSections, hydrateCollapsibleSectionsByType } = usePortfolioSectionsStore.getState();
  const stored = getAccountSetting('portfolioSectionsOrderByAccountId') ?? [];
  setSections([...PortfolioDefaultSectionsByAccountType[tradingType].filter((section) => !stored.includes(section)), ...stored]);
  hydrateCollapsibleSectionsByType(getAccountSetting('portfolioCollapsibleSectionsByAccountId') ?? PortfolioDefaultCollapsedStateBySection);
}

export const selectIsPortfolioSectionCollapsed = ({ collapsibleSectionsByType }: State, section: PortfolioSection): boolean =>
  collapsibleSectionsByType[section] ?? false;

export const useIsPortfolioSectionCollapsed = (section: PortfolioSection): boolean =>
  usePortfolioSectionsStore((state) => selectIsPortfolioSectionCollapsed(state, section));

/** The arrangement as properties of an event. */
export function portfolioSectionsLoggingData() {
  const { sections, collapsibleSectionsByType } = usePortfolioSectionsStore.getState();
  return {
    sectionOrders: Object.fromEntries(sections.map((section, index) => [`${section}SectionIndex`, index + 1])),
    collapsibleSectionsMapped: Object.fromEntries(
      Object.entries(collapsibleSectionsByType).map(([section, isCollapsed]) => [`${section}SectionCollapsed`, isCollapsed ?? false]),
    ),
  };
}
