import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

export type SelectCommunitiesParams = { sourceUI: string; mandatoryCommunityId?: string };

/** Whose posts make up the customer's feed. The given community is among them. */
export const selectCommunitiesScreen = registerScreen<SelectCommunitiesParams>({
  id: 'selectCommunities',
  header: { getLabel: (translate) => translate('social.select-communities.title') },
  layouts: LayoutPresets.SingleColumn(['socialEditProfile']),
  content: lazy(() => import('./SelectCommunitiesScreenContent').then((module) => module.SelectCommunitiesScreenContent)),
});
