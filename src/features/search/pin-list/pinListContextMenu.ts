import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** Shows an automated list on the home, or copies it. Open it with `usePinListOpenHandle`. */
export const pinListContextMenu = registerFlyout<{ listId: number }>({
  id: 'pinListContextMenu',
  getLabel: (translate) => translate('instruments-list.pin.title'),
  content: lazy(() => import('./PinListContextMenuContent').then((module) => module.PinListContextMenuContent)),
  shouldAvoidKeyboard: true,
  layout: {
    type: 'condition',
    if: { minWidth: 700 },
    then: { type: 'anchored', maxWidth: 370 },
    else: { type: 'flyout' },
  },
});
