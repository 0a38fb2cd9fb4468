import { LayoutPresets, ReadingWidth } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { SocialScreenIds } from '@/core/layout/socialScreenIds';
import type { CommunitiesSectionType } from '../communityMemberships';
import { CommunitiesSearchBar } from './CommunitiesSearchBar';

export type CommunitiesListParams = { type: CommunitiesSectionType; autoFocusSearch: boolean };
export type CommunitiesListContext = { searchQuery: string };

/** All communities of one kind, to search. */
export const communitiesListScreen = registerScreen<CommunitiesListParams, CommunitiesListContext>({
  id: 'communitiesList',
  header: {
    getLabel: (translate) => translate('social.communities.search'),
    TitleComponent: CommunitiesSearchBar,
    textAlignment: 'left',
  },
  defaultContext: () => ({ searchQuery: '' }),
  layouts: LayoutPresets.SingleColumn(SocialScreenIds),
  maxWidth: ReadingWidth,
  content: lazy(() => import('./CommunitiesListScreenContent').then((module) => module.CommunitiesListScreenContent)),
});
