import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

/** Says why money can't leave a pension yet. */
export const sippFundsAccessRestrictedScreen = registerScreen<{ action: string }>({
  id: 'sippFundsAccessRestricted',
  header: { getLabel: (translate) => translate('sipp.funds-access-restricted') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() =>
    import('./withdraw/SippFundsAccessRestrictedScreenContent').then((module) => module.SippFundsAccessRestrictedScreenContent),
  ),
});
