import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

/** In which order the sections of the account's portfolio stand. */
export const portfolioReorderSectionsScreen = registerScreen({
  id: 'portfolioReorderSections',
  header: { getLabel: (translate) => translate('UIControls.reorderScreen') },
  defaultParams: {},
  layouts: LayoutPresets.ShortModal(),
  content: lazy<object>(() =>
    import('./PortfolioReorderSectionsScreenContent').then((module) => module.PortfolioReorderSectionsScreenContent),
  ),
});
