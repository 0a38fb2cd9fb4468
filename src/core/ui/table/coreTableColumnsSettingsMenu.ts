import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

export const coreTableColumnsSettingsMenu = registerFlyout<{ tableId: string }>({
  id: 'coreTableColumnsSettingsMenu',
  getLabel: (translate) => translate('table.columns'),
  scrollable: false,
  header: { headerVisibility: 'never' },
  layout: { type: 'anchored', maxHeight: 10_000 },
  content: lazy(() => import('./CoreTableColumnsSettingsMenuContent').then((module) => module.CoreTableColumnsSettingsMenuContent)),
});
