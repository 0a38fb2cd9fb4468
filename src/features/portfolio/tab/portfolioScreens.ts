/*
 * Registers the portfolio screens as a side effect of being imported, so it has to run before one
 * of them is opened. Each registration names an id, a kind and a loader for the content; the kind
 * then supplies the column ids, the links and the narrowest details column. Header and contents
 * are lazy, which keeps their code out of the registration itself.
 */
import type { ComponentType } from 'react';
import { type LayoutDescriptor, DefaultScreenLayoutId, createTabBesideDetails } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { HeaderVisibility } from '@/core/layout/registry';
import { SocialScreenIds } from '@/core/layout/socialScreenIds';
import { CryptoHistoryScreenIds, EquityHistoryScreenIds } from '@/features/history/historyScreenIds';
import { InstrumentScreenIds } from '@/features/instruments/instrumentScreenIds';
import { PieScreenIds } from '@/features/pies/pieScreenIds';
import {
  CryptoPortfolioTabScreenId,
  CryptoPortfolioV2ScreenId,
  EquityPortfolioTabScreenId,
  EquityPortfolioV2ScreenId,
} from './portfolioScreenIds';

const AccountHeader = lazy<object>(() => import('@/features/accounts/AccountHeader').then((module) => module.AccountHeader));

/**
 * More than a label: it is the prefix of the column ids and the key into links, so renaming one
 * also means renaming the controllers in portfolioColumns.ts.
 */
type Kind = 'equity' | 'crypto' | 'cfd';

/**
 * The list's own screen sits in the left column and a stack of screens in the right one. Only the
 * left column draws the line between them, as a separator on both sides would double it. Screens
 * of the same kind get the same column ids, and so answer to the same controllers.
 */
const createStructure = (screenId: string, kind: Kind, minDetailsWidth: number) =>
  createTabBesideDetails(
    {
      type: 'column',
      id: `${kind}PortfolioLeftColumn`,
      content: { type: 'detached-screen', id: screenId },
      width: { min: 320, max: 450 },
      separators: { top: 1, left: 1, right: 1 },
    },
    {
      type: 'column',
      id: `${kind}PortfolioRightColumn`,
      content: { type: 'screen-stack' },
      width: { min: minDetailsWidth, max: 800 },
      separators: { top: 1, right: 1 },
    },
  );

/**
 * The Record type makes the compiler ask for an entry when a kind is added. Equity and crypto
 * differ only in their history; CFD has neither pies nor the allocation.
 */
const links: Record<Kind, LayoutDescriptor['links']> = {
  equity: {
    screens: [...InstrumentScreenIds, ...SocialScreenIds, ...EquityHistoryScreenIds, ...PieScreenIds, 'equityPortfolioAllocation'],
    layouts: ['equityHistory:default'],
  },
  crypto: {
    screens: [...InstrumentScreenIds, ...SocialScreenIds, ...CryptoHistoryScreenIds, ...PieScreenIds, 'equityPortfolioAllocation'],
    layouts: ['cryptoHistory:default'],
  },
  cfd: { screens: [...InstrumentScreenIds, ...SocialScreenIds, 'cfdHistory'], layouts: ['cfdHistory:default'] },
};

/**
 * The loader must resolve to the component itself, not to its module, which is why each
 * registration below picks the export in a then.
 */
type Options = { id: string; kind: Kind; content: () => Promise<ComponentType>; headerVisibility?: HeaderVisibility };

/**
 * CFD details may shrink to 270, the others to 320. With the list's 320, the columns need at least
 * 590 or 640 together, separators not counted.
 */
const registerPortfolioScreen = ({ id, kind, content, headerVisibility }: Options) =>
  registerScreen({
    id,
    header: { HeaderComponent: AccountHeader, headerVisibility },
    defaultParams: {},
    layouts: {
      default: { id: DefaultScreenLayoutId, links: links[kind], structure: createStructure(id, kind, kind === 'cfd' ? 270 : 320) },
    },
    content: lazy<object>(content),
  });

registerPortfolioScreen({
  id: EquityPortfolioTabScreenId,
  kind: 'equity',
  content: () => import('../invest/EquityPortfolioTabScreenContent').then((module) => module.EquityPortfolioTabScreenContent),
});
registerPortfolioScreen({
  id: CryptoPortfolioTabScreenId,
  kind: 'crypto',
  content: () => import('../crypto/CryptoPortfolioTabScreenContent').then((module) => module.CryptoPortfolioTabScreenContent),
});
// This id is written out here, whereas the other ones come from portfolioScreenIds.ts.
registerPortfolioScreen({
  id: 'cfdPortfolio',
  kind: 'cfd',
  content: () => import('../cfd/CfdPortfolioTabScreenContent').then((module) => module.CfdPortfolioTabScreenContent),
});
// Registered whatever AssetsPortfolioV2Enabled says, since the flag only decides which id the
// getters there return. The kind is that of the first generation, so columns and links are shared;
// id, content and the hidden header differ.
registerPortfolioScreen({
  id: EquityPortfolioV2ScreenId,
  kind: 'equity',
  headerVisibility: 'never',
  content: () => import('../second-generation/secondGeneration').then((module) => module.EquityPortfolioV2ScreenContent),
});
registerPortfolioScreen({
  id: CryptoPortfolioV2ScreenId,
  kind: 'crypto',
  headerVisibility: 'never',
  content: () => import('../second-generation/secondGeneration').then((module) => module.CryptoPortfolioV2ScreenContent),
});
