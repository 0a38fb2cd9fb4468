import { DefaultModalPresentationOptions, LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { getAccountType } from '@/store/customer/customer';
import type { CfdTradeMode } from './cfdTicket';

/** Null removes the order, and without a word it stays as it is. */
type ProtectivePrices = { takeProfitPrice?: number | null; stopLossPrice?: number | null };

export type CfdTradeScreenParams = ProtectivePrices & {
  /** The instrument's name. */
  title: string;
  mode: CfdTradeMode;
  selectedHistoryItemUniqueId?: string;
};

/** The ticket of CFD accounts. Opened by `openCfdTradeScreen`, which prepares the ticket first. */
export const cfdTradeScreen = registerScreen<CfdTradeScreenParams>({
  id: 'cfdTrade',
  header: {
    getTitle: (_translate, { title }) => title,
    getDescription: (translate) => (getAccountType() === 'DEMO' ? translate('SingleLogin.practiceMoney') : undefined),
  },
  // With room for all its prices.
  layouts: LayoutPresets.SingleColumn([], [], { ...DefaultModalPresentationOptions, then: { type: 'modal', maxHeight: 880 } }),
  content: lazy(() => import('./CfdTradeScreenContent').then((module) => module.CfdTradeScreenContent)),
  onDidOpen: () => void import('./openCfdTrade').then((module) => module.logCfdTradeScreenOpened()),
});
