/*
 * Registers a screen with the id 'home' as a tab column, without a header and with content that is
 * loaded on demand.
 */
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

export const homeScreen = registerScreen({
  id: 'home',
  header: { headerVisibility: 'never' },
  defaultParams: {},
  layouts: LayoutPresets.TabColumn(),
  content: lazy(() => import('./screens/HomeScreen').then((module) => module.HomeScreen)),
});
