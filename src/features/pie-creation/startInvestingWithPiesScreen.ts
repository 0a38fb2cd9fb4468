import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { BaseCreatePieScreenIds, CopyInstitutionalPieScreenId, StartInvestingWithPiesScreenId } from './createPieScreenIds';

export const startInvestingWithPiesScreen = registerScreen({
  id: StartInvestingWithPiesScreenId,
  header: { getLabel: (translate) => translate('start-investing-with-pies.title') },
  layouts: LayoutPresets.SingleColumn([...Object.values(CopyInstitutionalPieScreenId), ...BaseCreatePieScreenIds]),
  content: lazy(() => import('./screens/StartInvestingWithPiesScreenContent').then((module) => module.StartInvestingWithPiesScreenContent)),
});
