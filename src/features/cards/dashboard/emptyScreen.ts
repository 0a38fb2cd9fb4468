import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

/** Fills a column whose list has nothing to show there. */
export const emptyScreen = registerScreen<{ showNoDataDisclaimer?: boolean }>({
  id: 'empty',
  header: { headerVisibility: 'never' },
  defaultParams: {},
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() => import('./EmptyScreenContent').then((module) => module.EmptyScreenContent)),
});
