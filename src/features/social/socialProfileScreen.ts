import { LayoutPresets, ReadingWidth } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { SocialScreenIds } from '@/core/layout/socialScreenIds';

export type SocialProfileParams = { id: string; loggingProps: Record<string, unknown> };
/** The name stands in the title bar once it has scrolled away. */
export type SocialProfileContext = { title: string };

const header = () => import('./profile/profileScreenHeader');

/** Somebody in the community: who they are, and what they have shared. */
export const socialProfileScreen = registerScreen<SocialProfileParams, SocialProfileContext>({
  id: 'socialProfile',
  header: {
    getLabel: (translate) => translate('social.profile'),
    TitleComponent: lazy(async () => (await header()).ProfileScreenTitle),
    buttons: [lazy(async () => (await header()).ProfileScreenMoreButton)],
  },
  defaultContext: () => ({ title: '' }),
  layouts: LayoutPresets.SingleColumn(SocialScreenIds),
  maxWidth: ReadingWidth,
  persistableParams: ['id', 'loggingProps'],
  content: lazy(() => import('./profile/ProfileScreenContent').then((module) => module.ProfileScreenContent)),
});
