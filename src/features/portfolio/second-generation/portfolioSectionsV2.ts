import { z } from 'zod';
import type { TradingType } from '@/core/schemas/accountKinds';
import { LocalStorageClient, createLocalStorageMap } from '@/core/storage/localStorageClient';
import { EmptyArray } from '@/core/util/empty';
import { createAccountStore } from '@/core/util/stores';
import { getAccountId, getAccountTradingType } from '@/store/customer/customer';

// Of the second generation's portfolios, to which nothing leads yet

const PortfolioSectionsV2Schema = z.object({
  investments: z.array(z.enum(['pies', 'individualInvestments', 'nonTradableInvestments', 'pendingOrders'])),
  overview: z.array(
    z.enum(['portfolioAnalysis', 'portfolioTransfers', 'isaReplaceableFunds', 'isaAllowance', 'sippContributions', 'allocation']),
  ),
});
export type PortfolioSectionsV2 = z.infer<typeof PortfolioSectionsV2Schema>;

const storage = new LocalStorageClient({
  portfolioSectionsOrderByAccountIdV2: createLocalStorageMap('document-dir', PortfolioSectionsV2Schema),
});

const investments: PortfolioSectionsV2['investments'] = ['pies', 'individualInvestments', 'nonTradableInvestments', 'pendingOrders'];
const none: PortfolioSectionsV2 = { investments: [], overview: [] };

export const PortfolioDefaultSectionsByAccountTypeV2: Record<TradingType, PortfolioSectionsV2> = {
  EQUITY: { investments, overview: ['portfolioAnalysis', 'portfolioTransfers', 'allocation'] },
  ISA: { investments, overview: ['portfolioAnalysis', 'portfolioTransfers', 'isaReplaceableFunds', 'isaAllowance', 'allocation'] },
  SIPP: { investments, overview: ['portfolioAnalysis', 'portfolioTransfers', 'sippContributions', 'allocation'] },
  CRYPTO: {
    investments: ['individualInvestments', 'pendingOrders'],
    overview: ['portfolioAnalysis', 'portfolioTransfers', 'allocation'],
  },
  CFD: none,
  CASH_ISA: none,
  UNKNOWN: none,
};

/** @public */
export const PortfolioTabInvestmentsSectionsTitleKeysV2 = {
  pies: 'portfolio.investments.pies',
  individualInvestments: 'portfolio.investments.individual-investments',
  nonTradableInvestments: 'portfolio.investments.non-tradable-investments',
  pendingOrders: 'UIControls.orders',
} as const;

const useSections = createAccountStore<{ [Part in keyof PortfolioSectionsV2]: readonly PortfolioSectionsV2[Part][number][] }>(() => ({
  investments: EmptyArray,
  overview: EmptyArray,
}));
const getAccountKey = () => String(getAccountId() ?? 0);

/** @public */
export const usePortfolioSectionsV2 = <Part extends keyof PortfolioSectionsV2>(part: Part) => useSections((state) => state[part]);
export const setPortfolioSectionsV2 = (sections: Partial<PortfolioSectionsV2>): void => useSections.setState(sections);

export function hydratePortfolioSectionsDataV2(): void {
  const tradingType = getAccountTradingType();
  if (!tradingType) return;
  const stored = storage.get('portfolioSectionsOrderByAccountIdV2')[getAccountKey()];
  setPortfolioSectionsV2(stored ?? PortfolioDefaultSectionsByAccountTypeV2[tradingType]);
}

/** @public */
export function persistPortfolioSectionsOrderInLocalStorage(): void {
  const state = useSections.getState();
  const key = getAccountKey();
  void storage.update('portfolioSectionsOrderByAccountIdV2', ({ value }) => {
    value[key] = { investments: [...state.investments], overview: [...state.overview] };
  });
}
