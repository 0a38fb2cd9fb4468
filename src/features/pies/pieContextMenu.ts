import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { PieId } from '@/core/schemas/pies';
import { getPieName } from './pieStore';

/** What can be done with a pie. */
export const pieContextMenu = registerFlyout<{ pieId: PieId }>({
  id: 'pieContextMenu',
  getLabel: (_translate, { pieId }) => getPieName(pieId),
  content: lazy(() => import('./menu/PieContextMenuContent').then((module) => module.PieContextMenuContent)),
  layout: { type: 'anchored', maxWidth: 230 },
  scrollable: false,
});
