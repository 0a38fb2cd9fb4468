/*
 * Registers the menu of a home tab: anchored and at most 245 wide where the tablet layout fits, a
 * flyout elsewhere. Its content is imported lazily, which keeps the pie and settings code out of
 * this module.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import { TabletLayoutDimensionsConstraint } from '@/core/layout/windowThresholds';
import type { HomeTab } from './useHomeTabs';

/** What can be done with a list of home. */
export const homeTabContextMenu = registerFlyout<{ tab: HomeTab }>({
  id: 'homeTabContextMenu',
  header: { headerVisibility: 'never' },
  getLabel: (_translate, { tab }) => tab.text,
  layout: {
    type: 'condition',
    if: TabletLayoutDimensionsConstraint,
    then: { type: 'anchored', maxWidth: 245 },
    else: { type: 'flyout' },
  },
  content: lazy(() => import('./HomeTabContextMenuContent').then((module) => module.HomeTabContextMenuContent)),
  // Only the id of the list is logged, not the name the customer gave it.
  onDidOpen: ({ tab }) => AmplitudeLogger.logEvent('home-tab-context-menu-opened', { watchlistId: tab.watchlistId }),
});
