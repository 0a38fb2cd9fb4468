import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { BaseCreatePieScreenIds, CreateCustomPieScreenId } from '@/features/pies/createPieScreenIds';

/** Begins at once with the instruments that the customer comes with. */
export const createCustomPieScreen = registerScreen({
  id: CreateCustomPieScreenId,
  header: { getTitle: (translate) => translate('label.new-pie') },
  layouts: LayoutPresets.SingleColumn(BaseCreatePieScreenIds),
  content: lazy(() => import('./CreateCustomPieTab').then((module) => module.CreateCustomPieScreenContent)),
});
