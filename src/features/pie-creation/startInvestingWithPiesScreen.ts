/*
 * Registers the screen on which a new investor starts with pies, and loads its content from the
 * screens folder on first need. The layout is a single column that lists the screens for copying a
 * ready-made pie, then the basic ones for making a pie.
 */
import type { SharedValue } from 'react-native-reanimated';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { BaseCreatePieScreenIds, CopyInstitutionalPieScreenId, StartInvestingWithPiesScreenId } from '@/features/pies/createPieScreenIds';
import { StartInvestingWithPiesTitle } from './StartInvestingWithPiesTitle';

/**
 * Object.values is needed because CopyInstitutionalPieScreenId holds its ids under keys, while
 * BaseCreatePieScreenIds can be spread as it is.
 */
export const startInvestingWithPiesScreen = registerScreen<{}, { headerOpacity?: SharedValue<number> }>({
  id: StartInvestingWithPiesScreenId,
  header: { getLabel: (translate) => translate('start-investing-with-pies.title'), TitleComponent: StartInvestingWithPiesTitle },
  layouts: LayoutPresets.SingleColumn([...Object.values(CopyInstitutionalPieScreenId), ...BaseCreatePieScreenIds]),
  content: lazy(() => import('./screens/StartInvestingWithPiesScreenContent').then((module) => module.StartInvestingWithPiesScreenContent)),
});
