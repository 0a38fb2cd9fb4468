import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { SocialScreenIds } from '@/core/layout/socialScreenIds';
import { SharedPieMenuButton, SharedPieTitle } from './shared-pie/sharedPieHeader';
import type { SharedPieParams } from './SharedPieScreenContent';

/** A pie of the community, to look at and to copy. */
export const sharedPieScreen = registerScreen<SharedPieParams>({
  id: 'sharedPie',
  header: {
    getLabel: (translate) => translate('pies.pie-type.social'),
    TitleComponent: SharedPieTitle,
    buttons: [SharedPieMenuButton],
  },
  layouts: LayoutPresets.SingleColumn(SocialScreenIds),
  content: lazy(() => import('./SharedPieScreenContent').then((module) => module.SharedPieScreenContent)),
});
