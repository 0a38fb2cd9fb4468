import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

/** An ISA takes money only from who has declared this year that they may pay in. */
export const isaDeclarationRenewalScreen = registerScreen<{ sourceUI: 'deposit' | 'pie-deposit' | 'move-funds' | 'login' }>({
  id: 'isaDeclarationRenewal',
  header: { getLabel: (translate) => translate('isa-declaration.title') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./isa/IsaDeclarationRenewalScreenContent').then((module) => module.IsaDeclarationRenewalScreenContent)),
});
