/*
 * Registers the screen that offers pies to a new investor, with its translated label, title
 * component and layout. The content is imported only when it is needed, and the named export is
 * picked out of the loaded module.
 */
import type { SharedValue } from 'react-native-reanimated';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { SocialScreenIds } from '@/core/layout/socialScreenIds';
import { CreatePieScreenIds, StartInvestingWithPiesScreenId } from '@/features/pies/createPieScreenIds';
import { StartInvestingWithPiesTitle } from './StartInvestingWithPiesTitle';

/**
 * Takes no parameters. headerOpacity may be missing, so whoever reads it must allow for undefined.
 */
export const startInvestingWithPiesScreen = registerScreen<{}, { headerOpacity?: SharedValue<number> }>({
  id: StartInvestingWithPiesScreenId,
  header: { getLabel: (translate) => translate('start-investing-with-pies.title'), TitleComponent: StartInvestingWithPiesTitle },
  // All in one place, which closes once the pie is made.
  layouts: LayoutPresets.SingleColumn([...CreatePieScreenIds, ...SocialScreenIds]),
  content: lazy(() => import('./StartInvestingWithPiesScreenContent').then((module) => module.StartInvestingWithPiesScreenContent)),
});
