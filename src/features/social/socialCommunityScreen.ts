/*
 * Registers the screen of a single community, with its header, layout and content. The parts that
 * draw something are imported only when they are needed, so registering the screen doesn't load
 * them. Its context starts without the text title, and the params are named as ones that can be
 * persisted.
 */
import { LayoutPresets, ReadingWidth } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { SocialScreenIds } from '@/core/layout/socialScreenIds';

export type CommunityScreenParams = { communityId: string; sourceUI: string };
/** The community's name has scrolled away, and stands in the title bar. */
export type CommunityScreenContext = { showTextTitle: boolean };

/**
 * Title and button come from the same module. A repeated dynamic import gives the module already
 * loaded, so the second part costs no second load.
 */
const header = () => import('./communities/communityScreenHeader');

/** One community, with what is written there. */
export const socialCommunityScreen = registerScreen<CommunityScreenParams, CommunityScreenContext>({
  id: 'socialCommunity',
  header: {
    getLabel: (translate) => translate('social.communities'),
    TitleComponent: lazy(async () => (await header()).CommunityScreenHeaderTitle),
    buttons: [lazy(async () => (await header()).CommunityScreenHeaderMoreButton)],
  },
  defaultContext: () => ({ showTextTitle: false }),
  layouts: LayoutPresets.SingleColumn(SocialScreenIds),
  maxWidth: ReadingWidth,
  persistableParams: ['communityId', 'sourceUI'],
  content: lazy(() => import('./communities/CommunityScreenContent').then((module) => module.CommunityScreenContent)),
});
