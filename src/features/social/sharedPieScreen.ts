import { getReduxState } from '@/core/centralStore/centralStore';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { SharedPieMenuButton } from './SharedPieMenuButton';
import type { SharedPieParams } from './SharedPieScreenContent';
import { getSocialPie } from './socialPies';
import { SocialScreenIds } from './socialScreenIds';

/** A pie of the community, to look at and to copy. */
export const sharedPieScreen = registerScreen<SharedPieParams>({
  id: 'sharedPie',
  header: {
    getTitle: (_translate, { pieId }) => getReduxState((state: Parameters<typeof getSocialPie>[0]) => getSocialPie(state, pieId))?.name,
    getLabel: (translate) => translate('pies.pie-type.social'),
    buttons: [SharedPieMenuButton],
  },
  layouts: LayoutPresets.SingleColumn(SocialScreenIds),
  content: lazy(() => import('./SharedPieScreenContent').then((module) => module.SharedPieScreenContent)),
});
