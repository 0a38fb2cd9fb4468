import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** In which order an instrument's posts are listed, and whether news are among them. */
export const instrumentFeedFiltersFlyout = registerFlyout<{ cashtag: string }>({
  id: 'instrumentFeedFilters',
  header: { getTitle: (translate) => translate('social.instrument-feed.filters') },
  content: lazy(() => import('./InstrumentFeedFiltersFlyoutContent').then((module) => module.InstrumentFeedFiltersFlyoutContent)),
});
