/*
 * Registers the screen on which the kind of pie is chosen. Its content is imported lazily, so the
 * component's module isn't a static dependency of whoever opens the screen.
 */
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { SocialScreenIds } from '@/core/layout/socialScreenIds';
import {
  BaseCreatePieScreenIds,
  ChoosePieTypeToCreateScreenId,
  CopyInstitutionalPieScreenId,
  CopySocialPieScreenId,
} from '@/features/pies/createPieScreenIds';

/**
 * Leaving initialTab out names no tab. The community's tab can't be asked for here, as the type
 * has no value for it.
 */
export type ChoosePieTypeToCreateParams = { initialTab?: 'institutional' | 'custom' };

export const choosePieTypeToCreateScreen = registerScreen<ChoosePieTypeToCreateParams>({
  id: ChoosePieTypeToCreateScreenId,
  header: { getTitle: (translate) => translate('label.new-pie') },
  layouts: LayoutPresets.SingleColumn([
    ...Object.values(CopyInstitutionalPieScreenId),
    ...Object.values(CopySocialPieScreenId),
    ...BaseCreatePieScreenIds,
    ...SocialScreenIds,
  ]),
  content: lazy(() => import('./ChoosePieTypeToCreateScreenContent').then((module) => module.ChoosePieTypeToCreateScreenContent)),
});
