/*
 * Registers the flyouts of the CFD tables: two dropdowns for closing positions in bulk and two
 * context menus for rows. Their contents load through dynamic imports, so code that opens a flyout
 * can import its handle from here without pulling in the content.
 */
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import type { ContextMenuParams } from './equityInvestmentItemContextMenu';

export const CfdCloseAllOpenPositionsDropdownWidth = 340;

/**
 * The const assertion keeps 'anchored' a literal type; as a plain string it might not fit the
 * layout type once spread into a registration.
 */
const dropdown = { layout: { type: 'anchored', maxWidth: CfdCloseAllOpenPositionsDropdownWidth } } as const;
const menu = { layout: { type: 'anchored' }, scrollable: false } as const;

/** Which of the account's positions are closed at once. */
export const cfdOpenPositionsCloseAllDropdown = registerFlyout({
  id: 'cfdOpenPositionsCloseAllDropdown',
  getLabel: (translate) => translate('cfd.open-positions.close-all.button.close-all-positions'),
  content: lazy(() => import('../close-all/CfdCloseAllDropdowns').then((module) => module.CfdOpenPositionsCloseAllDropdownContent)),
  ...dropdown,
});

/** The same for one instrument. */
export const cfdInstrumentOpenPositionsCloseAllDropdown = registerFlyout<{ ticker: string }>({
  id: 'cfdInstrumentOpenPositionsCloseAllDropdown',
  // Adds the instrument to the label, as in "<close all>: <short name>", with the ticker in place
  // of the name if the instrument isn't in the store.
  getLabel: (translate, { ticker }) =>
    `${translate('cfd.open-positions.close-all.button.close-all-positions')}: ${getInstrument(ticker)?.shortName ?? ticker}`,
  content: lazy(() =>
    import('../close-all/CfdCloseAllDropdowns').then((module) => module.CfdInstrumentOpenPositionsCloseAllDropdownContent),
  ),
  ...dropdown,
});

/** Without a position it is the menu of the instrument's group. */
export const cfdPositionItemContextMenu = registerFlyout<ContextMenuParams & { positionId?: string }>({
  id: 'cfdPositionItemContextMenu',
  // Undefined when the instrument isn't in the store; unlike the dropdown above, it doesn't fall
  // back to the ticker.
  getLabel: (_translate, { ticker }) => getInstrument(ticker)?.fullName,
  content: lazy(() => import('./CfdRowContextMenus').then((module) => module.CfdPositionItemContextMenuContent)),
  ...menu,
});

/**
 * orderId is optional in the parameters, so the content has to cope with a menu opened for a
 * ticker alone.
 */
export const cfdPendingOrderItemContextMenu = registerFlyout<ContextMenuParams & { orderId?: string }>({
  id: 'cfdPendingOrderItemContextMenu',
  getLabel: (_translate, { ticker }) => getInstrument(ticker)?.fullName,
  content: lazy(() => import('./CfdRowContextMenus').then((module) => module.CfdPendingOrderItemContextMenuContent)),
  ...menu,
});
