/*
 * Registers the context menus of equity holdings and of pending equity orders. Both load the same
 * content and differ in their id, so each can be opened on its own.
 */
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import { getInstrument } from '@/features/instruments/instrumentsStore';

/**
 * The sources tell the menu's actions where they were started from; the CFD row menus extend this
 * type with an id.
 */
export type ContextMenuParams = { ticker: string; sourceUIs: { trading: string; priceAlerts: string; addToWatchlist: string } };

/** What can be done with a holding. */
export const equityInvestmentItemContextMenu = registerFlyout<ContextMenuParams>({
  id: 'equityInvestmentItemContextMenu',
  // Read once from the store without subscribing; undefined if the instrument isn't there.
  getLabel: (_translate, { ticker }) => getInstrument(ticker)?.fullName,
  content: lazy(() => import('./InstrumentRowContextMenuContent').then((module) => module.InstrumentRowContextMenuContent)),
  layout: { type: 'anchored' },
  scrollable: false,
});

/** The same for an order that waits. */
export const equityPendingOrderItemContextMenu = registerFlyout<ContextMenuParams>({
  id: 'equityPendingOrderItemContextMenu',
  getLabel: (_translate, { ticker }) => getInstrument(ticker)?.fullName,
  content: lazy(() => import('./InstrumentRowContextMenuContent').then((module) => module.InstrumentRowContextMenuContent)),
  layout: { type: 'anchored' },
  scrollable: false,
});
