import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { MoreScreenHeaderTitle } from './MoreScreenHeaderTitle';

/** The customer's place for all that concerns the account itself. */
registerScreen({
  id: 'more',
  header: { TitleComponent: MoreScreenHeaderTitle },
  defaultParams: {},
  layouts: LayoutPresets.TabColumn([], ['settings:default']),
  content: lazy(() => import('./MoreScreenContent').then((module) => module.MoreScreenContent)),
});
