/*
 * Registers the context menu for price alerts as an anchored flyout, with its content loaded
 * through a lazy import.
 */
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

export type PriceAlertItemContextMenuProps = {
  ticker: string;
  /** Absent for all alerts of the instrument. */
  id?: string;
  /**
   * The trade buttons take trading; the whole object goes to the instrument items.
   */
  sourceUIs: { trading: string; priceAlerts: string; addToWatchlist: string };
};

export const priceAlertItemContextMenu = registerFlyout<PriceAlertItemContextMenuProps>({
  id: 'priceAlertItemContextMenu',
  getLabel: (translate) => translate('Accessibility.more'),
  content: lazy(() => import('./PriceAlertItemContextMenuContent').then((module) => module.PriceAlertItemContextMenuContent)),
  layout: { type: 'anchored', maxWidth: 320 },
});
